import {toObject, toText} from '@/foundation/utils/json';
import {ReelObject, type ReelParent} from '@/mw/model/media/ReelObject';
import {firstRelated} from './firstRelated';
import {MetadataMapper} from './MetadataMapper';
import {PictureMapper} from './PictureMapper';
import {PreviewMapper} from './PreviewMapper';
import {RatingsMapper} from './RatingsMapper';

export const ReelMapper = {
  reelFromJson(json: unknown): ReelObject {
    const asset = toObject(json);
    const reel = new ReelObject({
      id: toText(asset['uid']),
      name: toText(asset['title']),
      metadata: MetadataMapper.metadataFromJson(asset),
      preview: PreviewMapper.previewFromJson(asset),
      parent: ReelMapper.reelParentFromJson(asset),
      orientation: toText(asset['orientation']),
      pictures: PictureMapper.picturesFromJson(asset),
    });
    reel.pcRatings = RatingsMapper.pcRatingsFromJson(asset);
    return reel;
  },

  reelParentFromJson(json: unknown): ReelParent | undefined {
    const parent = firstRelated(toObject(json), 'reelLinks');
    return parent && {id: toText(parent['uid']), title: toText(parent['title'])};
  },
};
