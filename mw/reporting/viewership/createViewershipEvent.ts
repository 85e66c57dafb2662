/*
 * Builds a new, open viewership event from what the reporter knows of a viewing. The asset type
 * decides which programme belongs to it or whether the media is refused; the event is then filled
 * from the viewing, the programme, the catalogue and the current customer. Only live television on
 * a channel needs a lookup, and only then is the result a promise. Callers must therefore expect
 * an error both as a throw and as a rejection.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent, isLiveEvent, isRecording, TransactionType} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Product} from '@/mw/model/media/Product';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {atTime, eventTime} from '../eventTime';
import type {SessionRunLogItem} from './SessionRunLogItem';
import {ViewershipEvent} from './ViewershipEvent';
import {AssetType, DistributionType, ViewershipEventStatus} from './vocabulary';

export interface Viewing {
  /** Seconds; of live television since the epoch. */
  position: number;
  /**
   * A live viewing may bring its programme here in place of the channel, which makes a lookup
   * needless.
   */
  media: MediaObject;
  assetType: AssetType;
  /**
   * Without one the viewing counts as FVOD.
   */
  product: Product | undefined;
  /** The position is a real one. */
  isStartIndexProper: boolean;
  /** Milliseconds. */
  startUpTime?: number | undefined;
  playbackSessionId?: string | undefined;
  contentLocation?: ContentLocation | '' | undefined;
  /** Of one that begins in the middle of a playback: what the viewing before has logged of its programme. */
  items?: SessionRunLogItem[];
}

const notCreated = (reason: string) =>
  new Error(ErrorType.NotSupported, `Viewership event is not created, ${reason}`);

const findLiveProgramme = (
  media: MediaObject,
  position: number,
): Promise<EventObject | undefined> | EventObject | undefined => {
  if (isEvent(media)) return media;
  // A live event has no programme in the guide, so its viewing goes without one.
  if (isLiveEvent(media)) return undefined;
  if (!isChannel(media)) throw notCreated('media type not supported');
  // The position is in seconds and a Date takes milliseconds: 1000 becomes 1000000. A failed
  // lookup costs the viewing its programme but does not prevent it.
  return mw.catalog.getEvent(media, new Date(position * 1000)).catch((error: unknown) => {
    Log.warn('ViewershipReporter', 'Viewership event will be created without epg event', error);
    return undefined;
  });
};

/** At once where it is known, so that no viewing waits without need. */
const findProgramme = ({
  assetType,
  media,
  position,
}: Viewing): Promise<EventObject | undefined> | EventObject | undefined => {
  switch (assetType) {
    case AssetType.VOD:
      return undefined;
    case AssetType.PVR:
      // A recording is reported under its programme, so one without a programme is refused.
      if (!isRecording(media) || !media.event) throw notCreated('recording doesnt have event');
      return media.event;
    case AssetType.TSTV:
      if (!isEvent(media)) throw notCreated('tstv event doesnt have event');
      return media;
    case AssetType.LIVE:
      return findLiveProgramme(media, position);
  }
};

const getTransactionType = (product: Product | undefined): TransactionType => {
  if (!product) return TransactionType.FVOD;
  // Reading the property can itself throw. The error is turned into the one by which callers know
  // that no viewing can be told of.
  try {
    return product.transactionType;
  } catch {
    throw notCreated('product it is not related to VOD');
  }
};

const getLCN = (media: MediaObject): number | undefined => {
  if (isChannel(media)) return media.lcn;
  // A programme only knows the id of its channel, so the number comes from the catalogue. It stays
  // undefined for an unknown channel.
  return isEvent(media) ? mw.catalog.getChannelById(media.channelId)?.lcn : undefined;
};

const getStartIndex = ({assetType, position}: Viewing, epgEvent: EventObject | undefined): number | null => {
  // Positions of other types already count from the start of what is played, so 1300.4 stays 1300.
  // A live position of 1300.4 in a programme that began at 1000 gives 300. Without a programme
  // there is nothing to count from, hence null.
  if (assetType !== AssetType.LIVE) return Math.round(position);
  return epgEvent ? Math.round(position - epgEvent.start.getTime() / 1000) : null;
};

const create = (
  viewing: Viewing,
  epgEvent: EventObject | undefined,
  profileId = mw.customer.currentProfile?.id ?? '',
): ViewershipEvent => {
  const {media, assetType, product, isStartIndexProper, startUpTime} = viewing;
  // Broadcasts get a channel number and no asset id, the other types the reverse.
  const isBroadcast = assetType === AssetType.LIVE || assetType === AssetType.TSTV;
  return new ViewershipEvent({
    profileId,
    transactionType: getTransactionType(product),
    distributionType: DistributionType.Streaming,
    assetId: isBroadcast ? '' : media.id,
    assetType,
    duration: 0,
    startIndex: getStartIndex(viewing, epgEvent),
    status: ViewershipEventStatus.Open,
    customerId: boProxy.sso.getIdentity().id,
    epgStationId: epgEvent?.channelId ?? (isChannel(media) ? media.id : ''),
    epgEventId: epgEvent?.id ?? '',
    LCN: isBroadcast ? getLCN(media) : undefined,
    isStartIndexProper,
    startUpTime,
    playbackSessionId: viewing.playbackSessionId,
    contentLocation: viewing.contentLocation ?? '',
    items: viewing.items,
    epgEvent,
  });
};

/** Fails with `NotSupported` for media that no viewing can be told of. */
export const createViewershipEvent = (viewing: Viewing): Promise<ViewershipEvent> | ViewershipEvent => {
  const programme = findProgramme(viewing);
  if (!(programme instanceof Promise)) return create(viewing, programme);
  // Noted before the wait, so that the event is created as of the moment when the viewing began
  // and not when the catalogue answered.
  const time = eventTime();
  // Somebody else may watch by then.
  const viewerId = mw.customer.currentProfile?.id;
  return programme.then(epgEvent => atTime(time, () => create(viewing, epgEvent, viewerId)));
};
