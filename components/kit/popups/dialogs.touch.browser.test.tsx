/*
 * Checks dialogs under a finger: taps, swipes of a sheet and the keyboard of the screen below.
 * `locate` turns a test ID into a point of the page, and `swipe` converts that point to the
 * coordinates of the outer window and sends raw touch events through the browser's debugging
 * protocol. The sheet cases share `calls`, which `open` empties before it mounts a popup that
 * stays visible whatever it reports.
 */
import '@/testing/platforms/phonebrowser';
import type {ReactNode} from 'react';
import {TextInput} from 'react-native';
import {afterEach, beforeEach, describe, expect, it} from 'vitest';
import {cdp, page, userEvent} from 'vitest/browser';
import {Dialogs, dialogs} from '@/components/catalogue/Dialogs';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {mount, settle} from '@/components/kit/focus/testing/remoteControl';
import {Popup} from '.';
import {DialogPage} from './testing/DialogPage';
import {waitFor} from './testing/waitFor';

let view: Awaited<ReturnType<typeof mount>>;
beforeEach(async () => {
  installCatalogue();
  await page.viewport(390, 844);
  await cdp().send('Emulation.setTouchEmulationEnabled', {enabled: true});
});
afterEach(() => view.unmount());

const find = (id: string): HTMLElement | null => document.querySelector(`[data-testid="${id}"]`);

type Point = {x: number; y: number};

/** The test runner shows the page in a frame that it scales to its own window. */
const getFrame = () => {
  // Without a frame the defaults give an offset of 0 and a scale of 1. A page 390 wide in a frame
  // drawn 195 wide has a scale of 0.5, so its x of 100 lies 50 to the right of the frame's edge.
  const {left = 0, top = 0, width = innerWidth} = window.frameElement?.getBoundingClientRect() ?? {};
  return {left, top, scale: width / innerWidth};
};

const locate = (id: string, offset: Partial<Point> = {}): Point => {
  const box = find(id)?.getBoundingClientRect();
  if (!box) throw new TypeError(`There is no ${id}`);
  // A missing offset means the middle of the element on that axis.
  return {x: box.left + (offset.x ?? box.width / 2), y: box.top + (offset.y ?? box.height / 2)};
};

/** Puts a finger down, moves it slowly and lifts it. */
const swipe = async ({x, y}: Point, distance = 0): Promise<void> => {
  const {left, top, scale} = getFrame();
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', at?: number) =>
    cdp().send('Input.dispatchTouchEvent', {
      type,
      touchPoints: at === undefined ? [] : [{x: left + scale * x, y: top + scale * at}],
    });
  await send('touchStart', y);
  // A distance of 0 skips the moves and leaves a plain tap. A distance of 100 moves by 10 at a
  // time, with a pause of 60 ms after each step.
  for (let step = 1; distance && step <= 10; step++) {
    await send('touchMove', y + (step * distance) / 10);
    await settle(60);
  }
  // The finger rests before it leaves, however late the moves have arrived.
  if (distance) await send('touchMove', y + distance + 0.5);
  await send('touchEnd');
  await settle(50);
};

it.each(dialogs)('%s stays under taps on itself and closes by one beside it', async dialog => {
  view = await mount(<Dialogs />);
  await swipe(locate(`button_${dialog.toLowerCase()}`));
  await waitFor(() => expect(find('modal')).not.toBeNull());
  await settle(100);
  // Below the bar by which it is swiped.
  await swipe(locate('modal', {x: 20, y: dialog === 'selection' ? 120 : 80}));
  expect(find('modal')).not.toBeNull();
  await swipe(locate('overlay_click_away', {x: 5, y: 5}));
  await waitFor(() => expect(find('modal')).toBeNull());
});

it('puts the keyboard of the screen away, not its own', async () => {
  const draw = (visible: boolean, content?: ReactNode) => (
    <DialogPage>
      <TextInput testID="below" />
      <Popup visible={visible}>{content}</Popup>
    </DialogPage>
  );
  view = await mount(draw(false));
  find('below')?.focus();
  await view.render(draw(true));
  // Focus on the body means that the field below has lost it, and the keyboard with it.
  await waitFor(() => expect(document.activeElement).toBe(document.body));
  await view.render(draw(false));
  find('below')?.focus();
  await view.render(draw(true, <TextInput autoFocus testID="inside" />));
  // Gives the delayed dismissal time to run: it must notice that the focus has moved to the new
  // field and leave it alone.
  await settle(100);
  expect(document.activeElement).toBe(find('inside'));
});

describe('a sheet', () => {
  const calls: string[] = [];
  const open = async (content?: ReactNode) => {
    // Emptied in place, as the loggers and the expectations use the same array.
    calls.splice(0);
    const log = (name: string) => () => void calls.push(name);
    view = await mount(
      <DialogPage>
        <Popup visible title="Title" onClose={log('close')} onModalClose={log('modal')}>
          {content}
        </Popup>
      </DialogPage>,
    );
    await waitFor(() => expect(find('modal')).not.toBeNull());
    await settle(100);
    return find('modal')?.getBoundingClientRect().height ?? 0;
  };
  const getTop = () => find('popup_title')?.getBoundingClientRect().top ?? NaN;

  it('closes by a tap on its bar', async () => {
    await open();
    await swipe(locate('modal_close_bar'));
    expect(calls).toEqual(['close', 'modal']);
  });

  it.each([
    {name: 'springs back from less than half its height', share: 0.4, closes: false},
    {name: 'flies away from half its height', share: 0.6, closes: true},
  ])('$name', async ({share, closes}) => {
    const height = await open();
    const top = getTop();
    // The distance is a share of the measured height: for a sheet 500 high, 200 springs back and
    // 300 closes.
    await swipe(locate('modal_close_bar'), share * height);
    if (closes) await waitFor(() => expect(calls).toEqual(['close', 'modal']));
    // The caller has not hidden it: it must not be left out of sight.
    await waitFor(() => expect(getTop()).toBeCloseTo(top, 0));
    if (!closes) expect(calls).toEqual([]);
  });

  it('keeps what it holds when its owner does not let it close', async () => {
    const height = await open(<TextInput testID="typed" />);
    const field = find('typed');
    field?.focus();
    await userEvent.keyboard('kept');
    await swipe(locate('modal_close_bar'));
    await swipe(locate('modal_close_bar'), 0.6 * height);
    // The tap and the long swipe each report a full closing, although `visible` never changes.
    await waitFor(() => expect(calls).toEqual(['close', 'modal', 'close', 'modal']));
    // The same node with its text shows that the contents were not mounted anew while the sheet
    // went away and came back.
    expect(find('typed')).toBe(field);
    expect(field).toHaveProperty('value', 'kept');
  });
});
