import {DateUtils} from '@/foundation/core/dates';
import {
  Location,
  MediaType,
  PlayableType,
  type OngoingEventRecording,
  type SoftLinkType,
} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import {MediaObject} from './MediaObject';
import type {Playable} from './Playable';
import type {Product} from './Product';

/** One pay-per-view window of a channel and the product that sells it. */
export interface PPVRange {
  start: Date;
  end: Date;
  product: Product;
}

/** What a virtual channel leads to. */
export interface SoftLink {
  id: string;
  type: SoftLinkType;
  idType: string;
}

export class ChannelObject extends MediaObject implements Playable {
  /** False when an operator's policy bars the channel on this device. */
  isAvailableByPolicy = true;
  isNetworkRecordingAllowed = false;
  isPPV = false;
  /** How far before now a network recording may begin, in minutes. */
  recordingInThePastLimit = 0;
  isVirtual = false;
  isRadio = false;
  isFast = false;
  longName: string;
  location: Location;
  /** The logical channel number. */
  lcn: number;
  products?: Product[] | undefined;
  ppvRanges?: PPVRange[] | undefined;
  description?: string | undefined;
  genres?: string[] | undefined;
  ongoingEventRecording?: OngoingEventRecording | undefined;
  softlink?: SoftLink | undefined;

  constructor(
    id: string,
    name: string | undefined,
    longName: string,
    lcn: number,
    url = '',
    fallback = false,
  ) {
    super(id, name ?? String(lcn));
    this.longName = longName;
    this.lcn = lcn;
    this.location = new Location(url, fallback);
  }

  getType(): MediaType {
    return MediaType.Channel;
  }

  getPlayable(): this {
    return this;
  }

  getUrl(): string {
    return this.location.url;
  }

  getPlayableType(): PlayableType {
    return PlayableType.Channel;
  }

  getId(): string {
    return this.id;
  }

  hasFallbackPlayback(): boolean {
    return this.location.fallback;
  }

  getContentManager(): undefined {
    return undefined;
  }

  get isFavorite(): boolean {
    return mw.customer.currentProfile?.isFavoriteChannel(this.id) ?? false;
  }

  getCurrentPPVRanges(): PPVRange[] | undefined {
    const now = new Date();
    return this.ppvRanges?.filter(range => DateUtils.isDateBetween(now, range.start, range.end));
  }

  /** The current window that ends last; whether its product is entitled plays no part. */
  getLongestEntitledPPVRange(): PPVRange | undefined {
    let longest: PPVRange | undefined;
    for (const range of this.getCurrentPPVRanges() ?? []) {
      if (!longest || range.end > longest.end) longest = range;
    }
    return longest;
  }

  isAllowed(): boolean {
    return !this.isPPV || (this.getCurrentPPVRanges()?.some(range => range.product.isEntitled) ?? false);
  }

  getAllowingProduct(): Product | undefined {
    return this.isPPV ? this.getLongestEntitledPPVRange()?.product : this.products?.[0];
  }

  /** A channel's own ratings are never consulted. */
  override isBlocked(): boolean {
    return mw.customer.currentProfile?.isPCEnabled ? this.isAdult : super.isBlocked();
  }
}
