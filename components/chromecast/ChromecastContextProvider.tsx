import {lazy, type ReactNode} from 'react';
import {ZelvoSuspense} from '@/components/kit/conditional';
import {isChromecastSupported} from '@/mw/chromecast/isChromecastSupported';

const Provider = lazy(async () => ({
  default: (await import('./ChromecastContextProviderComponent')).ChromecastContextProviderComponent,
}));

/** Where nothing can be cast, the readers of the context keep its idle default. */
export const ChromecastContextProvider = ({children}: {children?: ReactNode}) =>
  isChromecastSupported() ? (
    <ZelvoSuspense>
      <Provider>{children}</Provider>
    </ZelvoSuspense>
  ) : (
    children
  );
