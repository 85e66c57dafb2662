import type {DetailButtonsHandlers} from '@/components/mediaplayer/overlay/MediaOverlayProps';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {BingeButtons} from './BingeButtons';
import {EpisodeCard} from './EpisodeCard';

interface Props {
  /** The next episode. */
  title: TitleObject;
  handlers: DetailButtonsHandlers;
  onClose: () => void;
}

export const VodBingeOverlayPiccolo = ({
  title,
  handlers: {onWatch, onBingeBack, onBuyPress, onRentPress},
  onClose,
}: Props) => (
  <EpisodeCard media={title} onClose={onClose}>
    <BingeButtons {...{title, onBingeBack, onBuyPress, onRentPress}} onBingeWatch={() => onWatch(title)} />
  </EpisodeCard>
);
