import type {ComponentType, ReactNode} from 'react';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {SuspenseFallback} from '@/components/kit/conditional/ZelvoSuspense';

/** A row that is loaded when the first one is drawn; it keeps its type parameter. */
export const lazily = <Row extends (props: never) => ReactNode>(load: () => Promise<Row>): Row =>
  loadOnDemand(
    async () => (await load()) as unknown as ComponentType<object>,
    <SuspenseFallback />,
  ) as unknown as Row;
