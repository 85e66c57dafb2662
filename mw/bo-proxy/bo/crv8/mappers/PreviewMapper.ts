import {toList, toObject, toText} from '@/foundation/utils/json';
import type {PlaybackStreamObject} from '@/mw/model/media/PlaybackStreamObject';
import {PreviewObject} from '@/mw/model/media/PreviewObject';
import {PlaybackStreamMapper} from './PlaybackStreamMapper';

export const PreviewMapper = {
  /** Only streams that can be played as they are. */
  playbackStreamsFromJson: (streams: unknown): PlaybackStreamObject[] =>
    PlaybackStreamMapper.playbackStreamsFromJson(streams).filter(({url}) => url !== ''),

  previewFromJson(json: unknown): PreviewObject {
    const {uid, title, externalResources} = toObject(json);
    const preview = new PreviewObject(toText(uid), toText(title));
    preview.streams = PreviewMapper.playbackStreamsFromJson(toObject(externalResources)['stream']);
    return preview;
  },

  previewsFromJson: (asset: unknown): PreviewObject[] =>
    toList(toObject(toObject(asset)['relations'])['preview']).map(PreviewMapper.previewFromJson),
};
