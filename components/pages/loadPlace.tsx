import type {ComponentType, ReactNode} from 'react';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {PageFailure} from './PageFailure';

/** Like `loadOnDemand`, for what fills a screen: when its code does not come, "Try again" stands there. */
export const loadPlace = <Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  fallback: ReactNode = null,
) => loadOnDemand(load, (_props, retry) => (retry ? <PageFailure isOffline onRetry={retry} /> : fallback));
