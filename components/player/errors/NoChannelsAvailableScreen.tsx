/*
 * Shows an error in the player's place when there is no channel to play. A known lineup leads to
 * the message about missing channels, an unknown one to a connection problem, since then nothing
 * can be said about the channels themselves.
 */
import {useTranslation} from 'react-i18next';
import {STBMenuState} from '@/components/kit/contexts';
import type {PlayerManagerComponentProps} from '@/components/player/manager/PlayerManagerComponent';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {mw} from '@/mw/mw';
import {PlayerErrorView} from './PlayerErrorView';

type Props = Pick<PlayerManagerComponentProps, 'closeFloaterOnAppear' | 'stopPlaybackOnAppear'>;

/** In place of live television without a lineup. Its owner draws it anew when the lineup has come after all. */
export function NoChannelsAvailableScreen(props: Props) {
  const {t} = useTranslation();
  // Neither variant has a subtitle, so the banner leaves out its line with the error code; the
  // type is carried along but not displayed.
  const error = mw.catalog.isLineupKnown()
    ? {
        title: t('playbackError.noChannelsAvailable.title'),
        message: t('playbackError.noChannelsAvailable.message'),
        type: ErrorType.PlaybackNoChannelsAvailable,
      }
    : {
        title: t('epg.errors.connectionProblem.title'),
        message: t('epg.errors.connectionProblem.message'),
        type: ErrorType.NetworkRequestFailed,
      };
  return (
    <ZelvoScreen {...props} menuState={STBMenuState.Transparent} testID="NoChannelsAvailableScreen">
      <PlayerErrorView error={error} />
    </ZelvoScreen>
  );
}
NoChannelsAvailableScreen.displayName = 'NoChannelsAvailableScreen';
