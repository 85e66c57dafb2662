import {useEffect} from 'react';
import {useMiddleware} from '@/components/kit/contexts';
import {useAnyMouseEventListener, useAppState, useNativeActionHandler} from '@/foundation/hooks';
import {NativeActionEvent} from '@/foundation/nativeActions';

/** Runs the inactivity monitor while the application is in front, and tells it of every key and mouse move. */
export const AppInactivityMonitor = (): null => {
  const {inactivityMonitor} = useMiddleware();
  const appState = useAppState();
  useEffect(() => {
    if (appState === 'background') inactivityMonitor.stop();
    if (appState !== 'active') return;
    inactivityMonitor.start();
    inactivityMonitor.reportActivity();
  }, [appState, inactivityMonitor]);

  const reportActivity = () => inactivityMonitor.reportActivity();
  useNativeActionHandler({actionType: NativeActionEvent, handler: reportActivity});
  useAnyMouseEventListener(reportActivity);
  return null;
};
