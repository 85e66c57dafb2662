import {Error, ErrorType} from '@/foundation/core/errors';
import {TitleType, type Picture} from '@/foundation/domain';
import {toArray, toDate, toObject, toOptionalBoolean, toText, type JsonObject} from '@/foundation/utils/json';
import {EventObject} from '@/mw/model/media/EventObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {contentsFromEventJson} from './contents';
import {firstRelated} from './firstRelated';
import {PictureMapper} from './PictureMapper';
import {TitleMapper} from './TitleMapper';

const createEvent = (asset: JsonObject, title: TitleObject, channelId: string): EventObject =>
  new EventObject(
    toText(asset['uid']),
    title.name || toText(asset['title']),
    title,
    toDate(asset['startTime']),
    toDate(asset['endTime']),
    channelId,
    toText(asset['language']),
  );

export const EventMapper = {
  /** An event that the guide's cache knows keeps its title and times. */
  eventFromJson(json: unknown): EventObject {
    const asset = toObject(json);
    const id = toText(asset['uid']);
    const channelId = toText(asset['stationUid'] || firstRelated(asset, 'event-epg-station')?.['uid']);
    if (!channelId) {
      throw new Error(ErrorType.BOBadResponse, `eventFromJson: lack of data: no channel JSON for: ${id}`);
    }
    const title = TitleMapper.titleFromJson(firstRelated(asset, 'event-related-asset'), {
      titleType: TitleType.EPG,
    });
    const cached = mw.catalog.getEpgCacheEventById(id, channelId);
    const event = cached
      ? Object.assign(new EventObject(id, '', cached.title), cached)
      : createEvent(asset, title, channelId);
    title.events.push(event);
    if (title.hasRatings()) event.pcRatings = title.pcRatings;
    event.pictures = EventMapper.getEventPictures(asset, event, title);
    event.isLiveBroadcast ||= asset['live'] === true;
    event.isFast = toOptionalBoolean(asset['isFast']) ?? event.isFast;
    if (asset['isTimeshiftEnabled'] === true) event.tstvContents = contentsFromEventJson(asset);
    return event;
  },

  eventsFromJson: (json: unknown): EventObject[] =>
    toArray(json)
      .map(EventMapper.eventFromJson)
      .sort((a, b) => a.start.getTime() - b.start.getTime()),

  getEventPictures(json: unknown, event: EventObject, title: TitleObject): Picture[] {
    const own = PictureMapper.picturesFromJson(json);
    if (own.length > 0) return own;
    return title.pictures.length > 0 ? title.pictures : event.pictures;
  },
};
