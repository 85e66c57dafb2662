import {Fragment, type ComponentType, type ReactNode} from 'react';
import {AppReloadErrorBoundary} from '@/components/errors/AppReloadErrorBoundary';
import {ZelvoSuspense} from '@/components/kit/conditional';
import {FocusLayerManager} from '@/components/kit/focus';
import {PortalHost, PortalManager} from '@/components/kit/portals';

interface Props {
  /** They serve the dialogs as well as the screens. */
  Providers?: ComponentType<{children?: ReactNode}>;
  onError?: () => void;
  children?: ReactNode;
}

/** What every tree stands in: its focus layers, its dialogs and its last resort. */
export const TreeFrame = ({Providers = Fragment, onError, children}: Props) => (
  <PortalManager>
    <FocusLayerManager>
      <Providers>
        <AppReloadErrorBoundary onError={onError}>
          <ZelvoSuspense fullScreen>{children}</ZelvoSuspense>
        </AppReloadErrorBoundary>
        <PortalHost />
      </Providers>
    </FocusLayerManager>
  </PortalManager>
);
