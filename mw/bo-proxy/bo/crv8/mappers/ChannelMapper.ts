import {toArray, toInteger, toObject, toOptionalText, toText} from '@/foundation/utils/json';
import {AssetTypes} from '@/mw/model/AssetTypes';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {EventMapper} from './EventMapper';
import {PictureMapper} from './PictureMapper';

export const ChannelMapper = {
  channelFromJson(json: unknown): ChannelObject {
    const {uid, callSign, title, channelNumber, isRadio, isFast} = toObject(json);
    const channel = new ChannelObject(
      toText(uid),
      toOptionalText(callSign) ?? toOptionalText(title),
      toText(title),
      toInteger(channelNumber) || 0,
    );
    channel.isRadio = isRadio === true;
    channel.isFast = isFast === true;
    channel.pictures = PictureMapper.picturesFromJson(json);
    return channel;
  },

  channelsFromJson: (json: unknown): ChannelObject[] =>
    toArray(json)
      .filter(station => !!toObject(station)['uid'])
      .map(ChannelMapper.channelFromJson),

  channelsFromMediaArrayJson: (json: unknown): ChannelObject[] =>
    toArray(json)
      .filter(asset => toObject(asset)['assetType'] === AssetTypes.Stations)
      .map(ChannelMapper.channelFromJson),

  /** The guide's events by channel id; a station may come in several pieces. */
  eventsFromJson(json: unknown): Map<string, EventObject[]> {
    const eventsByChannel = new Map<string, EventObject[]>();
    for (const station of toArray(json)) {
      const {uid, events} = toObject(station);
      const id = toText(uid);
      if (!id || !events) continue;
      const mapped = EventMapper.eventsFromJson(events, id);
      eventsByChannel.set(id, [...(eventsByChannel.get(id) ?? []), ...mapped]);
    }
    return eventsByChannel;
  },
};
