/*
 * Chooses between the binge overlay, the episode list and nothing at all.
 */
import {VodBingeOverlayPiccolo} from '@/components/mediaplayer/series/VodBingeOverlay.piccolo';
import {VodSeriesOverlayPiccolo} from '@/components/mediaplayer/series/VodSeriesOverlay.piccolo';
import {isTitle} from '@/foundation/domain/guards';
import {isSeriesEpisode} from '@/foundation/media/subtypes';
import type {OverlayDetailsProps} from './MediaOverlayProps';

interface Props extends OverlayDetailsProps {
  onBackPressed: () => void;
  onSeriesOverlayClose: () => void;
}

/** What phones and tablets show over an episode in place of the controls. */
export function MediaOverlayPiccolo({
  media,
  binge,
  handlers,
  contentLocation,
  isEpisodeListOpen,
  onBackPressed,
  onSeriesOverlayClose,
}: Props) {
  // Closing this overlay acts as the back button, whereas closing the episode list below calls
  // only its own handler.
  if (binge.bingeActive && binge.nextEpisode) {
    return <VodBingeOverlayPiccolo title={binge.nextEpisode} handlers={handlers} onClose={onBackPressed} />;
  }
  // Also reached when binge is active without a next episode, so an open list can still appear
  // then.
  if (!isEpisodeListOpen || !isTitle(media) || !isSeriesEpisode(media)) return null;
  return (
    <VodSeriesOverlayPiccolo title={media} {...{handlers, contentLocation}} onClose={onSeriesOverlayClose} />
  );
}
