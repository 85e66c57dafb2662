/*
 * Checks touch behaviour in a real browser: what a tap presses, and how far beyond its edges a
 * control can be hit. The platform import stands first so that it is evaluated before the
 * components. Taps go through the DevTools protocol and pass the browser's own hit testing, unlike
 * events dispatched on an element.
 */
import '@/testing/platforms/phonebrowser';
import {createRef} from 'react';
import {StyleSheet} from 'react-native';
import {expect, it, vi} from 'vitest';
import {cdp} from 'vitest/browser';
import {
  FocusLayer,
  FocusLayerManager,
  FocusParent,
  Interactive,
  useFocusability,
  type InteractiveHandle,
} from '.';
import {getFocusedID, mount, press, settle} from './testing/remoteControl';

const styles = StyleSheet.create({control: {width: 200, height: 60}, apart: {margin: 40}});

/** With a finger, as the device sends it. */
const tap = async (element: Element | null): Promise<void> => {
  if (!element) throw new Error('Nothing to tap');
  const {left, top} = element.getBoundingClientRect();
  // The protocol counts from the outer page, while the element's rectangle counts from the frame
  // the test runs in. With the element at 40 and the frame at 100, x is 40 + 10 + 100 = 150.
  const frame = window.frameElement?.getBoundingClientRect();
  const touchPoints = [{x: left + 10 + (frame?.left ?? 0), y: top + 10 + (frame?.top ?? 0)}];
  await cdp().send('Emulation.setTouchEmulationEnabled', {enabled: true});
  await cdp().send('Input.dispatchTouchEvent', {type: 'touchStart', touchPoints});
  await cdp().send('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: []});
  await settle(100);
};

it('presses what is tapped; nothing has a focus', async () => {
  const onPress = vi.fn();
  const onReady = vi.fn();
  const handle = createRef<InteractiveHandle | null>();
  let isFocusable: boolean | undefined;
  const Page = () => {
    isFocusable = useFocusability();
    return (
      <FocusParent onReady={onReady}>
        <Interactive ref={handle} testID="a" style={styles.control} onPress={onPress} hasTVPreferredFocus />
        <Interactive testID="b" style={styles.control} onPress={onPress} disabled />
      </FocusParent>
    );
  };
  const view = await mount(
    <FocusLayerManager>
      <FocusLayer>
        <Page />
      </FocusLayer>
    </FocusLayerManager>,
  );
  // The disabled control is tapped first, while the count is still zero, so a press from it cannot
  // be confused with one from its neighbour.
  await tap(view.host.querySelector('[data-testid=b]'));
  expect(onPress).not.toHaveBeenCalled();
  await tap(view.host.querySelector('[data-testid=a]'));
  expect(onPress).toHaveBeenCalledExactlyOnceWith();
  press('ArrowDown');
  expect([isFocusable, onReady.mock.calls.length, handle.current?.debugName]).toEqual([true, 1, 'a']);
  expect(getFocusedID()).not.toBe('b');
  await view.unmount();
});

it('is hit beyond its edges, as far as it is told to reach', async () => {
  // The margin keeps the probed points inside the viewport; at negative coordinates
  // elementFromPoint returns null and the control would seem to be missed.
  const view = await mount(<Interactive testID="a" hitSlop={12} style={[styles.control, styles.apart]} />);
  const control = view.host.querySelector('[data-testid=a]');
  const {left = 0, top = 0} = control?.getBoundingClientRect() ?? {};
  const isHit = (beyond: number) => control?.contains(document.elementFromPoint(left - beyond, top + 10));
  // With a reach of 12, a point 10 outside the left edge hits and one 14 outside does not.
  expect([isHit(10), isHit(14)]).toEqual([true, false]);
  await view.unmount();
});
