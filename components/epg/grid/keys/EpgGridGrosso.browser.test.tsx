import '@/testing/platforms/stbbrowser';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {mount, press} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {createVoidPromise} from '@/foundation/core/async';
import {SoftLinkType} from '@/foundation/domain';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {navigate} from '../../testing/focusedNavigation';
import {createChannels, hour} from '../../testing/guide';
import {answerGuide, getEPG, installGuide, onScreen} from '../../testing/installGuide';
import {EpgGridGrosso} from './EpgGridGrosso';

const now = Date.UTC(2026, 4, 20, 12, 10);
const noon = Date.UTC(2026, 4, 20, 12);
const channels = createChannels(40);
const [first, , virtual] = channels;
Object.assign(virtual ?? {}, {isVirtual: true, softlink: {id: 'films', type: SoftLinkType.ToCategory}});

const heard = {
  onTileFocus: vi.fn(),
  onEventPress: vi.fn(),
  onChannelPress: vi.fn(),
  onInfoButtonPressed: vi.fn(),
  onEpgGridVisibleTime: vi.fn(),
  onVisibilityGoToNowButtonChanged: vi.fn(),
};
const epgSize = {width: 1920, height: 638};
const grid = (listed: ChannelObject[]) =>
  onScreen(
    first && (
      <EpgGridGrosso
        {...heard}
        epgSize={epgSize}
        channels={listed}
        currentChannel={first}
        navigationDisabled={false}
        pressDisabled={false}
      />
    ),
  );

const focusedTile = () => document.querySelector('[data-testid="epg_tile_focused"]');
const expectFocus = (id: string) =>
  waitFor(() =>
    expect([heard.onTileFocus.mock.lastCall?.[0].id, Boolean(focusedTile())]).toEqual([id, true]),
  );

let view: Awaited<ReturnType<typeof mount>>;
beforeEach(() => {
  vi.clearAllMocks();
  vi.setSystemTime(now);
  installGuide(channels);
});
afterEach(async () => {
  await view.unmount();
  vi.useRealTimers();
});

it('presses an event, the channel of an empty cell, and the link of a virtual channel', async () => {
  view = await mount(grid(channels));
  await expectFocus(`channel0@${noon}`);
  press('Enter');
  expect(heard.onEventPress.mock.lastCall?.[0].id).toBe(`channel0@${noon}`);

  press('ArrowDown');
  await expectFocus('channel1');
  expect(focusedTile()?.textContent).toMatch(/no .*event/i);
  press('Enter');
  press('ArrowDown');
  await expectFocus('channel2');
  press('Enter');
  expect([heard.onChannelPress.mock.calls, navigate.mock.lastCall?.[0]]).toEqual([
    [['channel1']],
    'mediaGrid',
  ]);
});

it('obeys keys while the guide is on its way, and then settles on the event there', async () => {
  const gate = createVoidPromise();
  getEPG.mockImplementation(request => gate.promise.then(() => answerGuide(request)));
  view = await mount(grid(channels));
  await expectFocus('channel0');
  for (let step = 0; step < 20; step++) press('ArrowDown');
  for (let step = 0; step < 7; step++) press('ArrowRight');
  await expectFocus('channel20');
  expect(focusedTile()?.textContent).toBe('');
  await waitFor(() => expect(heard.onVisibilityGoToNowButtonChanged.mock.lastCall).toEqual([true]));
  gate.resolve();
  await expectFocus(`channel20@${noon + 3 * hour}`);
});

it('stays with its channel in a new list, or else takes the first', async () => {
  view = await mount(grid(channels));
  await expectFocus(`channel0@${noon}`);
  for (let step = 0; step < 10; step++) press('ArrowDown');
  await expectFocus(`channel10@${noon}`);
  heard.onTileFocus.mockClear();
  await view.render(grid(channels.slice(5)));
  await expectFocus(`channel10@${noon}`);
  await view.render(grid(channels.slice(30)));
  await expectFocus(`channel30@${noon}`);
});
