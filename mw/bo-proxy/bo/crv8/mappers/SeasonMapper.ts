import {SeriesType} from '@/foundation/domain';
import {
  toArray,
  toInteger,
  toObject,
  toOptionalNumber,
  toOptionalText,
  toText,
} from '@/foundation/utils/json';
import {AssetTypes} from '@/mw/model/AssetTypes';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {firstRelated} from './firstRelated';
import {MetadataMapper} from './MetadataMapper';
import {PictureMapper} from './PictureMapper';

export const SeasonMapper = {
  seasonFromJson(json: unknown): SeriesObject {
    const asset = toObject(json);
    if (asset['assetType'] !== AssetTypes.Season) {
      throw new globalThis.Error(`Invalid subtype for season: ${String(asset['assetType'])}`);
    }
    const season = new SeriesObject(
      toText(asset['uid']),
      toText(asset['title']),
      MetadataMapper.metadataFromJson(asset),
      SeriesType.Season,
      toOptionalNumber(toInteger(asset['number'])),
    );
    season.pictures = PictureMapper.picturesFromJson(asset);
    season.parentSeriesId = toOptionalText(firstRelated(asset, 'season-series')?.['uid']);
    return season;
  },

  seasonsFromJson: (json: unknown): SeriesObject[] =>
    toArray(json)
      .filter(asset => toObject(asset)['assetType'] === AssetTypes.Season)
      .map(SeasonMapper.seasonFromJson),
};
