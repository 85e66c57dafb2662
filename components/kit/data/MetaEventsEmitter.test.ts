/*
 * Sends events through plain emitters in the place of the customer, player, catalog and profiles,
 * and checks which payloads a `MetaEventsEmitter` makes of them. Each test starts with a new
 * emitter that already listens, with `anna` as the current profile. The later tests cover the
 * helpers that decide how a list reacts to such a payload.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {CatalogEvent} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {SpecialFilter} from '@/mw/cms/model/CMSFilter';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import type {Customer} from '@/mw/customer/Customer';
import {ProfileEvent} from '@/mw/customer/ProfileEvent';
import {PCChangeStatus} from '@/mw/parentalControl/PCChangeStatus';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {
  getActionsForFilter,
  getSpecialFilterTypeFromMetaEvent,
  MetaEvent,
  MetaEventAction,
  MetaEventType,
  type MetaEventPayload,
} from './MetaEvent';
import {autoRefreshEventEmitter, AutoRefreshEvent, MetaEventsEmitter} from './MetaEventsEmitter';

/**
 * These live as long as the file, so listeners left on them by one test would be heard in the
 * next.
 */
const [customer, player, catalog, anna, ben] = Array.from(
  {length: 5},
  () => new EventEmitter<Record<string, unknown>>(),
);
let heard: MetaEventPayload[];
/**
 * Empties `heard` while reading it, so each check sees just what came since the one before.
 */
const take = () => heard.splice(0).map(({metaEventType}) => metaEventType);
let emitter: MetaEventsEmitter;

beforeEach(() => {
  installMw({
    customer: fake<Customer>({
      // Makes `addListeners` ask for the profile at once, and so follow `anna` without any profile
      // event.
      isProfileSelected: () => true,
      getProfile: () => anna as never,
      on: customer?.on.bind(customer) as never,
      off: customer?.off.bind(customer) as never,
    }),
    players: {main: player as never},
    catalog: catalog as never,
  });
  heard = [];
  emitter = new MetaEventsEmitter();
  emitter.on(MetaEvent.Update, payload => heard.push(payload));
  emitter.addListeners();
  // Vitest runs a function returned from `beforeEach` after the test. Where a test has ended the
  // listening itself, this second call finds no subscriptions left.
  return () => emitter.removeListeners();
});

it('tells what has changed', () => {
  anna?.notify(ProfileEvent.WatchListChange);
  player?.notify(PlayerEvent.BookmarkUpdate);
  catalog?.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedChange);
  catalog?.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedRefresh);
  catalog?.notify(CatalogEvent.PPVEventsStateRefreshedInEPG, []);
  expect(take()).toEqual([
    MetaEventType.WatchListChanged,
    MetaEventType.ContinueWatchingChanged,
    MetaEventType.PCSettingsChanged,
    MetaEventType.PCSettingsRefreshed,
    MetaEventType.PPVStateChanged,
  ]);
  const due = [{row: 2, type: 'Swimlane', id: 'a', autoRefreshTimeInMinutes: 5}];
  autoRefreshEventEmitter.notify(AutoRefreshEvent.Refresh, due);
  // `take` has emptied the list before, so this one payload is all there is, with the due rows
  // passed on as they were.
  expect(heard).toEqual([
    {metaEventType: MetaEventType.AutoRefresh, metaEventAdditionalParams: {autoRefreshComponents: due}},
  ]);
});

it('follows the current profile; a switch changes both of its lists', () => {
  // The emitter moves from `anna` to `ben` first and then reports both lists, the watch list
  // before continue watching.
  customer?.notify(CustomerEvent.ProfileChangeFinished, {from: anna, to: ben});
  expect(take()).toEqual([MetaEventType.WatchListChanged, MetaEventType.ContinueWatchingChanged]);
  anna?.notify(ProfileEvent.WatchListChange);
  ben?.notify(ProfileEvent.ContinueWatchingChange);
  expect(take()).toEqual([MetaEventType.ContinueWatchingChanged]);
  // This event comes without a payload, so nothing is reported and `ben` stays the followed
  // profile.
  customer?.notify(CustomerEvent.CurrentProfileRefreshed);
  expect(take()).toEqual([]);
});

it('hears nothing more after its end, also when a logout has replaced the modules', () => {
  // The modules are replaced before the listeners are removed: looking the sources up again in
  // `mw` at that point would miss the emitters that still hold them.
  installMw({});
  emitter.removeListeners();
  for (const source of [customer, player, catalog, anna, ben]) {
    for (const event of [
      ...Object.values(CustomerEvent),
      ...Object.values(ProfileEvent),
      PlayerEvent.BookmarkUpdate,
    ])
      expect(source?.hasListeners(event)).toBe(false);
  }
});

it('registers nobody for no event', () => {
  const listener = vi.fn();
  emitter.on(MetaEvent.None, listener);
  emitter.once(MetaEvent.None, listener);
  expect(emitter.hasListeners(MetaEvent.None)).toBe(false);
});

it.each([
  [undefined, MetaEventAction.Refresh, undefined],
  [SpecialFilter.WatchList, MetaEventAction.Change, undefined],
  [SpecialFilter.ContinueWatching, MetaEventAction.Refresh, MetaEventAction.Change],
])('rows of %s re-read or fetch anew', (value, onWatchList, onContinueWatching) => {
  // Without a value no filter is passed and just the defaults remain. For the watch list its own
  // `Change` overrides the default `Refresh`; continue watching keeps that `Refresh` and adds an
  // entry of its own.
  const actions = getActionsForFilter(value && {value});
  expect(actions[MetaEventType.WatchListChanged]).toBe(onWatchList);
  expect(actions[MetaEventType.ContinueWatchingChanged]).toBe(onContinueWatching);
  expect(actions[MetaEventType.AutoRefresh]).toBe(MetaEventAction.Change);
});

it('names the rows that show a changed list', () => {
  const types = [
    MetaEventType.ContinueWatchingChanged,
    MetaEventType.WatchListChanged,
    MetaEventType.AutoRefresh,
  ];
  expect(types.map(metaEventType => getSpecialFilterTypeFromMetaEvent({metaEventType}))).toEqual([
    SpecialFilter.ContinueWatching,
    SpecialFilter.WatchList,
    undefined,
  ]);
});
