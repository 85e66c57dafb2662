/*
 * Shares the welcome page, its loading state and the guest browsing handler with WelcomeScreen.
 */
import {createContext} from 'react';
import {doNothing} from '@/foundation/core/functions';
import type {WelcomePageDefinition} from '@/mw/cms/pageReaders';

interface WelcomeScreenContextValue {
  loading: boolean;
  welcomePage?: WelcomePageDefinition | null | undefined;
  onBrowseWithoutAccountPressed: () => void;
}

/**
 * Without a provider above it, WelcomeScreen stays on its loading screen.
 */
export const WelcomeScreenContext = createContext<WelcomeScreenContextValue>({
  loading: true,
  onBrowseWithoutAccountPressed: doNothing,
});
