import type {NavigationState} from '@react-navigation/native';
import {createContext, type ReactNode} from 'react';

const RootNavigationStateContext = createContext<NavigationState | undefined>(undefined);

interface RootNavigationStateProviderProps {
  navigationState: NavigationState | undefined;
  children?: ReactNode;
}

/** Holds the navigation state as the container last reported it. */
export const RootNavigationStateProvider = ({
  navigationState,
  children,
}: RootNavigationStateProviderProps) => (
  <RootNavigationStateContext value={navigationState}>{children}</RootNavigationStateContext>
);
