import {describe, expect, it} from 'vitest';
import {builtInScreen} from '@/components/navigation/builtInScreens';
import {encode} from '@/foundation/core/encoding';
import {getPathFromState, getStateFromExternalPath, getStateFromPath, LinkingMode} from './hashPath';
import {parseQueryString, prepareQueryString} from './linkQueries';
import {getLeafRoute, toStack, withActiveTab} from './LinkState';
import {adjustInitialPathToMode, appendKnownVarsValues, validatePath} from './pathRules';

const {ActiveRoute, AllRoutes, LastNavigatorRoutes} = LinkingMode;
const screens = [builtInScreen('home'), builtInScreen('settings'), builtInScreen('epg', {disabled: true})];
const read = (link: string) => getStateFromPath(link, screens, ActiveRoute);

describe('writing', () => {
  const stack = toStack([
    {name: 'H'},
    {name: 'A', params: {p: 1}},
    {name: 'D', params: {mediaId: 5, pin: '1234'}},
  ]);
  it.each([
    [ActiveRoute, 'B#/H/D?mediaId=5'],
    [AllRoutes, 'B#/H/A?p=1/D?mediaId=5'],
    [LastNavigatorRoutes, 'B#/H/A/D?mediaId=5'],
  ])('%s gives %s', (mode, path) => {
    expect(getPathFromState(withActiveTab({name: 'H', state: stack}), 'B', mode)).toBe(path);
  });

  it('leaves out what is empty, absent, a function or excluded, and reads objects back', () => {
    const query = prepareQueryString(
      {z: {a: 1}, empty: '', call: () => 1, absent: undefined, secret: 1, n: 1},
      ['secret'],
    );
    expect(Object.entries(parseQueryString(query))).toEqual([
      ['z', {a: 1}],
      ['n', '1'],
    ]);
  });
});

describe('reading', () => {
  it.each([
    ['#/home/mediaDetail?x=1', {name: 'mediaDetail', key: 'mediaDetail-screen-0', params: {x: '1'}}],
    ['#/home?x=1&EXPOSE_MIDDLEWARE=true', {name: 'home', key: 'home-root-screen', params: {x: '1'}}],
    ['#/home/home?x=1', {name: 'home', key: 'home-root-screen', params: undefined}],
  ])('%s', (link, leaf) => expect(getLeafRoute(read(link))).toEqual(leaf));

  it('takes nothing that is never written', () => {
    expect(getLeafRoute(read('#/settings?pin=1234&screen=x&operatorLogoUrl=y&subRoute=z'))?.params).toEqual({
      subRoute: 'z',
    });
  });

  it('gives numbers and flags their types back, but no NaN for an id that is a text', () => {
    const upgradeResult = encodeURIComponent(encode('{"footnote":"f"}'));
    const link = `#/settings?amount=12&userSubscriptionId=us-5&position=0&fullScreen=false&upgradeResult=${upgradeResult}`;
    expect(getLeafRoute(read(link))?.params).toEqual({
      amount: 12,
      userSubscriptionId: 'us-5',
      position: 0,
      fullScreen: false,
      upgradeResult: {footnote: 'f'},
    });
  });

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
  expect(appendKnownVarsValues('p#/b?BO_CODE=y', source)).toBe('p#/b?BO_CODE=y&language=he');
});

it('shortens a path to its first and last screen', () => {
  expect(adjustInitialPathToMode('p#/a/b/c?q=1', ActiveRoute, [])).toBe('#/a/c?q=1');
  expect(adjustInitialPathToMode('p#/a/b/c?q=1', AllRoutes, [])).toBe('p#/a/b/c?q=1');
});
