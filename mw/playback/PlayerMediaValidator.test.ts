/*
 * Runs `PlayerMediaValidator` against a fake catalogue, one table row per case. A row names the
 * media type, what the catalogue holds, and the exact list of notifications expected, where an
 * empty list means playback may go on.
 */
import {expect, it} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {MediaType} from '@/foundation/domain';
import {installMw} from '@/testing/installMw';
import {PlayerEvent} from './PlayerEvent';
import {PlayerMediaValidator} from './PlayerMediaValidator';
import {TestMedia} from './testing/setUpPlayback';

/**
 * Serves as a loaded title and as a loaded programme; `channelId` matters only to the programme,
 * whose channel the row leaves out of the catalogue.
 */
const playable = {getPlayable: () => ({}), channelId: 'c'};
const {Channel, Event, Title, Recording} = MediaType;

it.each([
  ['available channel', Channel, {channel: {isAvailableByPolicy: true}}, []],
  [
    'barred channel',
    Channel,
    {channel: {isAvailableByPolicy: false}},
    [PlayerEvent.ChannelNotAvailableByPolicy],
  ],
  ['lost channel', Channel, {ids: ['x']}, [PlayerEvent.Error, ErrorType.PlaybackChannelNotAvailable]],
  ['lost lineup', Channel, {}, [PlayerEvent.Error, ErrorType.PlaybackNoChannelsAvailable]],
  ['title', Title, {loaded: playable}, []],
  ['lost title', Title, {loaded: {getPlayable: () => undefined}}, [PlayerEvent.MediaNotFound]],
  ['title that cannot be loaded', Title, {}, []],
  ['programme without its channel', Event, {loaded: playable}, [PlayerEvent.MediaNotFound]],
  ['recording', Recording, {}, []],
])(
  '%s',
  async (_, type, {channel, ids = [], loaded}: {channel?: object; ids?: string[]; loaded?: object}, told) => {
    const load = async () => {
      // A row without `loaded` makes the lookup reject, which shows that a failed load is not
      // reported as lost media.
      if (!loaded) throw new globalThis.Error('offline');
      return loaded;
    };
    const catalog = {
      getChannelById: () => channel,
      getSortedChannelsIds: () => ids,
      getTitleById: load,
      getEventById: load,
    };
    installMw({catalog} as never);
    const calls: unknown[] = [];
    await new PlayerMediaValidator().validateMedia(new TestMedia('m', type), (event, payload) => {
      calls.push(event);
      // The error type is appended right after its event, so an error row expects two entries;
      // payloads of other events are not compared.
      if (event === PlayerEvent.Error) calls.push((payload as {type: ErrorType}).type);
    });
    expect(calls).toEqual(told);
  },
);
