/*
 * Passes the view's own props on to PlayerView and lays the extras over its video. Siblings later
 * in the order are drawn on top: the error covers the fingerprint, and the children of the screen
 * come above both.
 */
import type {PlayerErrorMessage} from '@/components/player/errors/playerErrorMessages';
import {PlayerErrorView} from '@/components/player/errors/PlayerErrorView';
import {FingerprintOverlay} from './FingerprintOverlay';
import {PlayerView, type PlayerViewProps} from './PlayerView';

interface Props extends PlayerViewProps {
  error?: PlayerErrorMessage | undefined;
  fingerprintVisible?: boolean | undefined;
}

/** The view of the screens that play, with their errors. */
export function DefaultPlayerView({error, fingerprintVisible, children, ...viewProps}: Props) {
  return (
    <PlayerView {...viewProps}>
      {fingerprintVisible && <FingerprintOverlay />}
      {error && <PlayerErrorView error={error} />}
      {children}
    </PlayerView>
  );
}
DefaultPlayerView.displayName = 'DefaultPlayerView';
