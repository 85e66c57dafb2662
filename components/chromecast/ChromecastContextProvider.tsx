import type {ReactNode} from 'react';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {SuspenseFallback} from '@/components/kit/conditional/ZelvoSuspense';
import {isChromecastSupported} from '@/mw/chromecast/isChromecastSupported';

const Provider = loadOnDemand<{children?: ReactNode}>(
  async () => (await import('./ChromecastContextProviderComponent')).ChromecastContextProviderComponent,
  <SuspenseFallback />,
);

/** Where nothing can be cast, the readers of the context keep its idle default. */
export const ChromecastContextProvider = ({children}: {children?: ReactNode}) =>
  isChromecastSupported() ? <Provider>{children}</Provider> : children;
