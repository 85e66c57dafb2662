import {Log} from '@/foundation/core/log';
import {toObject} from '@/foundation/utils/json';
import {AssetTypes} from '@/mw/model/AssetTypes';
import {InvalidMedia} from '@/mw/model/media/InvalidMedia';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ChannelMapper} from './ChannelMapper';
import {
  contentFromTitleJson,
  contentsFromEventJson,
  contentsFromTitleJson,
  externalContentFromTitleJson,
  getContentTransactionType,
} from './contents';
import {EventMapper} from './EventMapper';
import {LiveEventMapper} from './LiveEventMapper';
import {ReelMapper} from './ReelMapper';
import {SeasonMapper} from './SeasonMapper';
import {SeriesMapper} from './SeriesMapper';
import {TitleMapper} from './TitleMapper';

const TAG = 'ContentMapper';

/** The way in for lists that mix kinds of assets. */
export const ContentMapper = {
  mediaFromJson(json: unknown): MediaObject {
    const {assetType} = toObject(json);
    switch (assetType) {
      case AssetTypes.Show:
      case AssetTypes.Movie:
      case AssetTypes.Episode:
        return TitleMapper.titleFromJson(json);
      case AssetTypes.Reel:
        return ReelMapper.reelFromJson(json);
      case AssetTypes.Event:
        return EventMapper.eventFromJson(json);
      case AssetTypes.LiveEvent:
        return LiveEventMapper.liveEventFromJson(json);
      case AssetTypes.Season:
        return SeasonMapper.seasonFromJson(json);
      case AssetTypes.Series:
        return SeriesMapper.seriesFromJson(json);
      case AssetTypes.Stations:
        return ChannelMapper.channelFromJson(json);
      default:
        Log.debug(TAG, `Not supported type: ${String(assetType)}`);
        return new InvalidMedia();
    }
  },

  contentFromTitleJson,
  contentsFromTitleJson,
  externalContentFromTitleJson,
  contentsFromEventJson,
  getContentTransactionType,
};
