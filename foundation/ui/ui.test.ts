import {afterEach, describe, expect, it, vi} from 'vitest';
import {
  calculateGradientColors,
  Direction,
  interpolate,
  isMousePressEvent,
  isMouseWheelEvent,
  limitSizeSavingApectRatio,
} from './constants';
import {NativeActions} from '@/foundation/nativeActions';
import {AppRoutes, navigationRouteMap} from './routes';
import type * as Screen from './screen';

afterEach(() => void vi.doUnmock('@/foundation/platform'));

describe('screen classes', () => {
  const flags = {isBigScreen: false, isDesktopBrowser: false, isNonMobileWeb: false, isTablet: false};
  const load = async (device: Partial<typeof flags>): Promise<typeof Screen> => {
    vi.resetModules();
    vi.doMock('@/foundation/platform', () => ({...flags, ...device}));
    return import('./screen');
  };

  it.each([
    [{}, {mobile: 0, defaultValue: 1}, 0],
    [{isTablet: true}, {mobile: 0, defaultValue: 1}, 1],
    [{isTablet: true}, {tablet: 2, defaultValue: 1}, 2],
    [{isBigScreen: true}, {tv: 3, desktopBrowser: 4, defaultValue: 1}, 3],
    [{isBigScreen: true, isDesktopBrowser: true}, {tv: 3, desktopBrowser: 4, defaultValue: 1}, 4],
    [{isBigScreen: true, isDesktopBrowser: true}, {tv: 3, defaultValue: 1}, 1],
  ])('%j takes of %j: %d', async (device, values, expected) => {
    const {getValue} = await load(device);
    expect(getValue(values)).toBe(expected);
  });

  it('a caller may name another class', async () => {
    const {getValue} = await load({});
    expect(getValue({mobile: 0, tablet: 2, defaultValue: 1}, 'tablet')).toBe(2);
  });

  it('big screens are laid out at one width, or a wider one in a low window', async () => {
    const {getScreenInfo} = await load({isBigScreen: true, isNonMobileWeb: true});
    expect(getScreenInfo({width: 960, height: 600})).toEqual({
      size: {width: 1920, height: 1200},
      trueSize: {width: 960, height: 600},
      orientation: {isPortrait: false, isLandscape: true},
      webSubtype: 'bigScreen',
    });
    // None is drawn for less height.
    expect(getScreenInfo({width: 2560, height: 720}).size).toEqual({width: 3200, height: 900});
    // A keyboard on the screen leaves the page as high as it was.
    vi.stubGlobal('document', {documentElement: {clientWidth: 1920, clientHeight: 1080}});
    expect(getScreenInfo({width: 1920, height: 500}).size).toEqual({width: 1920, height: 500});
    vi.unstubAllGlobals();
    const phone = await load({});
    expect(phone.getScreenInfo({width: 400, height: 800})).toMatchObject({
      size: {width: 400, height: 800},
      orientation: {isPortrait: true},
      webSubtype: 'phone',
    });
  });
});

it('directions are arrow actions', () => {
  const {Left, Right, Up, Down} = NativeActions;
  expect([Direction.Left, Direction.Right, Direction.Up, Direction.Down]).toEqual([Left, Right, Up, Down]);
});

describe('routes', () => {
  it.each(Object.entries(AppRoutes))('%s can be told by its name "%s"', (member, route) => {
    expect(route).toMatch(/^[a-zA-Z]+$/);
    expect(route.includes('settings')).toBe(member.startsWith('Settings'));
  });

  it('are all different, and only shortcuts lead to them', () => {
    expect(new Set(Object.values(AppRoutes)).size).toBe(51);
    expect(navigationRouteMap.get(NativeActions.OpenEPG)).toBe(AppRoutes.Epg);
    expect(navigationRouteMap.has(NativeActions.Ok)).toBe(false);
  });
});

describe('drawing', () => {
  it.each([
    [-1, 10],
    [0.5, 15],
    [2, 20],
  ])('maps %d to %d', (value, expected) => {
    expect(interpolate(value, {inputRange: [0, 1], outputRange: [10, 20]})).toBe(expected);
    expect(interpolate(value, {inputRange: [0, 1], outputRange: [20, 10]})).toBe(30 - expected);
  });

  it('only shrinks sizes and keeps their shape', () => {
    const limit = {width: 100, height: 100};
    expect(limitSizeSavingApectRatio({width: 400, height: 200}, limit)).toEqual({width: 100, height: 50});
    expect(limitSizeSavingApectRatio({width: 40, height: 20}, limit)).toEqual({width: 40, height: 20});
  });

  it('gives a colour its opacities', () => {
    expect(calculateGradientColors('#102030', [0, 0.5, 1])).toEqual([
      'rgba(16, 32, 48, 0)',
      'rgba(16, 32, 48, 0.5)',
      'rgb(16, 32, 48)',
    ]);
  });
});

it.each([
  [{type: 'click', pointerType: 'mouse'}, true],
  [{nativeEvent: {type: 'click', pointerType: 'touch'}}, false],
  [{nativeEvent: {type: 'mouseup', detail: 1}}, true],
  [{nativeEvent: {type: 'click', pointerType: '', detail: 0}}, false],
  [{nativeEvent: {type: 'keydown'}}, false],
  [{nativeEvent: {type: 'touchend'}}, false],
  [{action: NativeActions.Ok, sourceEvent: {type: 'mousedown'}}, true],
  [undefined, false],
])('%j comes from the mouse: %s', (event, expected) => {
  expect(isMousePressEvent(event)).toBe(expected);
  expect(isMouseWheelEvent(event)).toBe(false);
});

it('tells the wheel', () => expect(isMouseWheelEvent({sourceEvent: {type: 'wheel'}})).toBe(true));
