import {createContext, useContext, useMemo, useRef, useState, type Context, type ReactNode} from 'react';
import {doNothing} from '@/foundation/core/functions';
import {useChangeEffect, useFunction, useLazyValue} from '@/foundation/hooks';

export type FocusSwitchValue = {focused: boolean};

export type FocusSwitchInterface = {
  on: () => void;
  /** Takes effect with the next turn of the event loop, so that focus moving inside never looks like leaving. */
  off: () => void;
  syncOff: () => void;
  reset: () => void;
};

const FocusSwitchValueContext = createContext<FocusSwitchValue>({focused: false});
const FocusSwitchInterfaceContext = createContext<FocusSwitchInterface>({
  on: doNothing,
  off: doNothing,
  syncOff: doNothing,
  reset: doNothing,
});

/** For content that is drawn in another tree and must carry the contexts across. */
export const focusSwitchContexts: readonly [Context<FocusSwitchValue>, Context<FocusSwitchInterface>] = [
  FocusSwitchValueContext,
  FocusSwitchInterfaceContext,
];

export const useFocusSwitchValue = (): FocusSwitchValue => useContext(FocusSwitchValueContext);
export const useFocusSwitchInterface = (): FocusSwitchInterface => useContext(FocusSwitchInterfaceContext);

export type FocusSwitchEvents = {
  onFocusEnter?: (() => void) | undefined;
  onFocusEscape?: (() => void) | undefined;
  /** The focus moved from one element inside to another. */
  onInternalFocusUpdate?: (() => void) | undefined;
};

type Props = FocusSwitchEvents & {children?: ReactNode};

/** Knows whether the focus is inside, at whatever depth: it counts the focused elements. */
export const FocusSwitch = ({onFocusEnter, onFocusEscape, onInternalFocusUpdate, children}: Props) => {
  const around = useFocusSwitchInterface();
  const [focused, setFocused] = useState(false);
  const count = useRef(0);
  const evaluate = () => setFocused(count.current > 0);

  const on = useFunction(() => {
    count.current += 1;
    around.on();
    if (count.current > 1) onInternalFocusUpdate?.();
    evaluate();
  });
  const syncOff = useFunction(() => {
    count.current -= 1;
    around.syncOff();
    evaluate();
  });
  const reset = useFunction(() => {
    count.current = 0;
    around.reset();
    evaluate();
  });
  const operations = useLazyValue(() => ({on, off: () => void setTimeout(syncOff, 0), syncOff, reset}));

  useChangeEffect(() => (focused ? onFocusEnter : onFocusEscape)?.(), [focused]);

  return (
    <FocusSwitchInterfaceContext value={operations}>
      <FocusSwitchValueContext value={useMemo(() => ({focused}), [focused])}>
        {children}
      </FocusSwitchValueContext>
    </FocusSwitchInterfaceContext>
  );
};
FocusSwitch.displayName = 'FocusSwitch';
