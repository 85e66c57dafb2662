/*
 * Gives the conversions for events, most of them taken from `nestedMedia` and `eventFields`. The
 * work done here concerns recordings, which are joined with events already in the guide's cache,
 * and two small extracts: the recorded state by event id, and the products by event.
 */
import {TitleType} from '@/foundation/domain';
import {toDate, toList, toObject, toOptionalBoolean, toText, type JsonObject} from '@/foundation/utils/json';
import type {PPVEventState} from '@/mw/bo-proxy/bo/BOAdapter';
import {EventObject} from '@/mw/model/media/EventObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {firstOf} from '../language/answerHelpers';
import {applyBookmarkData, fromTitle} from './eventFields';
import {productsOf, toChannel, toEvent, toTitle} from './nestedMedia';

export const EventMapper = {
  fromJSON: toEvent,
  fromJSONArray: (list: readonly unknown[], title?: TitleObject): EventObject[] =>
    list.map(json => toEvent(json, title)),
  fromTitle,
  applyBookmarkData,

  /** The guide's own event where it has one, so that the guide shows it as recorded too. */
  fromRecordingsJSON(recording: JsonObject): EventObject {
    // The id is that of the recorded event, not of the recording, because the guide is searched by
    // it.
    const id = toText(recording['EventId']);
    const channelId = toChannel(firstOf(recording, 'Channels', 'Channel'))?.id;
    const titleJson = firstOf(recording, 'Titles', 'Title');
    const title = toTitle(titleJson, TitleType.EPG);
    // The cache is searched by event and channel together, so without a channel a new event is
    // made.
    const cached = channelId ? mw.catalog.getEpgCacheEventById(id, channelId) : undefined;
    const event =
      cached ??
      new EventObject(
        id,
        title.name,
        title,
        toDate(recording['StartTime']),
        toDate(recording['EndTime']),
        channelId,
      );
    // From here on the event may be the cached object, so each change is visible wherever that
    // object is held.
    event.isRecorded = true;
    // Ratings are replaced only if the answer has some; otherwise a cached event would lose its
    // own. The adult flag and the pictures below follow the same rule.
    if (titleJson?.['Ratings']) event.pcRatings = title.pcRatings;
    event.isAdult = toOptionalBoolean(titleJson?.['IsAdult']) ?? event.isAdult;
    title.events.push(event);
    if (title.pictures.length) event.pictures = title.pictures;
    event.lastViewDate = title.lastViewDate;
    return event;
  },

  /** An event of which the answer says nothing is left out: it is not known to be unrecorded. */
  getIsRecorded: (events: unknown): Map<string, boolean> =>
    new Map(
      toList(toObject(events)['Event'])
        .map(toObject)
        .flatMap(({id, IsRecorded}) => (typeof IsRecorded === 'boolean' ? [[toText(id), IsRecorded]] : [])),
    ),

  getPPVEventsStateData: (events: unknown): PPVEventState[] =>
    toList(events)
      .map(toObject)
      .map(json => {
        // An event without products keeps its entry, with `undefined` in place of an empty list.
        const products = productsOf(json);
        return {id: toText(json['id']), products: products.length ? products : undefined};
      }),
};
