import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {toObject, toOptionalBoolean, toText} from '@/foundation/utils/json';
import type {PlaybackSessionData} from '@/mw/bo-proxy/bo/BOAdapter';
import type {PlaybackAsset} from '@/mw/playback/sessions/PlaybackAsset';

interface CRV8PlaybackAsset extends PlaybackAsset {
  /** The back office counts the stream under it; downloads keep it as their content id. */
  streamId: string;
}

export interface CRV8PlaybackSessionData extends PlaybackSessionData {
  assets: CRV8PlaybackAsset[];
}

export const SessionMapper = {
  toPlaybackSessionData(json: unknown, assetId: string): CRV8PlaybackSessionData {
    const {url, adEnabled, streamId, trickPlay} = toObject(json);
    if (typeof url !== 'string' || !url) {
      Log.error('CRV8SessionMapper', 'No playable stream url found', json);
      throw new Error(ErrorType.PlaybackSessionNoAsset);
    }
    const allowed = toObject(trickPlay);
    return {
      id: assetId,
      assets: [
        {
          url,
          isAdvertisement: toOptionalBoolean(adEnabled),
          streamId: toText(streamId),
          playbackLimitations: {
            allowPause: toOptionalBoolean(allowed['allowPause']),
            allowSkipForward: toOptionalBoolean(allowed['allowSkipForward']),
            allowSkipBackward: toOptionalBoolean(allowed['allowSkipBackward']),
            allowFastForward: toOptionalBoolean(allowed['allowFastForward']),
            allowRewind: toOptionalBoolean(allowed['allowRewind']),
          },
        },
      ],
    };
  },
};
