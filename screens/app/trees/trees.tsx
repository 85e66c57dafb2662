/*
 * Gives each application state the component that draws it. The loading and delay trees are
 * imported outright and can be drawn at once; the others are fetched when asked for, with
 * LoadingScreen as the stand-by. Trees that show the menu also wait for AppNavigation.
 */
import type {ComponentType} from 'react';
import {AppState} from '@/components/app/AppState';
import {loadDialog} from '@/components/kit/conditional/loadDialog';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {doNothing} from '@/foundation/core/functions';
import {AppRoutes} from '@/foundation/ui/routes';
import {LoadingScreen} from '@/screens/login/LoadingScreen';
import {AppNavigation} from '@/screens/navigation/AppNavigation';
import {DelayStartup} from '../loading/DelayStartup';
import {LoadingTree} from './LoadingTree';
import type {TreeProps} from './TreeProps';

type Tree = ComponentType<TreeProps>;

const onDemand = (load: () => Promise<Tree>) => loadOnDemand(load, <LoadingScreen />);

const withNavigator = async (load: () => Promise<Tree>): Promise<Tree> => {
  // Both loads start together, so the wait is that of the slower one. If either fails, the whole
  // fails.
  const [tree] = await Promise.all([load(), AppNavigation.preload()]);
  return tree;
};

const preloadScreen = async (route: AppRoutes) =>
  (await import('@/screens/routes/getScreenForRoute')).preloadScreen(route);

/** It comes with its navigator, which must be there for the first navigation; its first screen is sent for too. */
const navigating = (load: () => Promise<Tree>, firstScreen: AppRoutes) =>
  onDemand(() => {
    // A head start that nobody waits for. Its failure is swallowed here, so that it cannot fail
    // the tree or surface as an unhandled rejection.
    preloadScreen(firstScreen).catch(doNothing);
    return withNavigator(load);
  });

/**
 * One constant serves the export and the Ready entry below, so both name the same component.
 */
export const ReadyTree = navigating(async () => (await import('./ReadyTree')).ReadyTree, AppRoutes.Home);

/**
 * The Record type demands an entry for every AppState: a new state without a tree does not
 * compile.
 */
export const trees: Record<AppState, Tree> = {
  [AppState.Loading]: LoadingTree,
  [AppState.LoadingUILanguageChange]: LoadingTree,
  [AppState.LoadingProfileChange]: LoadingTree,
  [AppState.DelayStartup]: DelayStartup,
  [AppState.LoginScreen]: navigating(
    async () => (await import('./LoginTree')).LoginTree,
    AppRoutes.Credentials,
  ),
  [AppState.LoginCustomStep]: onDemand(async () => (await import('./CustomStepTree')).CustomStepTree),
  [AppState.Consents]: onDemand(async () => (await import('./ConsentsTree')).ConsentsTree),
  // Whoever signs out without a network is told so.
  [AppState.AppError]: loadDialog(
    () => withNavigator(async () => (await import('./ErrorTree')).ErrorTree),
    <LoadingScreen />,
  ),
  [AppState.RenewSubscription]: navigating(
    async () => (await import('./RenewSubscriptionTree')).RenewSubscriptionTree,
    AppRoutes.CheckSubscription,
  ),
  [AppState.Ready]: ReadyTree,
};
