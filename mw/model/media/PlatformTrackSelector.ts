import {Platform} from 'react-native';
import {Log} from '@/foundation/core/log';
import {isBrowser} from '@/foundation/platform';
import type {PlaybackStreamObject} from '@/mw/model/media/PlaybackStreamObject';

const TAG = 'PlatformTrackSelector';

type Streams = readonly PlaybackStreamObject[];
type Selected = PlaybackStreamObject | undefined;

const firstOfTypes = (streams: Streams, ...types: string[]): Selected => {
  for (const type of types) {
    const stream = PlatformTrackSelector.selectStreamType(streams, type);
    if (stream) return stream;
  }
  return undefined;
};

/** Picks, of the streams of one clip, the format that the platform's player plays best. */
export const PlatformTrackSelector = {
  selectAnyStream: (streams: Streams): Selected => streams.find(stream => !!stream.url),

  selectSupportedStream(streams: Streams): Selected {
    Log.debug(TAG, `Selecting stream for platform: ${Platform.OS}`);
    switch (Platform.OS) {
      case 'android':
        return PlatformTrackSelector.selectAndroid(streams);
      case 'web':
        return PlatformTrackSelector.selectWeb(streams);
      default:
        return PlatformTrackSelector.selectIOS(streams);
    }
  },

  selectAndroid: (streams: Streams): Selected => firstOfTypes(streams, 'mpd', 'm3u8', 'mp4'),

  selectIOS: (streams: Streams): Selected => firstOfTypes(streams, 'm3u8', 'mp4'),

  selectWeb: (streams: Streams): Selected =>
    isBrowser('safari')
      ? PlatformTrackSelector.selectIOS(streams)
      : PlatformTrackSelector.selectAndroid(streams),

  selectStreamType: (streams: Streams, type: string): Selected =>
    streams.find(stream => stream.type === type),
};
