import {useTranslation} from 'react-i18next';
import {STBMenuState} from '@/components/kit/contexts';
import type {PlayerManagerComponentProps} from '@/components/player/manager/PlayerManagerComponent';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {PlayerErrorView} from './PlayerErrorView';

type Props = Pick<PlayerManagerComponentProps, 'closeFloaterOnAppear' | 'stopPlaybackOnAppear'>;

export function NoChannelsAvailableScreen(props: Props) {
  const {t} = useTranslation();
  const error = {
    title: t('playbackError.noChannelsAvailable.title'),
    message: t('playbackError.noChannelsAvailable.message'),
    type: ErrorType.PlaybackNoChannelsAvailable,
  };
  return (
    <ZelvoScreen {...props} menuState={STBMenuState.Transparent} testID="NoChannelsAvailableScreen">
      <PlayerErrorView error={error} />
    </ZelvoScreen>
  );
}
NoChannelsAvailableScreen.displayName = 'NoChannelsAvailableScreen';
