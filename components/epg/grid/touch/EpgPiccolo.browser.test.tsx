/*
 * Drives the touch grid in a browser through its handle and through clicks, and judges it by what
 * it reports and draws. Each test starts at ten past twelve UTC on a fixed day with three channels
 * and the left edge at noon. Scrolling ends in a wait, since rendering and loading finish later.
 */
import '@/testing/platforms/tabletbrowser';
import {createRef} from 'react';
import {View} from 'react-native';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {ScrollDirection} from '@/components/kit/animation';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {epgItemHeight} from '@/foundation/ui/constants';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {getEpgBoundaries} from '../../shared/epgDates';
import type {EpgGridHandle} from '../../shared/EpgGridHandle';
import {createChannels, hour, minute} from '../../testing/guide';
import {installGuide, onScreen} from '../../testing/installGuide';
import {EpgPiccolo} from './EpgPiccolo';

const noon = Date.UTC(2026, 4, 20, 12);
const day = 24 * hour;
const channels = createChannels(3);
const handle = createRef<EpgGridHandle>();
const heard = {onEventPress: vi.fn(), onEpgGridVisibleTime: vi.fn()};

const grid = (listed: ChannelObject[]) =>
  onScreen(
    <View style={{width: 150 + 1300, height: 700}}>
      <EpgPiccolo ref={handle} channels={listed} {...heard} />
    </View>,
  );
const area = () => document.querySelector('[data-testid="epg_grid"]');
/**
 * Waits for the reported time and for the drawn programme, so a grid that moved but did not load
 * its events fails.
 */
const expectLeftEdge = (time: number, programme = time) =>
  waitFor(() => {
    expect(heard.onEpgGridVisibleTime.mock.lastCall).toEqual([new Date(time)]);
    expect(area()?.textContent).toContain(`Programme ${programme}`);
  });

/**
 * Aims at the middle of a row, with x counted from the grid's left edge. The click goes to the
 * second child of the grid, the layer that has onTap; the first holds the virtual tiles.
 */
function tap(x: number, row: number): void {
  const {left = 0, top = 0} = area()?.getBoundingClientRect() ?? {};
  const point = {clientX: left + x, clientY: top + (row + 0.5) * epgItemHeight, bubbles: true};
  area()?.children[1]?.firstElementChild?.dispatchEvent(new MouseEvent('click', point));
}

let view: Awaited<ReturnType<typeof mount>>;
beforeEach(async () => {
  vi.clearAllMocks();
  // Set before mounting, because the grid takes its origin from the clock at that moment.
  vi.setSystemTime(noon + 10 * minute);
  installGuide(channels);
  view = await mount(grid(channels));
  await expectLeftEdge(noon);
});
afterEach(async () => {
  await view.unmount();
  vi.useRealTimers();
});

it('gives the programme under a tap, and nothing for an empty row or the room below the rows', () => {
  // Row 1 has no programme and row 3 lies below the three channels, so only the tap on row 2 is
  // heard.
  for (const row of [1, 3, 2]) tap(700, row);
  expect(heard.onEventPress.mock.calls.map(([{id}]) => id)).toEqual([`channel2@${noon + hour}`]);
});

it('turns pages of whole hours, and loads a new channel list for the time that it shows', async () => {
  // Twenty past twelve goes back to the half hour at noon. A page at this width is two hours.
  handle.current?.scrollToDate(new Date(noon + day + 20 * minute));
  await expectLeftEdge(noon + day);
  handle.current?.scrollByPage(ScrollDirection.Horizontal, 1);
  await expectLeftEdge(noon + day + 2 * hour);
  // The ids differ from those of the old list, so the chunks are loaded anew while the left edge
  // stays.
  await view.render(grid(channels.slice(2)));
  await expectLeftEdge(noon + day + 2 * hour);
});

it('stops at the ends of its content, and ignores a date beyond the guide', async () => {
  const [earliest, latest] = getEpgBoundaries();
  handle.current?.scrollToDate(earliest);
  // The earliest boundary lies before the content, so the grid stops seven days before the current
  // half hour.
  await expectLeftEdge(noon - 7 * day);
  handle.current?.scrollToDate(latest);
  handle.current?.scrollToDate(new Date(noon - 9 * day));
  await expectLeftEdge(noon + 7 * day);
});

it('comes back to the present though it was open for longer than the days of the guide', async () => {
  // The clock jumps without a new mounting: the origin is now ten days old, and the limits must
  // come from the present time.
  vi.setSystemTime(noon + 10 * day);
  handle.current?.scrollToNow();
  await expectLeftEdge(noon + 10 * day);
});

it('labels the same hour of another day anew when the time format names the day', async () => {
  await view.unmount();
  Object.assign(mw.configuration, {timeFormat: 'DD HH:mm'});
  view = await mount(grid(channels));
  await waitFor(() => expect(handle.current).not.toBeNull());
  for (const time of [noon + day, noon + 2 * day]) {
    handle.current?.scrollToDate(new Date(time));
    const date = new Date(time);
    // The days used here have two digits, so getDate() matches DD without padding.
    const label = `${date.getDate()} ${date.toTimeString().slice(0, 5)}`;
    await waitFor(() => expect(document.body.textContent).toContain(label));
  }
});
