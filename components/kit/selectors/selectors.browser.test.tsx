/*
 * Checks the arrow selector and the toggle with remote-control keys in a browser. The selector
 * sits in a small page that owns the index and records each change, whereas the toggle's value is
 * changed by rendering again. Each test mounts into the shared view, which is unmounted
 * afterwards.
 */
import '@/testing/platforms/stbbrowser';
import {useState} from 'react';
import {afterEach, describe, expect, it, vi} from 'vitest';
import {userEvent} from 'vitest/browser';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {ArrowSelector, Toggle, type ArrowSelectorProps} from '.';

let view: Awaited<ReturnType<typeof mount>>;
afterEach(() => view.unmount());

/**
 * The returned array is still empty and fills up as the test presses keys. The extra props are
 * spread last, so an index given there replaces the page's own state.
 */
const open = async (props: Partial<ArrowSelectorProps<number>> = {}) => {
  const indexes: number[] = [];
  const Page = () => {
    const [index, setIndex] = useState(1);
    const change = (next: number) => {
      indexes.push(next);
      setIndex(next);
    };
    return (
      <DialogPage>
        <ArrowSelector availableValues={[0, 5, 10]} index={index} onChangeIndex={change} {...props} />
      </DialogPage>
    );
  };
  view = await mount(<Page />);
  return indexes;
};

describe('an arrow selector', () => {
  it('steps to its ends and keeps the focus there', async () => {
    const indexes = await open();
    expect(getFocusedID()).toBe('button_arrow_left');
    press('ArrowRight');
    // From index 1 only the first press can step, to 2; the other two report nothing and must
    // leave the focus on the arrow. On the way back the steps are 1 and 0, and the third press is
    // ignored.
    for (let count = 0; count < 3; count++) await userEvent.keyboard('{Enter}');
    expect(getFocusedID()).toBe('button_arrow_right');
    press('ArrowLeft');
    for (let count = 0; count < 3; count++) await userEvent.keyboard('{Enter}');
    expect(indexes).toEqual([2, 1, 0]);
    expect(getFocusedID()).toBe('button_arrow_left');
  });

  // A text from valueToString replaces the suffix too, while undefined falls back to the number
  // with its suffix. The value 0 must still be shown although it is falsy, and an empty list shows
  // nothing.
  it.each<[string, Partial<ArrowSelectorProps<number>>]>([
    ['5 min', {suffix: 'min'}],
    ['5 min', {suffix: 'min', valueToString: () => undefined}],
    ['five', {suffix: 'min', valueToString: () => 'five'}],
    ['0', {index: 0}],
    ['', {displayOnlyArrows: true}],
    ['', {availableValues: [], index: 0}],
  ])('shows "%s"', async (text, props) => {
    await open(props);
    const shown = [...view.host.querySelectorAll('[dir=auto]:not([data-testid])')].map(
      ({textContent}) => textContent,
    );
    expect(shown.join('')).toBe(text);
  });
});

it('a toggle leaves its value to its owner', async () => {
  const onPress = vi.fn();
  const draw = (value: boolean) => (
    <DialogPage>
      <Toggle value={value} height={40} width={80} borderWidth={4} onPress={onPress} />
    </DialogPage>
  );
  view = await mount(draw(false));
  // Measures from the toggle's left edge to the knob, found as the nearest transformed ancestor of
  // an icon. A missing element gives NaN, which fails the comparison.
  const getKnobPlace = () => {
    const knob = view.host.querySelector('[data-testid=icon_icon_x]')?.closest('[style*=transform]');
    const toggle = view.host.querySelector('[data-testid=toggle]');
    return (knob?.getBoundingClientRect().left ?? NaN) - (toggle?.getBoundingClientRect().left ?? NaN);
  };
  await userEvent.keyboard('{Enter}');
  // Longer than the 200 ms movement, so a knob that wrongly moved would have arrived. It rests at
  // the border of 4 plus the gap of 3.2.
  await settle(250);
  expect([getKnobPlace(), onPress.mock.calls.length]).toEqual([expect.closeTo(7.2, 1), 1]);
  await view.render(draw(true));
  await settle(300);
  // The border of 4 plus the full shift of 43.2.
  expect(getKnobPlace()).toBeCloseTo(47.2, 1);
});
