/*
 * Wraps its children in the providers of the ready state, folding a list of components into one
 * nest. The last of them listens to the navigation container and passes its root state on, so the
 * whole must stand inside that container.
 */
import {NavigationContainerRefContext, type NavigationState} from '@react-navigation/native';
import {useContext, useEffect, useState, type ComponentType, type ReactNode} from 'react';
import {ChromecastContextProvider} from '@/components/chromecast/ChromecastContextProvider';
import {ScrollReporterContextProvider} from '@/components/kit/contexts';
import {ParentalControlProvider} from '@/components/kit/parentalControl/ParentalControlProvider';
import {MoreActionsProvider} from '@/components/mediadetails/popups/MoreActionsProvider';
import {FullScreenControlProvider} from '@/components/player/fullScreen/FullScreenControl';
import {TilePreviewProvider} from '@/components/player/preview/TilePreviewProvider';
import {RootNavigationStateProvider} from '@/foundation/ui/RootNavigationStateProvider';
import {TabBarLayoutProvider} from '@/screens/navigation/TabBarLayoutProvider';
import {DownloadContextProvider} from '../DownloadContextProvider';

type Props = {children?: ReactNode};

/** Held here, so that a navigation draws nothing else of the tree anew. */
function RootNavigationState({children}: Props) {
  // Null outside a container; the effect then subscribes to nothing.
  const container = useContext(NavigationContainerRefContext);
  // Undefined until the first state event, as the state present at mount is not read.
  const [state, setState] = useState<NavigationState>();
  // addListener returns its own unsubscribe function, which the effect hands to React as its
  // cleanup.
  useEffect(() => container?.addListener('state', () => setState(container.getRootState())), [container]);
  return <RootNavigationStateProvider navigationState={state}>{children}</RootNavigationStateProvider>;
}

/** The outermost first. */
const providers: readonly ComponentType<{children: ReactNode}>[] = [
  TabBarLayoutProvider,
  ScrollReporterContextProvider,
  ChromecastContextProvider,
  ParentalControlProvider,
  FullScreenControlProvider,
  DownloadContextProvider,
  TilePreviewProvider,
  MoreActionsProvider,
  RootNavigationState,
];

/**
 * The fold starts at the end of the list, so the last provider closes around the children first.
 * For [A, B, C] it gives A around B around C around the children; a provider may thus use the
 * contexts of those listed before it.
 */
export const ReadyProviders = ({children}: Props): ReactNode =>
  providers.reduceRight((inner, Provider) => <Provider>{inner}</Provider>, children);
