/*
 * Gathers the media of a hotspot or hero banner page by page, and renews the programmes of a hero
 * list. The public methods run inside attempt and read pages through open; pages and guide data
 * both come through request. When a request fails or isCanceled is set, request throws Abandoned,
 * which unwinds the loops, and attempt turns it into undefined. Callers therefore get a list or
 * undefined, not a rejection.
 */
import {Log} from '@/foundation/core/log';
import {ContentQueryFlags, isChannel, isEvent, isTitle} from '@/foundation/domain';
import {isTvChannel} from '@/foundation/domain/guards';
import {defaultPageSize} from '@/foundation/ui/constants';
import type {PageIterator} from '@/mw/bo-proxy/bo/BOAdapter';
import {isDataSourceFilterBased, type Component} from '@/mw/cms/model/Component';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

export const TAG = 'PromotionalBanner';

type Kind = 'hero' | 'hotspot';

/** Ends a collection whose request has failed, or is no longer wanted. */
class Abandoned {}

/** One attempt to gather the items of a banner. Each answers nothing when it has failed or was cancelled. */
export class BannerCollector {
  /**
   * Set from outside. It is looked at once a request has answered or failed, so a running request
   * is not aborted; its answer is thrown away.
   */
  isCanceled = false;

  constructor(private readonly isBlocked: (media: MediaObject) => boolean) {}

  /** As they come: the last page may take the list past the limit. */
  collectHotspotItems(component: Component): Promise<MediaObject[] | undefined> {
    return this.attempt(async () => {
      const pages = this.open(component, 'hotspot');
      const items: MediaObject[] = [];
      while (items.length < pages.limit && !pages.isExhausted) {
        Log.debug(
          TAG,
          `Fetching page for hotspot banner - got ${items.length} media items, still waiting for ${pages.limit - items.length}`,
        );
        const page = await pages.next();
        Log.debug(TAG, `Found ${page.length} new media items for hotspot banner`);
        items.push(...page);
      }
      if (pages.isExhausted) Log.debug(TAG, 'There are no more pages hotspot hero banner');
      Log.info(TAG, `Fetched ${items.length} media items for hotspot banner`);
      return items;
    });
  }

  /** Titles, and for each channel what it shows now; nothing that the viewer may not watch. */
  collectHeroItems(component: Component): Promise<MediaObject[] | undefined> {
    return this.attempt(async () => {
      Log.debug(TAG, 'Fetching hero banner media');
      // One moment for the whole collection, so that channels from later pages are matched against
      // the same time as those from earlier ones.
      const now = new Date();
      const pages = this.open(component, 'hero');
      const items: MediaObject[] = [];
      // A channel with no permitted programme on now yields no item, so a round may end short and
      // another is needed. With 3 needed and picks of two channels and a title, one channel
      // without a programme leaves 2 items, and the next round asks for 1.
      while (items.length < pages.limit && !pages.isExhausted) {
        const needed = pages.limit - items.length;
        Log.debug(
          TAG,
          `Got ${items.length} media items for hero banner, still waiting for ${needed} media items`,
        );
        const picks: MediaObject[] = [];
        // Picks are gathered over several pages first, so that one guide request serves all their
        // channels.
        while (picks.length < needed && !pages.isExhausted)
          picks.push(
            ...(await pages.next()).flatMap(item =>
              isTitle(item) ? this.keepTitle(item) : findChannel(item.id),
            ),
          );
        const events = await this.fetchCurrentEvents(picks.filter(isChannel), now);
        // Each pick gives at most one item, so cutting the picks to the number needed keeps the
        // list within the limit. Events take the place of their channels, which preserves the
        // order of the content.
        items.push(
          ...picks.slice(0, needed).flatMap(pick => (isChannel(pick) ? (events.get(pick.id) ?? []) : pick)),
        );
      }
      if (pages.isExhausted) Log.debug(TAG, 'There are no more pages for hero banner');
      Log.info(TAG, `Fetched ${items.length} media items for hero banner`);
      return items;
    });
  }

  /** The same list with the programmes that are on now. */
  refreshHeroItems(items: readonly MediaObject[]): Promise<MediaObject[] | undefined> {
    return this.attempt(async () => {
      Log.debug(TAG, 'Refetching hero banner events');
      // Channels are looked up anew, so one that is no longer entitled loses its place in the
      // list.
      const channels = items.filter(isEvent).flatMap(({channelId}) => findChannel(channelId));
      const events = await this.fetchCurrentEvents(channels, new Date());
      // The list may come back shorter: an event goes when its channel has no permitted programme
      // now, and a title goes when it has become blocked.
      return items.flatMap(item =>
        isEvent(item) ? (events.get(item.channelId) ?? []) : this.keepTitle(item),
      );
    });
  }

  private keepTitle(title: MediaObject): MediaObject[] {
    return this.isBlocked(title) ? [] : [title];
  }

  private open({dataSource, settings}: Component, kind: Kind) {
    // A limit of 0 counts as not set and gives the default, because of the || operator.
    const limit = settings?.itemsLimit || defaultPageSize;
    const filters = isDataSourceFilterBased(dataSource) ? dataSource.filters : [];
    let content: PageIterator | undefined;
    // The callback next changes isExhausted on this object, so callers must read it from pages
    // each time; a destructured copy would stay false.
    const pages = {
      limit,
      isExhausted: false,
      next: async (): Promise<MediaObject[]> => {
        const {value, done} = await this.request('Page', kind, () => {
          // Created with the first page and kept for the following ones. Doing so inside request
          // means that an error thrown by getContent is handled like a failed page.
          content ??= mw.catalog.getContent(filters, {
            pageSize: limit,
            contentQueryFlags: ContentQueryFlags.ShortSynopsis,
          });
          return content.next();
        });
        // The answer that says done may still carry items, so its value is returned as well.
        pages.isExhausted = done ?? false;
        return value ?? [];
      },
    };
    return pages;
  }

  private async fetchCurrentEvents(channels: ChannelObject[], time: Date): Promise<Map<string, EventObject>> {
    const current = new Map<string, EventObject>();
    if (channels.length === 0) {
      Log.debug(TAG, 'Unable to fetch hero banner events - there are no channels');
      return current;
    }
    Log.debug(TAG, `Fetching events from ${channels.length} channels for hero banner`);
    const guide = await this.request('Events', 'hero', () =>
      mw.catalog.getEPG({channels, startTime: time, endTime: time}),
    );
    for (const {id} of channels) {
      // A channel without a running programme, or with a blocked one, gets no entry in the map;
      // callers read that absence as nothing to show.
      const event = guide.get(id)?.find(({isNow}) => isNow);
      if (event && !this.isBlocked(event)) current.set(id, event);
    }
    Log.debug(TAG, `Found ${current.size} current events for hero banner`);
    return current;
  }

  /**
   * Returns the answer if the collection is still wanted. An error is logged as such unless the
   * collection was cancelled, when a debug line is enough; both cases end in Abandoned.
   */
  private async request<Answer>(
    what: 'Page' | 'Events',
    kind: Kind,
    ask: () => Promise<Answer>,
  ): Promise<Answer> {
    try {
      const answer = await ask();
      if (!this.isCanceled) return answer;
    } catch (error) {
      if (!this.isCanceled)
        Log.error(TAG, `Failed to fetch ${what.toLowerCase()} for ${kind} banner - got error`, error);
    }
    if (this.isCanceled) Log.debug(TAG, `${what} fetching for ${kind} banner was canceled`);
    throw new Abandoned();
  }

  private attempt(collect: () => Promise<MediaObject[]>): Promise<MediaObject[] | undefined> {
    return collect().catch((error: unknown) => {
      // Abandoned has been logged by request already; any other error is logged here before it too
      // becomes undefined.
      if (!(error instanceof Abandoned)) Log.error(TAG, 'Failed to collect the items of a banner', error);
      return undefined;
    });
  }
}

/**
 * A list of one or none, so that flatMap drops channels that are unknown, not TV or not entitled.
 */
function findChannel(id: string): ChannelObject[] {
  const channel = mw.catalog.getChannelById(id);
  return isTvChannel(channel) && mw.catalog.isChannelEntitled(id) ? [channel] : [];
}
