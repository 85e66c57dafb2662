import {isEpisode, isEvent, isTitle} from '@/foundation/domain';
import {filterLimited} from '@/foundation/utils';
import {toNumber, toObject} from '@/foundation/utils/json';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {CRV8Utils} from '../CRV8Utils';
import {ContentMapper} from './ContentMapper';

const isBegun = CRV8Utils.continueWatchingProgressFilter;

/** Of a title without a duration nobody can say what share was seen. */
const isTitleBegun = ({metadata, bookmark, progress}: TitleObject): boolean =>
  metadata.duration > 0 ? isBegun(progress) : bookmark > 0;

/** Sorts out what the viewer has begun to watch. */
export const MediaMapper = {
  getViewedVodTitles: (limit: number, media: readonly MediaObject[]): MediaObject[] =>
    filterLimited(media, item => isTitle(item) && !isEpisode(item) && isTitleBegun(item), limit),

  getViewedSeriesTitles: (limit: number, media: readonly MediaObject[]): MediaObject[] =>
    filterLimited(media, item => isEpisode(item) && isTitleBegun(item), limit),

  getViewedTSTVEvents: (limit: number, media: readonly MediaObject[]): MediaObject[] =>
    filterLimited(media, item => isEvent(item) && isBegun(item.viewedProgress), limit),

  /** From an entry of the recently watched list. */
  getMediaWithBookmark(json: unknown): MediaObject {
    const {assetMetadata, progress} = toObject(json);
    const media = ContentMapper.mediaFromJson(assetMetadata);
    if (isTitle(media) || isEvent(media)) CRV8Utils.setBookmark(media, toNumber(progress));
    return media;
  },
};
