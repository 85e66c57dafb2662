/*
 * Mounts the real stack below a focusable element and plays remote control keys and refresh events
 * against it. The test IDs of the rows in the DOM tell which rows are drawn and which one has the
 * focus. `show` prepares the services and waits until the stack is ready; the tests then change
 * `emptyRows` before they fire an event, because rows read it when they report.
 */
import '@/testing/platforms/stbbrowser';
import {useEffect} from 'react';
import {View} from 'react-native';
import {afterEach, expect, it, vi} from 'vitest';
import {AutoRefreshEvent, autoRefreshEventEmitter} from '@/components/kit/data';
import {Interactive} from '@/components/kit/focus';
import {getFocusedID, mount, press} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {EventEmitter} from '@/foundation/events/EventEmitter';
import {SpecialFilter} from '@/mw/cms/model/CMSFilter';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {installMw} from '@/testing/installMw';
import {AnimatedVerticalStack} from './AnimatedVerticalStack';
import type {StackRowProps} from './VerticalStackProps';

/**
 * Only row 1 has a special type, which lets the bookmark event bring it back. Three rows of 100
 * fill the view of 300.
 */
const rows = [0, 1, 2, 3].map(index => ({
  id: String(index),
  initialHeight: 100,
  specialSwimlaneType: index === 1 ? SpecialFilter.ContinueWatching : undefined,
}));
let emptyRows: number[] = [];
let view: Awaited<ReturnType<typeof mount>>;

const Row = ({index, focused, layout, onLoaded, onElementFocus}: StackRowProps) => {
  // A hidden row is not drawn, so it reports again only once the stack has brought it back and it
  // mounts anew.
  useEffect(() => onLoaded(emptyRows.includes(index)), [index, onLoaded]);
  useEffect(() => {
    if (focused) onElementFocus(0, true);
  }, [focused, onElementFocus]);
  return <View style={layout} testID={`${focused ? 'focused' : 'row'}_${index}`} />;
};
const renderRow = (props: StackRowProps) => <Row {...props} />;
/**
 * The rows leave vertical keys to the stack.
 */
const stays = () => ({shouldStay: false});
const drawn = () =>
  [...document.querySelectorAll('[data-testid^=row_], [data-testid^=focused_]')].map(row =>
    row.getAttribute('data-testid'),
  );

async function show(empty: number[]) {
  emptyRows = empty;
  const [main, events] = [new EventEmitter(), new EventEmitter()];
  // Nothing notifies this emitter, so events can reach the stack only through the player's `main`
  // and the global refresh emitter.
  const silent = {on: events.on.bind(events), off: events.off.bind(events)};
  installMw({
    customer: {...silent, isProfileSelected: () => false},
    catalog: silent,
    players: {main: {on: main.on.bind(main), off: main.off.bind(main)}},
  });
  const handlers = {onReady: vi.fn(), onPressOK: vi.fn(), onNavigateLeft: vi.fn(), onNavigateRight: vi.fn()};
  view = await mount(
    <DialogPage>
      <Interactive testID="above" style={{width: 400, height: 50}} />
      <View style={{width: 400, height: 300}}>
        <AnimatedVerticalStack
          {...handlers}
          {...{rows, renderRow}}
          onNavigateUp={stays}
          onNavigateDown={stays}
        />
      </View>
    </DialogPage>,
  );
  await expect.poll(() => handlers.onReady.mock.calls.length).toBe(1);
  // Keys sent before the focus has settled on the element above would not start from a known
  // place.
  await expect.poll(getFocusedID).toBe('above');
  return {...handlers, main};
}

async function type(...keys: string[]) {
  for (const key of keys) {
    press(key);
    // Only a microtask passes between keys, so the stack must handle the next one without waiting
    // for an animation.
    await Promise.resolve();
  }
}

afterEach(() => view.unmount());

it('does not take the key that brought the focus, takes the very next one, and skips empty rows', async () => {
  const {onNavigateRight} = await show([1]);
  // The first key enters the stack at row 0, the second skips the empty row 1 and lands on row 2,
  // and the third is reported for row 2.
  await type('ArrowDown', 'ArrowDown', 'ArrowRight');
  expect(onNavigateRight.mock.calls).toEqual([[2]]);
  await expect.poll(drawn).toEqual(['row_0', 'focused_2', 'row_3']);
  await type('ArrowUp');
  await expect.poll(drawn).toContain('focused_0');
  await type('ArrowUp');
  expect(getFocusedID()).toBe('above');
});

it('brings back a hidden row whose list has changed, and leaves the focus on its row', async () => {
  const {main} = await show([1]);
  await type('ArrowDown', 'ArrowDown');
  emptyRows = [];
  main.notify(PlayerEvent.BookmarkUpdate, undefined);
  // Row 2 moves from the second to the third visible place, yet keeps the focus.
  await expect.poll(drawn).toEqual(['row_0', 'row_1', 'focused_2', 'row_3']);
});

it('brings back a hidden row when it is due for new content', async () => {
  await show([1, 2]);
  await expect.poll(drawn).toEqual(['row_0', 'row_3']);
  emptyRows = [];
  const due = {row: 2, type: '', id: '', autoRefreshTimeInMinutes: 1};
  // Row 1 would have content again as well, but its entry names another page, so only row 2 may
  // return.
  autoRefreshEventEmitter.notify(AutoRefreshEvent.Refresh, [{...due, row: 1, page: 'another one'}, due]);
  await expect.poll(drawn).toEqual(['row_0', 'row_2', 'row_3']);
});

it('is ready without any row to show, and takes no focus then', async () => {
  // `show` itself waits for `onReady`, so this also proves that a stack of empty rows reports
  // ready.
  await show([0, 1, 2, 3]);
  await type('ArrowDown');
  expect(getFocusedID()).toBe('above');
});
