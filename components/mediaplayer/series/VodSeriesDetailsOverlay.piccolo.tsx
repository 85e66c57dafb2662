import {useTranslation} from 'react-i18next';
import type {ZelvoButtonProps} from '@/components/kit/buttons';
import {useFreshEpisode} from '@/components/mediaplayer/details/useFreshEpisode';
import {usePurchaseActions} from '@/components/mediaplayer/details/usePurchaseActions';
import {ZelvoButtonsMenu} from '@/components/mediaplayer/details/ZelvoButtonsMenu';
import type {DetailButtonsHandlers} from '@/components/mediaplayer/overlay/MediaOverlayProps';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {EpisodeCard} from './EpisodeCard';

interface Props {
  media: MediaObject;
  currentlyPlayedMedia: boolean;
  handlers: DetailButtonsHandlers;
  onClose: () => void;
}

/** An episode that was picked from the list. Each of its buttons also closes it. */
export function VodSeriesDetailsOverlayPiccolo({media, currentlyPlayedMedia, handlers, onClose}: Props) {
  const {t} = useTranslation();
  const episode = useFreshEpisode(media, {enabled: mw.configuration.isLazyEntitlementCheckEnabled});
  const purchaseActions = usePurchaseActions(episode, handlers);
  const mayWatch = !currentlyPlayedMedia && episode?.isPlayAllowed();

  const actions: ZelvoButtonProps[] = [
    ...(episode && mayWatch ? [{text: t('vod.watch'), onPress: () => handlers.onWatch(episode)}] : []),
    ...purchaseActions,
    {text: t('common.cancel')},
  ];
  const closingActions = actions.map((action, index) => ({
    ...action,
    isSelected: index === 0,
    onPress: () => {
      action.onPress?.();
      onClose();
    },
  }));

  return (
    <EpisodeCard media={media} onClose={onClose}>
      <ZelvoButtonsMenu actions={closingActions} loading={!episode} />
    </EpisodeCard>
  );
}
