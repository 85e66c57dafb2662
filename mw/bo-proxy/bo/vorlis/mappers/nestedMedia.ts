/*
 * Turns the nested JSON of media answers into linked model objects. Each step first has a field
 * reader fill a flat object, then follows the lists inside the same JSON and hangs the results on
 * it. The functions call one another, title to contents, content to products, product to titles,
 * channels and events, so the result goes as deep as the JSON does. They share no state except
 * where toTitle hands itself down to its events.
 */
import {EntitlementState, TitleType} from '@/foundation/domain';
import {compactMap} from '@/foundation/utils';
import {toNumber, toObject, type JsonObject} from '@/foundation/utils/json';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {ProductObject} from '@/mw/model/media/ProductObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {firstOf, hasList, listOf} from '../language/answerHelpers';
import type {ContentObject} from '../media/ContentObject';
import {channelFields, parsePPVRanges} from './channelFields';
import {contentFields} from './contentFields';
import {eventFields} from './eventFields';
import {offeredPreviews} from './PreviewMapper';
import {productFields} from './productFields';
import {titleFields} from './titleFields';

// Titles, events, channels, contents and products nest in one another, so the steps that follow
// the nesting stand together here. What each has of its own is read in the module of its fields.

export const productsOf = (json: JsonObject): ProductObject[] =>
  listOf(json, 'Products', 'Product').map(toProduct);

export function toProduct(element: unknown): ProductObject {
  const json = toObject(element);
  const product = productFields(json);
  // Titles and channels are set only when hasList finds their list, events only when the list has
  // an entry. Otherwise the field stays as productFields left it.
  if (hasList(json, 'ContentsTitles', 'Title')) {
    product.contentsTitles = listOf(json, 'ContentsTitles', 'Title').map(title =>
      toTitle(title, TitleType.UNKNOWN),
    );
  }
  if (hasList(json, 'Channels', 'Channel'))
    product.channels = compactMap(listOf(json, 'Channels', 'Channel'), toChannel);
  const events = listOf(json, 'Events', 'Event');
  // The arrow matters: a bare map(toEvent) would pass the index as the second argument, and
  // toEvent would take it for the title.
  if (events.length) product.events = events.map(event => toEvent(event));
  return product;
}

export function toContent(element: unknown): ContentObject {
  const json = toObject(element);
  const content = contentFields(json);
  content.products = productsOf(json);
  return content;
}

export function toChannel(element: unknown): ChannelObject | undefined {
  const json = toObject(element);
  const channel = channelFields(json);
  // channelFields may yield nothing, and toProduct drops such channels through compactMap. The
  // products must be mapped before the PPV ranges, which are parsed with them.
  if (channel && json['Products']) {
    channel.products = productsOf(json);
    channel.ppvRanges = parsePPVRanges(json, channel.products);
  }
  return channel;
}

export function toEvent(element: unknown, title?: TitleObject): EventObject {
  const json = toObject(element);
  // A title handed in is used as it is and the nested one is not read. Without it, the first entry
  // of Titles is mapped, together with its own contents and events.
  const event = eventFields(json, title ?? toTitle(firstOf(json, 'Titles', 'Title'), TitleType.EPG));
  if (json['TstvContents']) event.tstvContents = listOf(json, 'TstvContents', 'Content').map(toContent);
  if (hasList(json, 'Products', 'Product')) event.products = productsOf(json);
  return event;
}

/** `linkEvents`: the title's events get this very title as theirs. */
export function toTitle(
  element: unknown,
  type: TitleType,
  season?: JsonObject,
  linkEvents = false,
): TitleObject {
  const json = toObject(element);
  const title = titleFields(json, type, season);
  title.contents = listOf(json, 'Contents', 'Content').map(toContent);
  // One entitled content is enough to entitle the whole title. With none, the state that
  // titleFields left stands.
  if (title.contents.some(content => content.isEntitled)) title.entitlementState = EntitlementState.Entitled;
  title.trailers = offeredPreviews(json).map(preview =>
    Object.assign(toTitle(preview, TitleType.VOD), {parentId: title.id}),
  );
  const events = listOf(json, 'Events', 'Event');
  // Runs after the contents and trailers are set, but linked events hold a reference to the title,
  // so they also see the duration written below.
  title.events = events.map(event => toEvent(event, linkEvents ? title : undefined));
  // A first content without a duration, or with 0, gives way to the first event: no contents and a
  // DurationInSeconds of 5400 give 5400.
  title.metadata.duration = title.contents[0]?.duration || toNumber(events[0]?.['DurationInSeconds']);
  return title;
}
