/*
 * Fills the player's error banner with the translated title and message for a channel that is
 * unavailable by policy.
 */
import {useTranslation} from 'react-i18next';
import {PlayerErrorBanner} from '@/components/player/errors/PlayerErrorBanner';

export function UnavailableChannelMessage() {
  const {t} = useTranslation();
  const title = t('playbackError.unavailableChannelByPolicy.title');
  return (
    <PlayerErrorBanner error={{title, message: t('playbackError.unavailableChannelByPolicy.message')}} />
  );
}
