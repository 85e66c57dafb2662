/*
 * Decides when a banner item shows its picture and when its video preview. Both follow the same
 * pattern: a wanted value is compared by identity with a lagging one, and the lag leaves time for
 * a fade before the old value is dropped. Load and playback callbacks from the view complete the
 * cycle, so the view must pass them on.
 */
import {useMemo, useState} from 'react';
import {useUserInactive} from '@/components/kit/focus';
import {Ratio} from '@/components/kit/media';
import {PictureMode, PictureType} from '@/foundation/domain';
import {useAppState, useComparedMemo, useFunction} from '@/foundation/hooks';
import {getImageAspectRatio} from '@/foundation/hooks/images';
import {opacityAnimationDuration} from '@/foundation/ui/constants';
import type {Size} from '@/foundation/ui/screen';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {useLagging} from '../paging/useLagging';

interface Options {
  media: MediaObject | undefined;
  previewPlaybackSupported: boolean;
  previewPlaybackEnabled: boolean;
  imageSize: Size;
  /** Measure a picture that does not tell its size. */
  acquireImageRatio?: boolean;
  isBlocked?: boolean;
}

/** The old picture fades out before the new one is asked for, which fades in once it has come. */
function usePicture({
  media,
  imageSize: {width, height},
  acquireImageRatio = true,
  isBlocked = false,
}: Options) {
  // A blocked item never reaches the catalogue, so no address of its picture is requested.
  const uri = useMemo(
    () =>
      media && !isBlocked
        ? mw.catalog.getPictureUrl(media, PictureType.PromotionalBanner, width, height, PictureMode.FIT)
        : '',
    [media, isBlocked, width, height],
  );
  // Memoized because the code below compares it by identity with the lagging value; a fresh object
  // on each render would never match.
  const wanted = useMemo(() => ({uri, isBlocked}), [uri, isBlocked]);
  const [loaded, setLoaded] = useState({uri: '', ratio: 0});
  const isThere = (picture: typeof wanted) =>
    picture.isBlocked || (picture.uri !== '' && picture.uri === loaded.uri);
  // The wait applies when a picture is on show and the next one may be seen. A change to a blocked
  // item takes effect at once, so the old picture doesn't linger.
  const shown = useLagging(wanted, picture =>
    isThere(picture) && !isBlocked ? opacityAnimationDuration : 0,
  );
  // A measurement that arrives after the picture has changed is dropped.
  const showIfCurrent = useFunction((picture: {uri: string | undefined; ratio: number}) => {
    if (picture.uri === shown.uri) setLoaded({uri: shown.uri, ratio: picture.ratio});
  });

  return {
    isPictureThere: shown === wanted && isThere(shown),
    imageSource: useMemo(() => (shown.uri ? {uri: shown.uri} : undefined), [shown.uri]),
    imageRatio: shown.isBlocked ? Ratio.RATIO_1_1 : loaded.ratio,
    imageIsBlocked: shown.isBlocked,
    onImageLoad: useFunction((size: Size): void => {
      // A size of 1920 by 1080 gives a ratio of about 1.78. If the size is unknown and measuring
      // is off, the ratio is 0, but the picture still counts as loaded and can fade in.
      if (size.width > 0 && size.height > 0) showIfCurrent({uri: shown.uri, ratio: size.width / size.height});
      else if (acquireImageRatio) void getImageAspectRatio(shown.uri).then(showIfCurrent);
      else showIfCurrent({uri: shown.uri, ratio: 0});
    }),
    onImageError: useFunction(() => setLoaded({uri: '', ratio: 0})),
  };
}

/** How the picture of a banner's item and its preview take turns. */
export const usePromotionalBannerMediaPreview = (options: Options) => {
  const {isPictureThere, ...picture} = usePicture(options);
  // Both hooks sit in an array so that both run on every render; joining them with && would skip
  // the second while the app is inactive and break React's order of hooks.
  const isAttended = [useAppState() === 'active', !useUserInactive()].every(Boolean);
  const media = isAttended && !options.isBlocked ? options.media : undefined;
  const enabled = media !== undefined && options.previewPlaybackSupported && options.previewPlaybackEnabled;
  // Compared by id, so a new object for the same media doesn't restart the preview.
  const wanted = useComparedMemo(() => ({media, enabled}), [media?.id, enabled]);

  const [playing, setPlaying] = useState<typeof wanted | undefined>(undefined);
  // What plays fades out before it stops.
  const preview = useLagging(wanted, shown => (shown === playing && media ? opacityAnimationDuration : 0));
  // Turns false as soon as something else is wanted, while the lagging preview keeps playing until
  // its fade is over.
  const isPreviewPlaying = playing === wanted;
  // The picture stays until the preview has fully faded in over it, and returns without delay when
  // the preview ends.
  const isPictureCovered = useLagging(isPreviewPlaying, wasCovered =>
    wasCovered ? 0 : opacityAnimationDuration,
  );

  // A start is recorded for the lagging preview, the one the player really has, so the late start
  // of an old preview doesn't count as the wanted one playing.
  return {
    ...picture,
    previewMedia: preview.media,
    previewPlaybackEnabled: preview.enabled,
    isPreviewPlaying,
    isImageVisible: isPictureThere && !isPictureCovered,
    onPreviewPlaybackStart: useFunction(() => setPlaying(preview)),
    onPreviewPlaybackEnd: useFunction(() => setPlaying(undefined)),
  };
};
