import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {SeriesType} from '@/foundation/domain';
import {toObject, toText} from '@/foundation/utils/json';
import {AssetTypes} from '@/mw/model/AssetTypes';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {MetadataMapper} from './MetadataMapper';
import {PictureMapper} from './PictureMapper';

const TAG = 'SeriesMapper';

export const SeriesMapper = {
  seriesFromJson(json: unknown): SeriesObject {
    const asset = toObject(json);
    if (asset['assetType'] !== AssetTypes.Series) {
      const message = `Invalid subtype for series: ${String(asset['assetType'])}`;
      Log.error(TAG, message);
      throw new Error(ErrorType.InvalidParameter, message);
    }
    const series = new SeriesObject(
      toText(asset['uid']),
      toText(asset['title']),
      MetadataMapper.metadataFromJson(asset),
      SeriesType.Series,
    );
    series.pictures = PictureMapper.picturesFromJson(asset);
    return series;
  },
};
