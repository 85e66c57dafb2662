/*
 * Turns the states of the inactivity monitor into the visibility of the countdown popup, and
 * reports each change as a UI event. The monitor decides when the viewer counts as away; the popup
 * merely displays the time left.
 */
import {useState} from 'react';
import {useMiddleware} from '@/components/kit/contexts';
import {doNothing} from '@/foundation/core/functions';
import {UIEvent} from '@/foundation/domain';
import {useEventListener, useIsScreenFocused} from '@/foundation/hooks';
import {UserInactivityState} from '@/mw/inactivity/InactivityMonitor';
import {reportingManagers} from '@/mw/reporting/reportingManagers';
import {InactivityCountdownPopup} from './InactivityCountdownPopup';

const {Active, Inactive, SuspectedInactive} = UserInactivityState;

/** Asks a viewer who seems to be away for a sign of life. */
export const InactivityPopup = () => {
  const {inactivityMonitor: monitor} = useMiddleware();
  const {isScreenFocused} = useIsScreenFocused();
  const [visible, setVisible] = useState(false);
  // Set while rendering, so React starts over before the popup is drawn on a screen without focus.
  // Returning to the screen does not reopen it; that takes another suspicion.
  if (visible && !isScreenFocused) setVisible(false);

  // Returns the listener rather than running it; the event and the visibility are fixed when it is
  // made.
  const react = (event: UIEvent, isShown: boolean) => () => {
    reportingManagers()?.handleUIEvent(event);
    setVisible(isShown);
  };
  useEventListener(SuspectedInactive, react(UIEvent.InactivityPopupAppeared, true), monitor, isScreenFocused);
  useEventListener(Active, react(UIEvent.InactivityPopupDismissed, false), monitor, isScreenFocused);
  useEventListener(Inactive, react(UIEvent.InactivityPopupDisappeared, false), monitor, isScreenFocused);

  // The end of the countdown changes nothing here: the popup closes on the monitor's own
  // `Inactive`.
  return (
    <InactivityCountdownPopup
      visible={visible}
      timeout={monitor.reactionTimeoutInSeconds}
      onTimeout={doNothing}
    />
  );
};
