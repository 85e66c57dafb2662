/*
 * Keeps at most one emergency alert on screen and works through those that follow it. A received
 * alert goes through show, which sets the state, restarts the two timers and starts the sound.
 * Closing, by the user or by the timer, confirms the alert and then either shows the one that
 * confirmViewed hands back or empties the state. The handlers ask getAlert for the visible alert,
 * so a timer set in an earlier render does not depend on the value that render saw.
 */
import {useState} from 'react';
import {loadDialog} from '@/components/kit/conditional/loadDialog';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {useFunction, useSynchronizedState, useTimer} from '@/foundation/hooks';
import type {EASAlert} from '@/mw/eas/EASAlert';
import {mw} from '@/mw/mw';
import type * as AlertAudio from './EASPlayerManager';

const TAG = 'EASAlertModal';

// Alerts are rare: their view and their sound are no part of the start.
const EASAlertModal = loadDialog(async () => (await import('./EASAlertModal')).EASAlertModal);

/** Steps keep their order: they all wait for the same module. */
let audioModule: Promise<typeof AlertAudio> | undefined;
function playAudio(alert: EASAlert | undefined): void {
  audioModule ??= import('./EASPlayerManager');
  audioModule
    .then(({EASPlayerManager}) => (alert ? EASPlayerManager.start(alert) : EASPlayerManager.stop()))
    .catch((error: unknown) => {
      // A rejected import would otherwise stay in the variable, and every later alert would be
      // silent. Once it is cleared, the next call imports again.
      audioModule = undefined;
      Log.error(TAG, 'Failed to play the audio of an alert', error);
    });
}

/** Shows emergency alerts, one at a time. `onClose` runs when the last one has been closed. */
export const useEASAlertModal = (onClose?: () => void) => {
  const [{state: easAlert, getStateSync: getAlert}, setAlert] = useSynchronizedState<EASAlert | undefined>(
    undefined,
  );
  const [preventClosing, setPreventClosing] = useState(false);
  const allowClosing = useTimer();
  const autoClose = useTimer();

  // Both times are in seconds, and zero or less leaves that timer unset: a lock of 5 keeps the
  // popup from being closed for five seconds.
  function restartTimers(): void {
    const {alertPreventClosingTimeout: lockTime, alertAutoCloseTimeout: showTime} = mw.configuration;
    if (lockTime > 0) {
      Log.info(TAG, `Closing the EAS alert popup is disabled for the next ${lockTime} seconds`);
      setPreventClosing(true);
      allowClosing.setTimer(() => {
        Log.info(TAG, 'Closing alert is now allowed');
        setPreventClosing(false);
      }, lockTime * DateUtils.msInSec);
    }
    if (showTime > 0) {
      Log.info(TAG, `EAS alert popup will be closed automatically in ${showTime} seconds`);
      autoClose.setTimer(close, showTime * DateUtils.msInSec);
    }
  }

  function show(alert: EASAlert): void {
    setAlert(alert);
    restartTimers();
    playAudio(alert);
  }

  function close(): void {
    const shown = getAlert();
    // A close that comes after the last alert has gone ends here, so nothing is confirmed twice
    // and onClose does not run again.
    if (!shown) return;
    allowClosing.clearTimer();
    autoClose.clearTimer();
    playAudio(undefined);
    Log.info(TAG, `Confirming that EAS alert ${shown.id} was viewed`);
    const next = mw.eas.confirmViewed(shown);
    if (next) {
      Log.info(TAG, `Got queued EAS alert ${next.id} - showing it`);
      show(next);
      return;
    }
    Log.info(TAG, 'There are no more queued EAS alerts - closing the modal');
    setAlert(undefined);
    onClose?.();
  }

  const onEASAlertReceived = useFunction((alert: EASAlert | undefined): void => {
    if (!alert) return;
    const shown = getAlert();
    if (shown) {
      // The ignored alert is not kept here. What follows the visible one is whatever confirmViewed
      // returns.
      Log.info(TAG, `Previous EAS alert ${shown.id} is still visible - ignoring the new one ${alert.id}`);
      return;
    }
    Log.info(TAG, `Showing new EAS alert ${alert.id}`);
    show(alert);
  });

  const onEASAlertUpdated = useFunction((alert: EASAlert | undefined): void => {
    // Only an update of the visible alert counts. It restarts the times but leaves the state and
    // the sound as they are.
    if (!alert || alert.id !== getAlert()?.id) return;
    Log.info(TAG, `EAS alert ${alert.id} has been updated - reseting closing timer`);
    restartTimers();
  });

  return {
    onEASAlertReceived,
    onEASAlertUpdated,
    easAlertVisible: easAlert !== undefined,
    renderEASAlertModal: () =>
      easAlert && <EASAlertModal visible {...{easAlert, preventClosing}} onClose={close} />,
  };
};
