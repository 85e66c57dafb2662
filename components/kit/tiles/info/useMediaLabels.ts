import {useMemo} from 'react';
import {getMediaName} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {useMediaInfoSection, type InfoSection} from './useMediaInfoSection';

interface Labels {
  title?: string | undefined;
  /** Name an episode by its own title, not by its series. */
  showEpisodeTitle?: boolean | undefined;
}

export const useMediaLabels = (
  media: MediaObject,
  {title, showEpisodeTitle = false}: Labels = {},
): {mediaTitle: string} =>
  useMemo(
    () => ({mediaTitle: title || getMediaName(media, {showEpisodeTitle})}),
    [media, title, showEpisodeTitle],
  );

/** What a screen passes to a tile that is to show the texts of another item. */
export function useMediaTileConfig(
  media: MediaObject,
  hideProgress = false,
): {title: string; infoSection: InfoSection; hideProgress: boolean} {
  const {showEpisodeTitleInsteadOfSeriesTitle: showEpisodeTitle} = mw.configuration;
  const {mediaTitle: title} = useMediaLabels(media, {showEpisodeTitle});
  const infoSection = useMediaInfoSection({media});
  return useMemo(() => ({title, infoSection, hideProgress}), [title, infoSection, hideProgress]);
}
