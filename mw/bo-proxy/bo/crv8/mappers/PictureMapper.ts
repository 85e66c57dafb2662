import {Picture} from '@/foundation/domain';
import {toArray, toNumber, toObject, toText} from '@/foundation/utils/json';

export const PictureMapper = {
  pictureFromJson(json: unknown): Picture {
    const {purpose, cdnUrl, metadata} = toObject(json);
    const {width, height, format} = toObject(metadata);
    return new Picture(toText(purpose), toText(cdnUrl), toNumber(width), toNumber(height), toText(format));
  },

  picturesFromJson(asset: unknown): Picture[] {
    const {image} = toObject(toObject(asset)['externalResources']);
    return toArray(image).map(PictureMapper.pictureFromJson);
  },
};
