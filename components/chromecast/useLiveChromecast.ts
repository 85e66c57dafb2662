/*
 * Ties live television to the cast connection: each change of the connection's state may tune
 * again or hand the playing position to the cast context.
 */
import {useContext} from 'react';
import {ChromecastConnectionState} from '@/foundation/domain';
import {useChangeEffect, useFunction} from '@/foundation/hooks';
import {ChromecastContext} from '@/components/kit/contexts';
import {mw} from '@/mw/mw';

const {Connected, Connecting, Disconnected} = ChromecastConnectionState;

/** Has live television tuned again, here or on the receiver, whenever casting starts or ends. */
export const useLiveChromecast = (tune: () => void, enabled: boolean) => {
  const {castAfterConnecting, connectionState, getRecentMedia} = useContext(ChromecastContext);
  const {current, previous} = connectionState;
  useChangeEffect(() => {
    if (!enabled) return;
    // Connected counts only straight after Connecting; reached from another state it does not
    // tune.
    if (current === Disconnected || (current === Connected && previous === Connecting)) tune();
    if (current !== Connecting || !mw.players.main.isPlayerInitialized()) return;
    const {beginPosition = 0, position} = mw.players.main.getParameters();
    // With beginPosition 100 and position 130, 30 is passed on.
    if (position !== undefined) castAfterConnecting(position - beginPosition);
  }, [current]);
  return {onCastPress: useFunction(tune), getRecentChromecastMedia: getRecentMedia};
};
