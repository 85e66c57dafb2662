/*
 * Collects the items of a hotspot or hero banner from the catalog. The shared loop in collect
 * fetches pages until the limit is reached or the content ends, and passes each page to a choose
 * callback: hotspots keep it as it is, heroes turn channels into their current programmes and drop
 * what is blocked. Nothing is kept between calls, and a failed request fails the whole collection,
 * which leaves the retry to the caller.
 */
import {logFailure} from '@/components/kit/data/logFailure';
import {Log} from '@/foundation/core/log';
import {ContentQueryFlags, isChannel, isTitle} from '@/foundation/domain';
import {isTvChannel} from '@/foundation/domain/guards';
import {defaultPageSize} from '@/foundation/ui/constants';
import {isDataSourceFilterBased, type Component} from '@/mw/cms/model/Component';
import {isOnAir, leastHole} from '@/mw/catalog/endOnAir';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

export const TAG = 'PromotionalBanner';

type Kind = 'hero' | 'hotspot';

const getLimit = ({settings}: Component): number => settings?.itemsLimit || defaultPageSize;

async function collect(
  kind: Kind,
  component: Component,
  choose: (page: readonly MediaObject[]) => Promise<MediaObject[]> | readonly MediaObject[],
): Promise<MediaObject[]> {
  const {dataSource} = component;
  const limit = getLimit(component);
  const pages = mw.catalog.getContent(isDataSourceFilterBased(dataSource) ? dataSource.filters : [], {
    pageSize: limit,
    contentQueryFlags: ContentQueryFlags.ShortSynopsis,
  });
  const items: MediaObject[] = [];
  let isFinished = false;
  while (items.length < limit && !isFinished) {
    Log.debug(
      TAG,
      `Fetching page for ${kind} banner - got ${items.length} media items, still waiting for ${limit - items.length}`,
    );
    // oxlint-disable-next-line no-await-in-loop -- how many are missing is known when the page has come
    const {value, done} = await pages
      .next()
      .catch(logFailure(TAG, `Failed to fetch page for ${kind} banner - got error`));
    // Set before the items are added: the page that reports done may still hold items, and those
    // count.
    isFinished = done ?? false;
    // oxlint-disable-next-line no-await-in-loop
    items.push(...(await choose(value ?? [])));
  }
  Log.info(TAG, `Fetched ${items.length} media items for ${kind} banner`);
  return items;
}

/** As they come: the last page may take the list past the limit. */
export const collectHotspotItems = (component: Component): Promise<MediaObject[]> =>
  collect('hotspot', component, page => page);

/** Titles, and for each channel what it shows now; nothing that the viewer may not watch. */
export async function collectHeroItems(
  component: Component,
  isBlocked: (media: MediaObject) => boolean,
): Promise<MediaObject[]> {
  const items = await collect('hero', component, async page => {
    // Items that are not titles are taken as channels by their id; those findChannel refuses
    // vanish from the page.
    const picks = page.flatMap((item): MediaObject[] => (isTitle(item) ? [item] : findChannel(item.id)));
    const events = await readCurrentEvents(picks.filter(isChannel));
    // Blocking is judged after a channel has been replaced by its event, so it is the programme
    // that counts, not the channel. Page order is kept.
    return picks
      .flatMap(pick => (isChannel(pick) ? (events.get(pick.id) ?? []) : pick))
      .filter(media => !isBlocked(media));
  });
  // A page is added whole, so the loop can overshoot: with a limit of 3, two items held and two
  // more on the next page make 4, and the last is cut.
  return items.slice(0, getLimit(component));
}

function findChannel(id: string): ChannelObject[] {
  const channel = mw.catalog.getChannelById(id);
  return isTvChannel(channel) && mw.catalog.isChannelEntitled(id) ? [channel] : [];
}

async function readCurrentEvents(channels: ChannelObject[]): Promise<Map<string, EventObject>> {
  const current = new Map<string, EventObject>();
  if (channels.length === 0) return current;
  // Read for each page, so a collection that takes long still looks for the programme on at that
  // moment.
  const now = Date.now();
  // With what lies around a short hole.
  const [startTime, endTime] = [new Date(now - leastHole), new Date(now + leastHole)];
  const guide = await mw.catalog
    .getEPG({channels, startTime, endTime})
    .catch(logFailure(TAG, 'Failed to fetch events for hero banner - got error'));
  for (const {id} of channels) {
    // The window around now can bring back neighbouring programmes too; the first that isOnAir
    // accepts is taken, and a channel with none gets no entry.
    const event = guide.get(id)?.find(isOnAir);
    if (event) current.set(id, event);
  }
  return current;
}
