/*
 * Checks the way from navigation states to hash paths and back, and the rules that validate,
 * extend and shorten paths. The writing cases send one stack through each mode. The reading cases
 * look at the screen in front, since its name, key and parameters show how the segments were
 * understood.
 */
import {describe, expect, it} from 'vitest';
import {builtInScreen} from '@/components/navigation/builtInScreens';
import {getPathFromState, getStateFromExternalPath, getStateFromPath, LinkingMode} from './hashPath';
import {getLeafRoute, toStack, withActiveTab} from './LinkState';
import {adjustInitialPathToMode, appendKnownVarsValues, validatePath} from './pathRules';

const {ActiveRoute, AllRoutes, LastNavigatorRoutes} = LinkingMode;
/**
 * The third screen is disabled so that a link to it can be seen to open nothing.
 */
const screens = [builtInScreen('home'), builtInScreen('settings'), builtInScreen('epg', {disabled: true})];
/**
 * Passes no current state, so the parameters can come from the link alone.
 */
const read = (link: string) => getStateFromPath(link, screens, ActiveRoute);

describe('writing', () => {
  // `parentLabel` and `pin` are not parameters that a link may carry, which is why no expected
  // path has them.
  const stack = toStack([
    {name: 'home'},
    {name: 'vodCategory', params: {menuSlug: 'kids', parentLabel: 'Films'}},
    {name: 'mediaDetail', params: {mediaId: 5, pin: '1234'}},
  ]);
  // The first mode skips `vodCategory`, the second writes each query behind its own screen. The
  // third drops the segment of the tab and writes the stack's own `home` in its place, with a
  // query on the last screen only.
  it.each([
    [ActiveRoute, 'B#/home/mediaDetail?mediaId=5'],
    [AllRoutes, 'B#/home/vodCategory?menuSlug=kids/mediaDetail?mediaId=5'],
    [LastNavigatorRoutes, 'B#/home/vodCategory/mediaDetail?mediaId=5'],
  ])('%s gives %s', (mode, path) => {
    expect(getPathFromState(withActiveTab({name: 'home', state: stack}), 'B', mode)).toBe(path);
  });
});

describe('reading', () => {
  // `EXPOSE_MIDDLEWARE` is no parameter of the settings screen and is left out. In the last case
  // the second segment repeats the tab's name, so it adds no screen and its query is not used.
  it.each([
    [
      '#/home/mediaDetail?mediaId=1',
      {name: 'mediaDetail', key: 'mediaDetail-screen-0', params: {mediaId: '1'}},
    ],
    [
      '#/settings?orderId=1&EXPOSE_MIDDLEWARE=true',
      {name: 'settings', key: 'settings-root-screen', params: {orderId: '1'}},
    ],
    ['#/settings/settings?orderId=1', {name: 'settings', key: 'settings-root-screen', params: undefined}],
  ])('%s', (link, leaf) => expect(getLeafRoute(read(link))).toEqual(leaf));

  // `epg` is disabled, and `%E0` is an incomplete UTF-8 sequence on which `decodeURIComponent`
  // throws; the reader catches that and finds no segments.
  it.each(['', '#/', '#/epg', '#/%E0'])('"%s" leads to the initial state', link =>
    expect(read(link)).toBeUndefined(),
  );

  it.each([
    ['#/email-change?token=t', 'email-change'],
    ['#/asset?id=1', 'mediaDetail'],
    ['#/asset?id=', undefined],
  ])('%s from outside', (link, leaf) =>
    expect(getLeafRoute(getStateFromExternalPath(link, screens))?.name).toBe(leaf),
  );
});

it.each([
  ['page', true],
  ['#/home/reel?id=1', true],
  ['#/vod_kids/vod', true],
  ['#/home/settingsPin', false],
  ['#/nowhere', false],
  ['#/settings/settingsRegisteredDevices', false],
])('validatePath(%s) is %s', (path, isValid) => {
  expect(validatePath(path, new Set(['#/settings/settingsRegisteredDevices']), [], () => ['reel'])).toBe(
    isValid,
  );
});

it('carries the switches of an address over, and nothing else of it', () => {
  const source = 'p#/a?token=t&language=he&BO_CODE=x';
  expect(appendKnownVarsValues('p', source)).toBe('p#/?language=he&BO_CODE=x');
  // A switch that the target already has keeps its value: `BO_CODE=y` stays, and only `language`
  // is added.
  expect(appendKnownVarsValues('p#/b?BO_CODE=y', source)).toBe('p#/b?BO_CODE=y&language=he');
});

it('shortens a path to its first and last screen', () => {
  expect(adjustInitialPathToMode('p#/a/b/c?q=1', ActiveRoute, [])).toBe('#/a/c?q=1');
  expect(adjustInitialPathToMode('p#/a/b/c?q=1', AllRoutes, [])).toBe('p#/a/b/c?q=1');
});
