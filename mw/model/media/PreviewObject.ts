import {MediaType} from '@/foundation/domain';
import {PlatformTrackSelector} from '@/mw/model/media/PlatformTrackSelector';
import {MediaObject} from './MediaObject';
import type {PlaybackStreamObject} from './PlaybackStreamObject';

type StreamSelector = (streams: PlaybackStreamObject[]) => PlaybackStreamObject | undefined;

/** A short clip with its streams. */
export class PreviewObject extends MediaObject {
  streams: PlaybackStreamObject[] = [];
  streamSelector: StreamSelector;

  constructor(
    id = '',
    name = '',
    streamSelector: StreamSelector = PlatformTrackSelector.selectSupportedStream,
  ) {
    super(id, name);
    this.streamSelector = streamSelector;
  }

  getType(): MediaType {
    return MediaType.Preview;
  }

  getPlayable(): PlaybackStreamObject | undefined {
    return this.streamSelector(this.streams);
  }

  getAllowingProduct(): undefined {
    return undefined;
  }
}
