import {toList, toObject, toText} from '@/foundation/utils/json';
import {PlaybackStreamObject} from '@/mw/model/media/PlaybackStreamObject';

export const PlaybackStreamMapper = {
  playbackStreamFromJson(json: unknown): PlaybackStreamObject {
    const {id, metadata} = toObject(json);
    const {streamType, cdnUrl} = toObject(metadata);
    return new PlaybackStreamObject(toText(id), toText(streamType), toText(cdnUrl));
  },

  playbackStreamsFromJson: (streams: unknown): PlaybackStreamObject[] =>
    toList(streams).map(PlaybackStreamMapper.playbackStreamFromJson),
};
