/*
 * Runs `getMediaActions` on made items and compares the result as one line of names, which checks
 * the order as well as the choice. The platform is fixed as not being a big screen, and downloads
 * are enabled before each test. The table covers the types of items with default arguments; the
 * later tests add recordings, download states and the caller's own actions.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {RecordingButtonState} from '@/components/recording/RecordingButtonState';
import {DownloadStatus, EntitlementState, MediaType} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {installDetailsMw} from '../testing/installDetailsMw';
import {
  allowedContent,
  makeEpisode,
  makeEvent,
  makeRecording,
  makeSeason,
  makeSeries,
  makeTitle,
} from '../testing/madeMedia';
import {Action, CustomActionKeys, isCustomAction, type MediaAction} from './Action';
import {getMediaActions} from './getMediaActions';

// Keeps the rest of the module and replaces one flag. On a big screen the film of two partners
// would give DEEPLINKING twice in place of WATCH_ON.
vi.mock(import('@/foundation/platform'), async original => ({...(await original()), isBigScreen: false}));

/**
 * Custom actions are objects and appear under the name of their key, so a recording button reads
 * PVR.
 */
const names = (actions: MediaAction[]) =>
  actions.map(action => (isCustomAction(action) ? CustomActionKeys[action.key] : Action[action])).join(' ');

beforeEach(() => void installDetailsMw({configuration: {isDownloadEnabled: true}}));

// For `makeEvent`, -0.5 gives a programme on the air, -5 one that is over and 5 one to come. The
// episode has no SELECT_SEASON because no parent type is passed. The match without products is
// within its buying window but has nothing to buy, which ends in PURCHASE_UNAVAILABLE.
it.each<[string, () => MediaObject, string]>([
  ['a film', () => makeTitle(), 'WATCH ADD_TO_WATCHLIST'],
  [
    'a film of two partners',
    () => makeTitle('f', {contents: [allowedContent('a'), allowedContent('b')]}),
    'WATCH_ON ADD_TO_WATCHLIST',
  ],
  [
    'an ordered film',
    () => makeTitle('f', {contents: [], entitlementState: EntitlementState.EntitlementInProgress}),
    'PURCHASE_IN_PROGRESS ADD_TO_WATCHLIST',
  ],
  ['an episode by itself', () => makeEpisode(1, 1), 'WATCH ADD_TO_WATCHLIST'],
  ['a series without seasons', () => makeSeries(), 'ADD_TO_WATCHLIST'],
  ['a series', () => makeSeries([makeSeason(1)]), 'SELECT_SEASON ADD_TO_WATCHLIST'],
  ['a programme on now', () => makeEvent(-0.5, {hasTstv: true}), 'WATCH_NOW RESTART ADD_TO_WATCHLIST'],
  ['a programme that is gone', () => makeEvent(-5), ''],
  [
    'a bought match to come',
    () => makeEvent(5, {isPPV: true, isEntitled: true}),
    'COUNTDOWN ADD_TO_WATCHLIST',
  ],
  [
    'a bought match on now',
    () => makeEvent(-0.5, {isPPV: true, isEntitled: true}),
    'WATCH_NOW ADD_TO_WATCHLIST',
  ],
  [
    'a match without products',
    () => makeEvent(5, {isPPV: true, isInBuyWindow: true}),
    'PURCHASE_UNAVAILABLE ADD_TO_WATCHLIST',
  ],
  ['a recording', () => makeRecording(), ''],
])('%s', (_name, make, expected) => expect(names(getMediaActions(make()))).toBe(expected));

it('plays the recording of a programme in place of its catch-up copy', () => {
  const recording = makeRecording({isDeleteProtected: true});
  const event = makeEvent(-5, {hasTstv: true});
  // The same recording is passed twice: as the playable one it gives WATCH_RECORDING and
  // suppresses RESTART, and as the single one it gives the protection action, here the removal
  // because it is already protected.
  const actions = getMediaActions(
    event,
    RecordingButtonState.RecordedSingle,
    false,
    recording,
    [],
    {},
    undefined,
    recording,
  );
  expect(names(actions)).toBe('WATCH_RECORDING PVR REMOVE_DELETE_PROTECTED_FLAG ADD_TO_WATCHLIST');
});

// With empty contents, WATCH can only come from a finished download, so it appears for `Complete`
// and not for `Downloaded`. The first two cases have no id and differ in their status alone.
it.each([
  [undefined, undefined, 'ADD_TO_WATCHLIST DOWNLOAD'],
  [undefined, DownloadStatus.InProgress, 'ADD_TO_WATCHLIST STARTING_DOWNLOAD'],
  ['f', DownloadStatus.Downloaded, 'ADD_TO_WATCHLIST DOWNLOADING'],
  ['f', DownloadStatus.Complete, 'WATCH ADD_TO_WATCHLIST DOWNLOADED'],
  ['f', DownloadStatus.Failed, 'ADD_TO_WATCHLIST DOWNLOAD_FAILED'],
])('a title without contents whose download is %s, %s', (id, status, expected) => {
  const title = makeTitle('f', {contents: [], downloadable: true});
  expect(names(getMediaActions(title, null, false, null, [], {id, status}))).toBe(expected);
});

it('ends with what all items offer and what the caller adds, without repeats', () => {
  // Installed over the setup of `beforeEach`. With the watchlist disabled, ADD_TO_WATCHLIST is
  // missing from the expected line.
  installDetailsMw({
    customer: {isAnonymous: true},
    configuration: {shareMediaEnabled: true, enabledWatchlist: false},
  });
  // The parent type adds SELECT_SEASON to the episode. The caller's WATCH is a repeat and keeps
  // its earlier place, while UNLOCK is new and goes to the end.
  const actions = getMediaActions(
    makeEpisode(1, 1),
    null,
    false,
    null,
    [Action.WATCH, Action.UNLOCK],
    {},
    MediaType.Series,
  );
  expect(names(actions)).toBe('SELECT_SEASON WATCH SIGN_UP_SIGN_IN SHARE UNLOCK');
});
