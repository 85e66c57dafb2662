/*
 * Renders content through a portal while keeping the contexts of the place where it was written.
 * Each listed context is read outside the portal and provided again inside it. A context that is
 * not listed takes its value from wherever the portal's content is mounted.
 */
import {NavigationContext, NavigationRouteContext} from '@react-navigation/native';
import {use, type Context, type ReactNode} from 'react';
import {STBMenuContext, STBMenuStateContext} from '@/components/kit/contexts';
import {FocusabilityContext, FocusLayerContext, ForceFocusContext} from '@/components/kit/focus';
import {BlackPortal} from '@/components/kit/portals';
import {FocusParentContext} from '@/foundation/focus/FocusParentContext';
import {focusSwitchContexts} from '@/foundation/focus/FocusSwitch';
import {FocusParentUtilityContext} from '@/foundation/hooks/focusParentUtility';
import {OffScreenContext} from '@/foundation/hooks/OffScreenView';

function createCarrier<Value>(Carried: Context<Value>) {
  // A plain function and not a component: called while ScreenPortal renders, it reads the context
  // there. Used as an element, it would read inside the portal instead.
  return function Carrier(children: ReactNode) {
    return <Carried value={use(Carried)}>{children}</Carried>;
  };
}

/**
 * The first entry ends up innermost. The order does not affect the values, as each context is
 * provided separately.
 */
const carriers = [
  createCarrier(NavigationContext),
  createCarrier(NavigationRouteContext),
  createCarrier(OffScreenContext),
  createCarrier(STBMenuContext),
  createCarrier(STBMenuStateContext),
  createCarrier(FocusParentContext),
  createCarrier(FocusParentUtilityContext),
  createCarrier(FocusLayerContext),
  createCarrier(ForceFocusContext),
  createCarrier(FocusabilityContext),
  createCarrier(focusSwitchContexts[0]),
  createCarrier(focusSwitchContexts[1]),
];

/** A portal whose content still belongs to its screen: to its route, its menu and its focus. */
export const ScreenPortal = ({name, children}: {name: string; children?: ReactNode}) => (
  <BlackPortal name={name}>
    {carriers.reduce<ReactNode>((inner, carry) => carry(inner), children)}
  </BlackPortal>
);
