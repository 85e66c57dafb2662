/*
 * Sorts lists of channel JSON into the forms that callers need: channel objects, play locations by
 * channel id, events by channel id, or bare ids. The conversion of a single channel or event is
 * left to `nestedMedia`; the code here decides which elements count and how they are grouped.
 */
import type {Location} from '@/foundation/domain';
import {compactMap} from '@/foundation/utils';
import {toText, type JsonObject} from '@/foundation/utils/json';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {entriesOf, hasList, isPresent, listOf} from '../language/answerHelpers';
import {vorlisLocator2playerLocator} from './channelFields';
import {toChannel, toEvent} from './nestedMedia';

/**
 * A channel without `IsViewableOnCpe` is treated as not viewable.
 */
const isListed = ({id, LogicalChannelNumber, IsViewableOnCpe}: JsonObject) =>
  isPresent(id) && isPresent(LogicalChannelNumber) && !!IsViewableOnCpe;

export const ChannelMapper = {
  toChannel,

  toChannels: (channels: readonly JsonObject[]): ChannelObject[] =>
    compactMap(channels.filter(isListed), toChannel),

  // A channel without locations gets no entry, so a lookup gives `undefined` and not an empty
  // location.
  toChannelUrls(channels: readonly JsonObject[]): Map<string, Location> {
    const urls = new Map<string, Location>();
    for (const channel of channels) {
      const locations = entriesOf(channel, 'Locations', 'Location');
      if (locations.length) urls.set(toText(channel['id']), vorlisLocator2playerLocator(locations));
    }
    return urls;
  },

  toEvents(channels: readonly JsonObject[]): Map<string, EventObject[]> {
    const guide = new Map<string, EventObject[]>();
    for (const channel of channels) {
      if (!hasList(channel, 'Events', 'Event')) continue;
      const id = toText(channel['id']);
      // The arrow function is needed: `map` would otherwise pass the index as the second argument,
      // where `toEvent` takes a title.
      const events = entriesOf(channel, 'Events', 'Event').map(event => toEvent(event));
      // A channel may occur more than once; two events and then three under the same id give one
      // list of five.
      guide.set(id, guide.get(id)?.concat(events) ?? events);
    }
    return guide;
  },

  toChannelsIdsArray: (answer: unknown): string[] =>
    listOf(answer, 'Channels', 'Channel')
      .map(({id}) => toText(id))
      .filter(Boolean),
};
