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

/** What is known of the event fills in for what the answer leaves out. */
function readEvent(asset: JsonObject, channelId: string, known?: EventObject | null): EventObject {
  const id = toText(asset['uid']);
  const title = TitleMapper.titleFromJson(firstRelated(asset, 'event-related-asset'), {
    titleType: TitleType.EPG,
  });
  const event = Object.assign(
    new EventObject(id, '', title, undefined, undefined, channelId, toText(asset['language'])),
    known,
  );
  // A list tells less of the same title.
  if (title.id && title.id !== event.title.id) event.title = title;
  event.name = title.name || toText(asset['title']) || event.name;
  event.start = toDate(asset['startTime']) ?? event.start;
  event.end = toDate(asset['endTime']) ?? event.end;
  title.events.push(event);
  if (title.hasRatings()) event.pcRatings = title.pcRatings;
  event.pictures = EventMapper.getEventPictures(asset, event, title);
  event.isLiveBroadcast ||= asset['live'] === true;
  event.isFast = toOptionalBoolean(asset['isFast']) ?? event.isFast;
  if (asset['isTimeshiftEnabled'] === true) event.tstvContents = contentsFromEventJson(asset);
  return event;
}

export const EventMapper = {
  eventFromJson(json: unknown): EventObject {
    const asset = toObject(json);
    const id = toText(asset['uid']);
    const channelId = toText(asset['stationUid'] || firstRelated(asset, 'event-epg-station')?.['uid']);
    if (!channelId) {
      throw new Error(ErrorType.BOBadResponse, `eventFromJson: lack of data: no channel JSON for: ${id}`);
    }
    return readEvent(asset, channelId, mw.catalog.getEpgCacheEventById(id, channelId));
  },

  /** A station's guide. It tells all of its events: what the guide has held so far may have changed. */
  eventsFromJson: (json: unknown, stationId: string): EventObject[] =>
    toArray(json)
      .map(event => readEvent(toObject(event), stationId))
      .sort((a, b) => a.start.getTime() - b.start.getTime()),

  getEventPictures(json: unknown, event: EventObject, title: TitleObject): Picture[] {
    const own = PictureMapper.picturesFromJson(json);
    if (own.length > 0) return own;
    return title.pictures.length > 0 ? title.pictures : event.pictures;
  },
};
