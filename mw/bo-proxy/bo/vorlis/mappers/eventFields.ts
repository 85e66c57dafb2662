import {clone} from '@/foundation/core/functions';
import {toDate, toNumber, toOptionalBoolean, toText, type JsonObject} from '@/foundation/utils/json';
import {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {firstOf} from '../language/answerHelpers';

export function applyBookmarkData(media: MediaObject, json: JsonObject): void {
  media.bookmark = toNumber(json['PersonalBookmark'], media.bookmark);
  if ('PersonalBookmark' in json) media.readBookmark = media.bookmark;
  media.isViewedCompletely =
    toOptionalBoolean(json['IsPersonallyViewedCompletely']) ?? media.isViewedCompletely;
}

/** What the guide knows of the event fills in for what the answer leaves out; the guide's own object stays as it is. */
function createEvent(json: JsonObject, title: TitleObject): EventObject {
  const id = toText(json['id']);
  const channelId = toText(json['ChannelId']);
  const cached = mw.catalog.getEpgCacheEventById(id, channelId);
  const event = cached ? clone(cached) : new EventObject(id, '', title, undefined, undefined, channelId);
  event.start = toDate(json['AvailabilityStart']) ?? event.start;
  event.end = toDate(json['AvailabilityEnd']) ?? event.end;
  if (title.name) {
    title.episode ??= event.title.episode;
    event.title = title;
    event.name = title.name;
  }
  return event;
}

/** The event without its time-shift contents and products; it joins the events of its title. */
export function eventFields(json: JsonObject, title: TitleObject): EventObject {
  const event = createEvent(json, title);
  if (json['IsRepeat'])
    event.pastTSTVEvent = title.events.find(other => other.tstvContents) ?? event.pastTSTVEvent;
  title.events.push(event);
  if (title.pcRatings.length) event.pcRatings = title.pcRatings;
  if (title.pictures.length) event.pictures = title.pictures;
  event.isAdult = toOptionalBoolean(firstOf(json, 'Titles', 'Title')?.['IsAdult']) ?? event.isAdult;

  const {IsNetworkRecordingAllowed, IsRecorded} = json;
  if (typeof IsNetworkRecordingAllowed === 'boolean') {
    event.customProperties = {
      ...event.customProperties,
      isNetworkRecordingAllowed: IsNetworkRecordingAllowed,
    };
  }
  if (typeof IsRecorded === 'boolean') event.isRecorded = IsRecorded;
  event.isFirstShowing = !!(json['IsFirstShowing'] ?? event.isFirstShowing);
  event.isLiveBroadcast = !!(json['IsLive'] ?? event.isLiveBroadcast);
  event.isPPV = !!(json['IsPpv'] ?? event.isPPV);
  event.lastViewDate = toDate(json['LastViewDate']);
  applyBookmarkData(event, json);
  return event;
}

/** The first showing that has begun, else the last one. */
export function fromTitle(title: TitleObject): EventObject {
  const now = Date.now();
  const event = title.events.find(({start}) => start.getTime() < now) ?? title.events.at(-1);
  if (!event) throw new globalThis.Error('Title without events');
  title.episode ??= event.title.episode;
  event.title = title;
  // An event that came inside its title has no title of its own to take these from.
  event.name ||= title.name;
  event.isAdult ||= title.isAdult;
  event.pictures = title.pictures;
  event.pcRatings = title.pcRatings;
  return event;
}
