import {toObject, toText} from '@/foundation/utils/json';
import {ReelObject, type ReelParent} from '@/mw/model/media/ReelObject';
import {firstRelated} from './firstRelated';
import {MetadataMapper} from './MetadataMapper';
import {PictureMapper} from './PictureMapper';
import {PreviewMapper} from './PreviewMapper';

export const ReelMapper = {
  reelFromJson(json: unknown): ReelObject {
    const asset = toObject(json);
    return new ReelObject({
      id: toText(asset['uid']),
      name: toText(asset['title']),
      metadata: MetadataMapper.metadataFromJson(asset),
      preview: PreviewMapper.previewFromJson(asset),
      parent: ReelMapper.reelParentFromJson(asset),
      orientation: toText(asset['orientation']),
      pictures: PictureMapper.picturesFromJson(asset),
    });
  },

  reelParentFromJson(json: unknown): ReelParent | undefined {
    const parent = firstRelated(toObject(json), 'reelLinks');
    return parent && {id: toText(parent['uid']), title: toText(parent['title'])};
  },
};
