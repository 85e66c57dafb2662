/*
 * Describes a programme in a channel's guide and works out, from the clock and the global
 * middleware object, where it lies in time and whether and how it can be played. A pay-per-view
 * event plays on its channel while it runs; others play a time-shift copy, or that of an earlier
 * showing while they are still to come. The viewed share and the watch list rule build on the same
 * play check.
 */
import {DateTimeDistance, isContent, MediaType, RecordingStatus} from '@/foundation/domain';
import {withinBoundaries} from '@/foundation/utils';
import {mw} from '@/mw/mw';
import {isPCDisabled} from '@/mw/parentalControl/isPCDisabled';
import type {ContentObject} from './ContentObject';
import {MediaObject} from './MediaObject';
import type {Playable} from './Playable';
import type {Product} from './Product';
import {TitleObject} from './TitleObject';

interface AllowingTSTV {
  playable: ContentObject;
  product: Product;
}

/** The start of the local day that lies `offset` days from today. */
const dayFromToday = (offset: number): Date => {
  const now = new Date();
  // The Date constructor carries day numbers over month ends, so 31 July plus 1 gives 1 August.
  // Counting calendar days instead of adding 24 hours keeps midnight right when the clocks change.
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() + offset);
};

/**
 * Both are needed: the customer may own a product whose link to the content has not begun or has
 * ended.
 */
const grantsNow = (product: Product): boolean => product.isAllowed() && product.isInRelationWindow;

/** One programme of a channel's guide. */
export class EventObject extends MediaObject {
  /** The time-shift copies that make the event playable during or after its broadcast. */
  tstvContents?: ContentObject[] | undefined;
  isFirstShowing = false;
  isLiveBroadcast = false;
  isPPV = false;
  isFast = false;
  title: TitleObject;
  start: Date;
  end: Date;
  channelId: string;
  language: string;
  products?: Product[] | undefined;
  /** An earlier showing of the same programme that can be played. */
  pastTSTVEvent?: EventObject | undefined;
  lastViewDate?: Date | undefined;
  /**
   * Read only when the configuration does not keep recording states; the setter stores it either
   * way.
   */
  private recorded = false;

  /**
   * An event made from an id alone gets its own new title, and starts and ends at the epoch, so it
   * counts as past.
   */
  constructor(
    id: string,
    name = '',
    title = new TitleObject(),
    start = new Date(0),
    end = new Date(0),
    channelId = '',
    language = '',
  ) {
    super(id, name);
    this.title = title;
    this.start = start;
    this.end = end;
    this.channelId = channelId;
    this.language = language;
  }

  getType(): MediaType {
    return MediaType.Event;
  }

  get isPast(): boolean {
    return this.end.getTime() < Date.now();
  }

  /**
   * Both ends are included while isPast and isFuture compare strictly, so at the exact end the
   * event is still running and not yet past.
   */
  get isNow(): boolean {
    const now = Date.now();
    return this.start.getTime() <= now && now <= this.end.getTime();
  }

  get isFuture(): boolean {
    return this.start.getTime() > Date.now();
  }

  /** The share of the event, 0 to 1, that the elapsed milliseconds make up. */
  calculateProgress(elapsed: number): number {
    return withinBoundaries(0, 1, elapsed / (this.end.getTime() - this.start.getTime()));
  }

  get progress(): number {
    return this.isNow ? this.calculateProgress(Date.now() - this.start.getTime()) : 0;
  }

  /**
   * Access comes first: without a time-shift copy to play, even a fully viewed event shows 0. The
   * bookmark is in seconds and is turned into milliseconds for the share.
   */
  get viewedProgress(): number {
    if (!this.hasTstv) return 0;
    if (this.isViewedCompletely) return 1;
    return this.bookmark ? this.calculateProgress(this.bookmark * 1000) : 0;
  }

  /**
   * The next midnight is excluded, so an event starting at midnight belongs to one day only.
   */
  private startsOnDay(offset: number): boolean {
    return this.start >= dayFromToday(offset) && this.start < dayFromToday(offset + 1);
  }

  get isToday(): boolean {
    return this.startsOnDay(0);
  }

  get isTomorrow(): boolean {
    return this.startsOnDay(1);
  }

  get wasYesterday(): boolean {
    return this.startsOnDay(-1);
  }

  /**
   * Covers the rest of today and tomorrow as well, so eventTimeDistance has to ask about those
   * days first.
   */
  get isInWeekDistance(): boolean {
    const lastInstant = dayFromToday(7).getTime() - 1;
    return this.start > dayFromToday(0) && this.start.getTime() < lastInstant;
  }

  get isSameYear(): boolean {
    return this.start.getFullYear() === new Date().getFullYear();
  }

  /**
   * The order matters, as the week check would also claim events of today and tomorrow. Whatever
   * passes all four checks is told apart by whether it has ended.
   */
  get eventTimeDistance(): DateTimeDistance {
    if (this.wasYesterday) return DateTimeDistance.Yesterday;
    if (this.isToday) return DateTimeDistance.Today;
    if (this.isTomorrow) return DateTimeDistance.Tomorrow;
    if (this.isInWeekDistance) return DateTimeDistance.UpcomingWeek;
    return this.isPast ? DateTimeDistance.LongDistancePast : DateTimeDistance.MoreThanWeek;
  }

  /** Of all contents and their products that grant playing now, the pair whose grant lasts longest. */
  getAllowingTSTV(contents: ContentObject[]): AllowingTSTV | undefined {
    let best: AllowingTSTV | undefined;
    let bestEnd = -Infinity;
    for (const playable of contents) {
      for (const product of playable.products) {
        // A grant without an end counts as 0, so it loses to one that ends after 1970 but is still
        // taken when nothing else grants. Equal ends keep the first pair found, and the end is
        // compared first, so products that could not win are not asked.
        const end = product.relationEnd?.getTime() ?? 0;
        if (end > bestEnd && grantsNow(product)) {
          best = {playable, product};
          bestEnd = end;
        }
      }
    }
    return best;
  }

  /**
   * Does not check whether the channel is entitled, so a playable returned here is not yet a
   * permission; isPlayAllowed gives that.
   */
  getPlayable(): Playable | undefined {
    if (this.isPPV) {
      const channel = mw.catalog.getChannelById(this.channelId);
      if (!channel?.isPPV || !this.isNow) return undefined;
      // Yields the channel only if a pay-per-view product is allowed, otherwise undefined.
      return this.findAllowedPPVProduct() && channel;
    }
    if (this.pastTSTVEvent && this.isFuture) return this.pastTSTVEvent.getPlayable();
    return this.tstvContents && this.getAllowingTSTV(this.tstvContents)?.playable;
  }

  /**
   * For a pay-per-view event, having a playable is the permission. Otherwise the channel must be
   * entitled before any copy counts, and one granting product is enough, whichever ends last.
   */
  override isPlayAllowed(): boolean {
    if (this.isPPV) return !!this.getPlayable();
    if (!mw.catalog.isChannelEntitled(this.channelId)) return false;
    if (this.pastTSTVEvent && this.isFuture) return this.pastTSTVEvent.isPlayAllowed();
    return this.tstvContents?.some(content => content.products.some(grantsNow)) ?? false;
  }

  /**
   * Pay-per-view is left out because such an event plays live on its channel, not from a copy.
   */
  get hasTstv(): boolean {
    return !this.isPPV && this.isPlayAllowed();
  }

  /**
   * Names the product behind the given content, the one with the longest current grant. For an
   * event that is not pay-per-view, a channel or no playable at all gives undefined.
   */
  getAllowingProduct(playable?: Playable): Product | undefined {
    if (this.isPPV) return this.findAllowedPPVProduct();
    return isContent(playable) ? this.getAllowingTSTV([playable])?.product : undefined;
  }

  private findAllowedPPVProduct(): Product | undefined {
    return this.products?.find(product => product.isPPV && product.isAllowed());
  }

  /**
   * Speaks for pay-per-view events only; any other event gives false, even when it can be played.
   */
  get isEntitled(): boolean {
    return this.isPPV && (this.products?.some(product => product.isAllowed()) ?? false);
  }

  get isInBuyWindow(): boolean {
    return this.products?.some(product => product.isPPV && product.isInBuyWindow) ?? false;
  }

  /**
   * With kept states the recorder's cached data decides. An event missing from the cache, or one
   * whose recording failed, falls to the default and counts as not recorded.
   */
  get isRecorded(): boolean {
    if (!mw.configuration.keepStatesOfRecordings) return this.recorded;
    switch (mw.pvr.getCachedData(this.id)?.status) {
      case RecordingStatus.Scheduled:
      case RecordingStatus.Recorded:
      case RecordingStatus.Recording:
        return true;
      default:
        return false;
    }
  }

  set isRecorded(recorded: boolean) {
    this.recorded = recorded;
  }

  get isEventNPVRAllowed(): boolean {
    return mw.pvr.isEventNPVRAllowed(this);
  }

  get isSeriesNPVRAllowed(): boolean {
    return mw.pvr.isSeriesNPVRAllowed(this);
  }

  /**
   * Once the event is over, one without an episode stays allowed only while a time-shift copy or a
   * recording remains.
   */
  override isAllowedOnWatchList(): boolean {
    return (
      mw.configuration.enabledWatchlist &&
      (!!this.title.episode || !this.isPast || this.hasTstv || this.isRecorded)
    );
  }

  /**
   * While parental control is on, one reason is enough: the channel is blocked, the profile blocks
   * unrated events and this one has no ratings, or the general media rule applies. When it is off,
   * neither the channel nor the missing ratings are considered.
   */
  override isBlocked(): boolean {
    if (isPCDisabled()) return super.isBlocked();
    return (
      !!mw.catalog.getChannelById(this.channelId)?.isBlocked() ||
      (!!mw.customer.currentProfile?.blockUnratedEvents && !this.hasRatings()) ||
      super.isBlocked()
    );
  }

  override toString(): string {
    return `Event(id: "${this.id}", channel id: "${this.channelId}")`;
  }
}
