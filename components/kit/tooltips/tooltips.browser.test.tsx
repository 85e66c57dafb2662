/*
 * Mounts bubbles and tooltips in a real DOM and checks where they stand and when they show. Key
 * presses move the focus between buttons, and the bubbles are then looked up by their text and
 * measured by their rectangles. The mounted view is shared through one variable, which each test
 * must assign because the cleanup unmounts it.
 */
import '@/testing/platforms/stbbrowser';
import {createRef} from 'react';
import {Text, View} from 'react-native';
import {afterEach, describe, expect, it, vi} from 'vitest';
import {ZelvoButton} from '@/components/kit/buttons';
import {mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {EventEmitter} from '@/foundation/events';
import {directionManager} from '@/i18n/direction';
import {installMw} from '@/testing/installMw';
import {FloatingBubble, FloatingBubblePlacement, Tooltip, type FloatingBubbleHandle} from '.';

let view: Awaited<ReturnType<typeof mount>>;
// The direction is global state, so the right-to-left case must be undone before the next test.
afterEach(async () => {
  await view.unmount();
  directionManager.setRtl(false);
});

/**
 * Compares the whole text exactly, so hard spaces must be written as such in the argument. Gives
 * undefined when no bubble has that text.
 */
const findText = (text: string) =>
  [...document.querySelectorAll('[data-testid=timebar_bubble] [dir=auto]')].find(
    ({textContent}) => textContent === text,
  );
/**
 * A missing element gives NaN, which is close to nothing, so a position check fails instead of
 * passing at 0.
 */
const getMiddle = (element: Element | null | undefined): number => {
  const {left = NaN, width = NaN} = element?.getBoundingClientRect() ?? {};
  return left + width / 2;
};

describe('a bubble', () => {
  it('shows the time that its owner sets, where it sets it', async () => {
    installMw({configuration: {timeFormat: 'HH:mm'}, customer: new EventEmitter()});
    const bubble = createRef<FloatingBubbleHandle>();
    view = await mount(
      <View style={{width: 800, height: 100}} testID="bar">
        <FloatingBubble ref={bubble} />
      </View>,
    );
    // Months count from 0, so 6 is July. A time alone shows nothing yet; the bubble also needs a
    // position.
    bubble.current?.setTime(new Date(2026, 6, 10, 20, 15));
    await settle();
    expect(findText('20:15')).toBeUndefined();
    // Half of the bar's 800, hence the comparison with the bar's middle below.
    bubble.current?.setX(400);
    await settle();
    expect(getMiddle(findText('20:15'))).toBeCloseTo(getMiddle(document.querySelector('[data-testid=bar]')));

    // As browsers do it that translate the page.
    const translation = Object.assign(document.createElement('font'), {textContent: '20h15'});
    // Takes the text node that React created out of the page. An update that wrote only into that
    // detached node would never be seen, so the next time has to appear in spite of it.
    findText('20:15')?.firstChild?.replaceWith(translation);
    bubble.current?.setTime(new Date(2026, 6, 10, 20, 16));
    await settle();
    expect(findText('20:16')).toBeDefined();
  });
});

it.each([
  {placement: FloatingBubblePlacement.Top, dir: 'ltr', isAbove: true},
  {placement: FloatingBubblePlacement.Bottom, dir: 'rtl', isAbove: false},
])('a tooltip stands at its control while that has the focus ($dir)', async ({placement, dir, isAbove}) => {
  directionManager.setRtl(dir === 'rtl');
  const draw = (enabled: boolean) => (
    <View {...{dir}}>
      <DialogPage>
        <View style={{margin: 200, alignItems: 'center'}}>
          <Tooltip text="Add to list" placement={placement} enabled={enabled}>
            <ZelvoButton text="add" />
          </Tooltip>
          <ZelvoButton text="other" />
        </View>
      </DialogPage>
    </View>
  );
  view = await mount(draw(true));
  const button = document.querySelector('[data-testid=button_add]');
  // It follows the control's width, which changes when the font has come.
  const label = await vi.waitFor(() => {
    // The tooltip puts hard spaces between the words, so plain ones would not match.
    const shown = findText('Add\u00A0to\u00A0list');
    // With precision 0 the two middles may differ by less than half a pixel, which allows for
    // rounding.
    expect(getMiddle(shown)).toBeCloseTo(getMiddle(button), 0);
    return shown;
  });
  const getTop = (element: Element | null | undefined) => element?.getBoundingClientRect().top ?? NaN;
  // A smaller top lies higher on the page, so this is true just for the Top placement.
  expect(getTop(label) < getTop(button)).toBe(isAbove);

  const isHidden = () => expect(document.querySelector('[data-testid=timebar_bubble]')).toBeNull();
  press('ArrowDown');
  await vi.waitFor(isHidden);
  // The focus returns to the button before the tooltip is disabled, to show that disabling hides
  // the bubble without taking the focus away.
  press('ArrowUp');
  await view.render(draw(false));
  expect(document.activeElement).toBe(button);
  isHidden();
});

it('a tooltip lets a plain child take the focus, and explains it then', async () => {
  view = await mount(
    <DialogPage>
      <ZelvoButton text="first" hasTvPreferredFocus />
      <Tooltip text="Premiere">
        <Text>P</Text>
      </Tooltip>
    </DialogPage>,
  );
  // The first button holds the focus at the start, so the plain text must not be explained yet.
  expect(findText('Premiere')).toBeUndefined();
  press('ArrowDown');
  await vi.waitFor(() => expect(findText('Premiere')).toBeDefined());
});
