/*
 * Picks the big-screen or the small-screen navigator and imports only that one. The screen top is
 * preloaded alongside, and the navigator is handed over only when both have arrived.
 */
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {preloadScreenTop} from '@/components/screen/screenTops';
import {isBigScreen} from '@/foundation/platform';
import type {AppNavigationProps} from './AppNavigationProps';

const loadNavigator = async () =>
  isBigScreen
    ? (await import('./grosso/AppNavigationGrosso')).AppNavigationGrosso
    : (await import('./piccolo/AppNavigationPiccolo')).AppNavigationPiccolo;

/** The navigator of this device class. */
export const AppNavigation = loadOnDemand<AppNavigationProps>(
  async () => (await Promise.all([loadNavigator(), preloadScreenTop()]))[0],
);
