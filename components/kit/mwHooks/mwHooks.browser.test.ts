import {NavigationContext, type NavigationProp, type ParamListBase} from '@react-navigation/native';
import {act, createElement} from 'react';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {ChannelListType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {createTimespans, EPGTimespan} from '@/mw/catalog/EPGTimespan';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {Configuration} from '@/mw/configuration/Configuration';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {Profile} from '@/mw/customer/Profile';
import {ProfileEvent} from '@/mw/customer/ProfileEvent';
import {ProfileType} from '@/mw/customer/ProfileType';
import type {ChannelListChoice} from '@/mw/customer/ViewerDeviceSettings';
import {FirstBootAction} from '@/mw/system/System';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {
  useChannelList,
  useCurrentProfile,
  useFirstBoot,
  useNearestLiveEvent,
  useProfileProperties,
  useProfilesList,
  useToggleAudioMute,
} from '.';

const makeProfile = (name: string, type = ProfileType.Normal) => new Profile({id: name, name, type});

class TestCustomer extends EventEmitter {
  currentProfile: Profile | undefined;
  profiles: Profile[] = [];
}
let customer: TestCustomer;
const notify = (emitter: EventEmitter, event: string, payload?: unknown) =>
  act(async () => emitter.notify(event, payload));

beforeEach(() => {
  customer = new TestCustomer();
  installMw({configuration: new Configuration(), customer});
  for (const level of ['debug', 'info', 'warn'] as const) vi.spyOn(Log, level).mockReturnValue();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('the profiles follow the current one, or else the main one', async () => {
  const [alpha, bravo, zulu, main] = [
    makeProfile('alpha'),
    makeProfile('Bravo'),
    makeProfile('Zulu'),
    makeProfile('Main', ProfileType.Main),
  ];
  customer.profiles = [zulu, bravo, main, alpha];
  const hook = renderHook(useProfilesList, undefined);
  const names = () => hook.current.map(({name}) => name).join(' ');
  expect(names()).toBe('Main alpha Bravo Zulu');
  await notify(customer, CustomerEvent.ProfileChangeFinished, {to: zulu});
  expect(names()).toBe('Zulu alpha Bravo Main');
  // The same list comes again when a name in it has changed.
  alpha.setProperty('name', 'Yankee');
  await notify(customer, CustomerEvent.ProfileListUpdate, customer.profiles);
  expect(names()).toBe('Main Bravo Yankee Zulu');
  hook.unmount();
});

it('the settings are those of the profile in force', async () => {
  const [first, second] = [makeProfile('first'), makeProfile('second')];
  customer.currentProfile = first;
  const hook = renderHook(() => [useCurrentProfile(), useProfileProperties()] as const, undefined);
  await act(async () => first.setProperty('ccEnabled', true));
  expect(hook.current[1]?.ccEnabled).toBe(true);
  await notify(customer, CustomerEvent.CurrentProfileRefreshed, {from: first, to: second});
  expect([hook.current[0], hook.current[1]?.name]).toEqual([second, 'second']);
  await notify(customer, CustomerEvent.ProfileChangeFinished, {from: second, to: undefined});
  expect(hook.current).toEqual([undefined, undefined]);
  hook.unmount();
});

it('a late answer for the former profile changes no channel list', async () => {
  const [former, current] = [makeProfile('former'), makeProfile('current')];
  const late = createPromise<ChannelListChoice>();
  vi.spyOn(former, 'getCurrentChannelList').mockReturnValue(late.promise);
  const load = vi
    .spyOn(current, 'getCurrentChannelList')
    .mockResolvedValue({type: ChannelListType.Favorites});
  customer.currentProfile = former;
  const hook = renderHook(useChannelList, undefined);
  expect(hook.current.channelList.type).toBe('all');
  await notify(customer, CustomerEvent.ProfileChangeFinished, {to: current});
  await act(async () => late.resolve({type: ChannelListType.Genres, genre: 'news'}));
  expect(hook.current.channelList.type).toBe('favorites');
  load.mockResolvedValue({type: ChannelListType.Genres, genre: 'film'});
  await act(async () => current.notify(ProfileEvent.ChannelListChanged));
  expect(hook.current.channelList.genre).toBe('film');
  hook.unmount();
});

it('the nearest live event gives way to the next one when it has ended, or behind a short hole', () => {
  vi.useFakeTimers({now: 0});
  const makeEvent = (id: string, start: number, end: number) =>
    Object.assign(new EventObject(id, id), {start: new Date(start), end: new Date(end)});
  const items = [
    makeEvent('long', 0, 9000),
    makeEvent('short', 0, 5000),
    makeEvent('as short', 0, 5000),
    makeEvent('later', 6000, 7000),
    makeEvent('last', 10_000, 20_000),
  ];
  const channel = new ChannelObject('c', 'C', 'C', 1);
  const guide = new EPGTimespan('k', channel);
  guide.fill(items);
  createTimespans(channel).set('k', guide);
  installMw({catalog: {getChannelById: () => channel}});
  const getItems = () => items;
  const hook = renderHook(() => useNearestLiveEvent(getItems), undefined);
  const seen = [5000, 1, 3999, 1, 1000].map(ms => {
    act(() => void vi.advanceTimersByTime(ms));
    return hook.current?.id;
  });
  expect(seen).toEqual(['short', 'long', 'long', 'long', 'last']);
  hook.unmount();
});

describe('the first boot', () => {
  const setUp = (checkFirstBoot: () => Promise<FirstBootAction>, seconds: number) => {
    const steps: unknown[] = [];
    installMw({
      configuration: {firstBootAction: {DelayStartupInSeconds: seconds}},
      system: {checkFirstBoot, setNativeActionsBlocked: (blocked: boolean) => void steps.push(blocked)},
    });
    return {
      steps,
      options: {onFirstBoot: () => steps.push('first'), afterFirstBoot: () => steps.push('after')},
    };
  };

  it.each<[string, () => Promise<FirstBootAction>, number]>([
    ['another start', () => Promise.resolve(FirstBootAction.None), 30],
    ['no delay', () => Promise.resolve(FirstBootAction.DelayedStartup), 0],
    ['a failed check', () => Promise.reject(new TypeError('no host')), 30],
  ])('waits for nothing with %s', async (_name, check, seconds) => {
    const {steps, options} = setUp(check, seconds);
    const hook = renderHook(useFirstBoot, options);
    await vi.waitFor(() => expect(steps).toEqual(['after']));
    hook.unmount();
  });

  it('holds the keys back until the box is ready, whatever is shown', async () => {
    vi.useFakeTimers();
    const {steps, options} = setUp(() => Promise.resolve(FirstBootAction.DelayedStartup), 30);
    const hook = renderHook(useFirstBoot, options);
    await act(() => vi.advanceTimersByTimeAsync(29_999));
    hook.unmount();
    expect(steps).toEqual(['first', true]);
    await vi.advanceTimersByTimeAsync(1);
    expect(steps).toEqual(['first', true, false, 'after']);
  });
});

it('a preview starts as muted as the last one was left', async () => {
  let isPlayerMuted = false;
  const main = Object.assign(new EventEmitter(), {
    isPlayerInitialized: () => true,
    isAudioMuted: () => isPlayerMuted,
    setAudioMuted: async (muted: boolean) => void (isPlayerMuted = muted),
  });
  installMw({players: {main}});
  const tile = renderHook(() => useToggleAudioMute(false, false), undefined);
  act(() => tile.current.toggleAudioMute());
  expect([tile.current.audioMuted, isPlayerMuted]).toEqual([true, true]);
  tile.unmount();

  isPlayerMuted = false;
  const navigation = fake<NavigationProp<ParamListBase>>({
    isFocused: () => true,
    addListener: () => () => {},
  });
  const banner = renderHook(() => useToggleAudioMute(true, false), undefined, {
    wrap: children => createElement(NavigationContext, {value: navigation}, children),
  });
  await notify(main, PlayerEvent.Ready);
  expect([banner.current.audioMuted, isPlayerMuted]).toEqual([true, true]);
  banner.unmount();
});
