/*
 * Builds the description of the played content that goes to video analytics. get first checks the
 * switch and its inputs, then takes titles and duration from MediaUtils and lets
 * mapYouboraDimensions turn the configured dimensions into entries. The configuration is read on
 * each call and nothing is kept between calls.
 */
import {ContentType} from '@/foundation/domain';
import {MediaUtils} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import type {Product} from '@/mw/model/media/Product';
import {mw} from '@/mw/mw';
import {mapYouboraDimensions} from './videoAnalytics/dimensions';

/** What the host's player passes on to the video-analytics service. */
export interface YouboraContentParameters {
  contentIsLive: boolean;
  contentTitle: string;
  contentProgram?: string | undefined;
  contentType?: 'TSTV' | 'nPVR' | undefined;
  /** Seconds. */
  contentDuration: number;
  customDimensions: {dimension: number; value: string}[];
}

interface YouboraSource {
  contentType: ContentType;
  media: MediaObject | undefined;
  playable: Playable | undefined;
  allowingProduct: Product | undefined;
}

interface YouboraParameters {
  /** Nothing while video analytics is off, or before media and playable are known. */
  get(source: YouboraSource): YouboraContentParameters | undefined;
  /** The programme's title as the service shows it; empty when it has none. */
  getContentProgram(media: MediaObject): string;
}

/**
 * Media for which no title is found counts as no trailer.
 */
const isTrailer = (media: MediaObject): boolean => MediaUtils.getMediaTitle(media)?.isTrailer ?? false;

/**
 * A content type without an entry, such as LIVE or VOD, gives undefined.
 */
const contentTypes: Partial<Record<ContentType, YouboraContentParameters['contentType']>> = {
  [ContentType.TSTV]: 'TSTV',
  [ContentType.NPVR]: 'nPVR',
};

/**
 * Reading transactionType may throw. That and a missing product both end as an empty text, so the
 * other parameters are still built.
 */
const readTransactionType = (product: Product | undefined): string => {
  try {
    return product?.transactionType ?? '';
  } catch {
    return '';
  }
};

export const youboraParameters: YouboraParameters = {
  get({contentType, media, playable, allowingProduct}) {
    const {EnabledYoubora, CustomDimensions} = mw.configuration.youbora;
    if (!EnabledYoubora || !media || !playable) return undefined;
    // These depend on the media and product of this call, so the configuration cannot supply them;
    // the mapping gets them along with each entry.
    const inputs = {
      contentType: readTransactionType(allowingProduct),
      isTrailer: isTrailer(media) ? '1' : '0',
    };
    // A dimension that maps to null or undefined becomes an empty array and vanishes in flatMap,
    // while an entry with an empty value stays.
    return {
      contentIsLive: contentType === ContentType.LIVE,
      contentTitle: MediaUtils.getMediaName(media),
      contentProgram: MediaUtils.getEpisodeTitle(media),
      contentType: contentTypes[contentType],
      contentDuration: MediaUtils.getMediaDuration(media, contentType) / 1000,
      customDimensions: CustomDimensions.flatMap(entry => mapYouboraDimensions(entry, inputs) ?? []),
    };
  },

  // With || an empty episode title also falls through to the name of the title, which ?? would not
  // do.
  getContentProgram: media =>
    MediaUtils.getEpisodeTitle(media) || MediaUtils.getMediaSubtypes(media).title?.name || '',
};
