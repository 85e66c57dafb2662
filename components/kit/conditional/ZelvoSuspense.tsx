import {Suspense, use, useEffect, useState, type ReactNode} from 'react';
import {ActivityIndicator, StyleSheet} from 'react-native';
import {createStyles} from '@/components/kit/styling/createStyles';
import {StylesUpdater} from '@/components/kit/styling/StylesUpdater';
import {createVoidPromise} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useTimer} from '@/foundation/hooks';

const TAG = 'ZelvoSuspense';

const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    color: defaultColors.spinner.default,
    fullScreen: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
  }),
);

interface FallbackProps {
  fullScreen?: boolean;
  silent?: boolean;
  debug?: boolean;
  debugName?: string | undefined;
}

/** What stands in the place of content that is still being loaded. */
export function SuspenseFallback({fullScreen, silent, debug, debugName}: FallbackProps) {
  useEffectOnce(() => {
    if (!debug) return undefined;
    const label = `[debugName=${debugName}]`;
    const start = Date.now();
    Log.debug(TAG, label, 'Suspending render started');
    return () => Log.debug(TAG, label, `Suspending render ended after ${Date.now() - start}ms`);
  });
  if (silent) return null;
  const {color, fullScreen: fill} = stylesUpdater.getStyles();
  return fullScreen ? (
    <ActivityIndicator color={color} size="large" style={fill} />
  ) : (
    <ActivityIndicator color={color} size="small" />
  );
}

/** Suspends until the promise is settled, then draws nothing. */
function DebugSuspend({until}: {until: Promise<void>}) {
  use(until);
  return null;
}
DebugSuspend.displayName = 'DebugSuspend';

/** Holds its boundary on the fallback. The timer runs outside: what suspends at first has no effects yet. */
function useHold(delay: number | undefined) {
  const [hold] = useState(() => (delay ? createVoidPromise() : undefined));
  const {setTimer} = useTimer();
  useEffect(() => {
    if (hold && delay) setTimer(hold.resolve, delay);
  }, [hold, delay, setTimer]);
  return hold?.promise;
}

export interface ZelvoSuspenseProps extends FallbackProps {
  children?: ReactNode;
  /** Milliseconds after the mount for which the fallback is shown in any case. */
  debugDelay?: number;
}

/** Shows its fallback while anything inside suspends. */
export function ZelvoSuspense({children, debugDelay, ...fallback}: ZelvoSuspenseProps) {
  const hold = useHold(debugDelay);
  return (
    <Suspense fallback={<SuspenseFallback {...fallback} />}>
      {children}
      {hold && <DebugSuspend until={hold} />}
    </Suspense>
  );
}
ZelvoSuspense.displayName = 'ZelvoSuspense';

type Wrapper = (children: ReactNode) => ReactNode;

export const SuspenseWrapper: Wrapper = children => <ZelvoSuspense>{children}</ZelvoSuspense>;
export const SilentSuspenseWrapper: Wrapper = children => <ZelvoSuspense silent>{children}</ZelvoSuspense>;
export const FullScreenSuspenseWrapper: Wrapper = children => (
  <ZelvoSuspense fullScreen>{children}</ZelvoSuspense>
);
