/*
 * Links a row to the screen that shows all of its content. Each destination holds a route and a
 * test of the row, and `anyOther` takes what the other three refuse. The hooks turn them into
 * limits for the fetcher that cuts the row, or into a single action for its header. Both get their
 * handler from `useCreateAction`, so they navigate in the same way.
 */
import {useCallback, useMemo} from 'react';
import {useTranslation} from 'react-i18next';
import type {HeaderAction} from '@/components/kit/data';
import type {VisibilityLimit} from '@/components/kit/data/VisibilityLimit';
import {useNavigation} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import {SpecialFilter} from '@/mw/cms/model/CMSFilter';
import {ComponentType, type Component} from '@/mw/cms/model/Component';
import {getFirstFilter} from './componentKinds';

/** The screen that shows all of a kind of row. */
interface Destination {
  route: string;
  shows: (component: Component) => boolean;
  /**
   * Whether the route is given the row as its `component` parameter; without this it is opened
   * with no parameters.
   */
  takesComponent?: boolean;
  alwaysShowAction?: boolean;
}

const sports: Destination = {
  route: AppRoutes.SportEventGrid,
  shows: ({type}) => type === ComponentType.SwimlaneSports,
  takesComponent: true,
};
const watchList: Destination = {
  route: AppRoutes.WatchList,
  // Only the first filter decides, so a watch list filter in second place does not count.
  shows: component => getFirstFilter(component)?.value === SpecialFilter.WatchList,
};
const continueWatching: Destination = {
  route: AppRoutes.ContinueWatching,
  shows: component => getFirstFilter(component)?.value === SpecialFilter.ContinueWatching,
  alwaysShowAction: true,
};
const anyOther: Destination = {
  route: AppRoutes.MediaGrid,
  // Defined by exclusion, so a new special destination has to be added to this list, or its rows
  // would match here as well.
  shows: component => ![sports, watchList, continueWatching].some(({shows}) => shows(component)),
  takesComponent: true,
};

const useCreateAction = () => {
  const navigation = useNavigation();
  const label = useTranslation().t('common.showAll');
  return useCallback(
    ({route, takesComponent}: Destination, component: Component) => ({
      name: 'showAll',
      label,
      // Without a navigation object a press does nothing.
      onPress: () =>
        takesComponent ? navigation?.navigate(route, {component}) : navigation?.navigate(route),
    }),
    [navigation, label],
  );
};

export const useCreateDefaultVisibilityLimits = () => {
  const createAction = useCreateAction();
  return useCallback(
    (component: Component): VisibilityLimit<unknown>[] =>
      [anyOther, sports, watchList, continueWatching].map(destination => ({
        ...createAction(destination, component),
        // Runs only when asked, so all four limits are returned for any row, and those that do not
        // fit answer false.
        shouldApply: () => destination.shows(component),
        alwaysShowAction: destination.alwaysShowAction,
      })),
    [createAction],
  );
};

export const useDefaultVisibilityLimits = (component: Component): VisibilityLimit<unknown>[] => {
  const createLimits = useCreateDefaultVisibilityLimits();
  // Keeps the same array between renders until the row, the navigation or the label changes.
  return useMemo(() => createLimits(component), [createLimits, component]);
};

/** The action beside the title of a row. */
export const useShowAllActionCreator = () => {
  const createAction = useCreateAction();
  // The first match wins: a sports row whose first filter is the watch list leads to the watch
  // list.
  return useCallback(
    (component: Component): HeaderAction =>
      createAction(
        [continueWatching, watchList, sports].find(({shows}) => shows(component)) ?? anyOther,
        component,
      ),
    [createAction],
  );
};
