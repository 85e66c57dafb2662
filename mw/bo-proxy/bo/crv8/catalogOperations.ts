import {ErrorType} from '@/foundation/core/errors';
import type {PVRQuota, RecordingsCache, SubscriptionOperations} from '../BOAdapter';
import {joinOperations, operationsOf} from '../composeAdapter';
import {deferred} from '../deferred';
import {accountOperationNames, downloadOperationNames} from '../operationNames';
import {refuse} from '../refusals';
import {Account} from './areas/Account';
import type {Browsing} from './areas/Browsing';
import {Pages} from './areas/Pages';
import type {Playback} from './areas/Playback';
import type {Profiles} from './areas/Profiles';
import {Search} from './areas/Search';
import type {ViewerLists} from './areas/ViewerLists';
import type {Connection} from './Connection';

/** This back office records nothing. */
const recordings = {
  ...refuse(ErrorType.NotImplemented, [
    'scheduleRecording',
    'deleteRecordings',
    'cancelRecordings',
    'resumeRecordings',
    'updateRecording',
    'getRecordings',
    'getRecordingsStatus',
    'getIsRecorded',
  ]),
  getNPVRQuota: async (): Promise<PVRQuota> => ({available: 0, remaining: 0}),
  getAllRecordingsCacheData: async (): Promise<RecordingsCache> => new Map(),
};

const recommendationNames = [
  'getRecommendations',
  'getMoreLikeThisRecommendations',
  'getFakeVodRecommendationsSource',
  'getWatchedMoviesRecommendations',
  'getWatchedGenresRecommendations',
] as const;

interface Areas {
  profiles: Profiles;
  lists: ViewerLists;
  playback: Playback;
  browsing: Browsing;
  subscriptions: Pick<SubscriptionOperations, 'getUserSubscriptions'>;
}

/** What all three adapters offer, over the areas that differ between them. */
export const catalogOperations = (
  connection: Connection,
  {profiles, lists, playback, browsing, subscriptions}: Areas,
) =>
  joinOperations(
    operationsOf(connection),
    operationsOf(profiles),
    operationsOf(lists),
    operationsOf(playback),
    operationsOf(browsing),
    operationsOf(new Search(connection, browsing)),
    // The code of three areas comes when it is first asked for: no start needs it.
    deferred(
      async () => new (await import('./areas/Recommendations')).Recommendations(connection),
      recommendationNames,
    ),
    operationsOf(new Account(connection, profiles)),
    deferred(
      async () => new (await import('./areas/AccountForms')).AccountForms(connection, subscriptions),
      accountOperationNames,
    ),
    deferred(
      async () => new (await import('./areas/Downloads')).Downloads(connection),
      downloadOperationNames,
    ),
    operationsOf(new Pages(connection)),
    recordings,
  );
