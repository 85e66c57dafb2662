import {useContext} from 'react';
import {Log} from '@/foundation/core/log';
import type {ContentType} from '@/foundation/domain';
import {useFunction} from '@/foundation/hooks';
import {ChromecastContext} from '@/components/kit/contexts';
import type {MediaObject} from '@/mw/model/media/MediaObject';

const report = (error: unknown): void =>
  Log.error('ChromecastUtils', 'Failed to cast media despite existing chromecast connection.', error);

/** Hands media to the receiver; false when there is none and the caller has to play it here. */
export const useCastMedia = () => {
  const {castMedia, isChromecastConnected, setMediaContext} = useContext(ChromecastContext);
  return useFunction(
    (
      media: MediaObject,
      /** Seconds. */
      position: number,
      prepare?: () => Promise<unknown>,
      contentType?: ContentType,
    ): boolean => {
      // Also without a connection: one made later casts it.
      setMediaContext(media);
      if (!isChromecastConnected) return false;
      const cast = () => castMedia(media, position, contentType);
      try {
        if (prepare) prepare().then(cast).catch(report);
        else cast();
      } catch (error) {
        report(error);
      }
      return true;
    },
  );
};
