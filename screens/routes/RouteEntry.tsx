import type {ComponentType} from 'react';
import type {ScreenProps} from '@/components/navigation/routeParams';
import {loadOnDemand, type OnDemand} from '@/components/kit/conditional/loadOnDemand';
import {ScreenOnItsWay} from './ScreenOnItsWay';

/** Asked each time a navigator builds its screens. */
export type RouteEntry = () => OnDemand<ScreenProps>;

/** The default export of a module. */
export function screen(load: () => Promise<{default: ComponentType<ScreenProps>}>): RouteEntry {
  const Screen = loadOnDemand(
    async () => (await load()).default,
    (_props, retry) => <ScreenOnItsWay onRetry={retry} />,
  );
  return () => Screen;
}

export const either =
  (isFirst: () => boolean, first: RouteEntry, second: RouteEntry): RouteEntry =>
  () =>
    isFirst() ? first() : second();
