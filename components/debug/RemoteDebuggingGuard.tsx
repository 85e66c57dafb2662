/*
 * Puts a fallback in the place of its children while remote debugging is on, and keeps the number
 * of elements so replaced among the diagnostic entries. Each replaced element adds itself to a
 * module-wide count after mounting and takes itself off at unmounting.
 */
import type {ComponentType, ReactNode} from 'react';
import {developerInfo} from '@/foundation/buildInfo';
import {Log} from '@/foundation/core/log';
import {isRemoteDebuggingOn} from '@/foundation/domain';
import {useEffectOnce} from '@/foundation/hooks';

const TAG = 'RemoteDebuggingGuard';

export const defaultRemoteDebuggingFallbackStyle = {backgroundColor: 'red'} as const;

type GuardProps = {
  renderRemoteDebuggingFallback?: (() => ReactNode) | undefined;
  remoteDebuggingDebugName?: string | undefined;
};
type Props = GuardProps & {children?: ReactNode};

let hiddenElements = 0;
function countHidden(change: number): void {
  hiddenElements += change;
  developerInfo.addEntry(TAG, `${hiddenElements} elements hidden.`);
}

function HiddenElement({renderRemoteDebuggingFallback, remoteDebuggingDebugName}: Props) {
  useEffectOnce(() => {
    // Guards the count: an element unmounted before its timer fires was never added, and
    // subtracting it would turn 0 into -1.
    let isCounted = false;
    const timer = setTimeout(() => {
      Log.trace(TAG, `Element "${remoteDebuggingDebugName}" is not rendered because remote debugging is on`);
      isCounted = true;
      developerInfo.enable();
      countHidden(1);
    });
    return () => {
      clearTimeout(timer);
      if (isCounted) countHidden(-1);
    };
  });
  // Without a fallback function nothing is drawn.
  return renderRemoteDebuggingFallback?.();
}

/** Hides what cannot be drawn while the script runs in a remote debugger. */
export const RemoteDebuggingGuard = (props: Props) =>
  isRemoteDebuggingOn ? <HiddenElement {...props} /> : props.children;

/**
 * Takes the two guard props off, so the wrapped component receives only its own.
 */
export const withRemoteDebuggingGuard = <Own extends object>(Component: ComponentType<Own>) =>
  function WithRemoteDebuggingGuard({
    renderRemoteDebuggingFallback,
    remoteDebuggingDebugName,
    ...own
  }: Own & GuardProps) {
    return (
      <RemoteDebuggingGuard {...{renderRemoteDebuggingFallback, remoteDebuggingDebugName}}>
        <Component {...(own as Own)} />
      </RemoteDebuggingGuard>
    );
  };
