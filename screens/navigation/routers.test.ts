/*
 * Tests the routers as plain functions from state and action to state, without rendering a
 * navigator. Covered are going back within a stack, aiming a navigation at the right tab and
 * stack, and choosing a tab when the route names change.
 */
import {expect, it} from 'vitest';
import {ReturningStackRouter, StackTabRouter} from './routers';

const configure = (...routeNames: string[]) => ({routeNames, routeParamList: {}, routeGetIdList: {}});
/**
 * Without parameters the payload has no `params` member at all, rather than an undefined one.
 */
const navigate = (name: string, params?: object) =>
  ({type: 'NAVIGATE', payload: {name, ...(params && {params})}}) as const;

it('goes back to a route that is in the stack', () => {
  const router = ReturningStackRouter({});
  const config = configure('home', 'details', 'player');
  // The stack grows to home, details, player, and the second `details` then drops the player. A
  // router may return a partial state, which is completed before the next step, or null, which
  // keeps the state before.
  const state = ['details', 'player', 'details'].reduce(
    (before, name) =>
      router.getRehydratedState(router.getStateForAction(before, navigate(name), config) ?? before, config),
    router.getInitialState(config),
  );
  expect(state.routes.map(({name}) => name)).toEqual(['home', 'details']);
});

it.each([
  ['vod_kids', {id: 1}, 'vod_kids', {screen: 'vod', params: {id: 1}}],
  ['vod_kids', {screen: 'details'}, 'vod_kids', {screen: 'details'}],
  ['details', {id: 1}, 'vod_kids', {screen: 'details', params: {id: 1}, initial: false}],
])('takes %s with %o to the stack of %s', (name, params, tab, tabParams) => {
  // The state starts on `reel`, which does not hold `details`, so the third row also proves that
  // the search goes on beyond the current tab.
  const stacks = new Map([
    ['reel', ['reel']],
    ['vod_kids', ['vod', 'details']],
  ]);
  const router = StackTabRouter({getStacks: () => stacks, getInitialTab: () => 'reel'});
  const config = configure(...stacks.keys());
  const state = router.getStateForAction(router.getInitialState(config), navigate(name, params), config);
  expect(state?.routes[state.index ?? 0]).toMatchObject({name: tab, params: tabParams});
});

it('goes to the initial tab when another menu has taken the current one away', () => {
  const router = StackTabRouter({getStacks: () => new Map(), getInitialTab: () => 'home'});
  const before = router.getInitialState(configure('credentials', 'welcome'));
  // Both changes start from `credentials`, the first route. In the first it is gone, and `home`
  // wins over `hidden` although that comes first. In the second it survives and stays current,
  // though its index moves from 0 to 1.
  const change = (...names: string[]) => {
    const config = {...configure(...names), routeKeyChanges: []};
    const {routes, index} = router.getStateForRouteNamesChange(before, config);
    return routes[index]?.name;
  };
  expect(change('hidden', 'home', 'vod')).toBe('home');
  expect(change('hidden', 'credentials', 'home')).toBe('credentials');
});
