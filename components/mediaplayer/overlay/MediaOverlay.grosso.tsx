/*
 * Chooses the big screen details: the plain template for anything but an episode, otherwise the
 * series details in one of three forms.
 */
import {MediaDetailsTemplate} from '@/components/mediaplayer/details/MediaDetailsTemplate';
import {SeriesDetails, SeriesDetailsType} from '@/components/mediaplayer/series/SeriesDetails';
import type {OverlayDetailsProps} from './MediaOverlayProps';

interface Props extends OverlayDetailsProps {
  overlayVisible: boolean;
  /** Counts up with each purchase. */
  purchases: number;
}

/** The details area of big screens. */
export function MediaOverlayDetailsGrosso({binge, isEpisodeListOpen, ...panel}: Props) {
  if (!binge.isEpisode) return <MediaDetailsTemplate {...panel} />;
  const {Binge, EpisodeList, Overlay} = SeriesDetailsType;
  // Binge comes first: with the episode list open as well, the binge form is still the one shown.
  const type = binge.bingeActive ? Binge : isEpisodeListOpen ? EpisodeList : Overlay;
  return <SeriesDetails {...panel} type={type} episodes={binge.episodes} bingeEpisode={binge.nextEpisode} />;
}
