import {useEffect, useRef, useState, type ComponentType, type EffectCallback} from 'react';
import {useMiddleware} from '@/components/kit/contexts';
import {useChangeEffect, useEffectOnce, useEventListener} from '@/foundation/hooks';
import {UserInactivityState} from '@/mw/inactivity/InactivityMonitor';

/** A component that also tells once that it has been mounted; what the callback returns runs at the end. */
export const withOnMountCallback = <Props extends object>(Component: ComponentType<Props>) => {
  const WithOnMountCallback = ({onMount, ...props}: Props & {onMount?: EffectCallback | undefined}) => {
    useEffectOnce(() => onMount?.());
    return <Component {...(props as unknown as Props)} />;
  };
  WithOnMountCallback.displayName = Component.displayName ?? Component.name;
  return WithOnMountCallback;
};

/** Whether the user has been away for so long that the application may rest. */
export const useUserInactive = (): boolean => {
  const {inactivityMonitor} = useMiddleware();
  const readState = () => inactivityMonitor.userInactivityState === UserInactivityState.Inactive;
  const [isInactive, setInactive] = useState(readState);
  useChangeEffect(() => setInactive(readState()), [inactivityMonitor]);
  useEventListener(UserInactivityState.Inactive, () => setInactive(true), inactivityMonitor);
  useEventListener(UserInactivityState.Active, () => setInactive(false), inactivityMonitor);
  return isInactive;
};

/** Runs the effect the first time that the condition holds, and never again. */
export const useEffectOnceWhen = (effect: EffectCallback, condition: boolean): void => {
  const isDone = useRef(false);
  useEffect(() => {
    if (!condition || isDone.current) return undefined;
    isDone.current = true;
    return effect();
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- only the condition decides
  }, [condition]);
};
