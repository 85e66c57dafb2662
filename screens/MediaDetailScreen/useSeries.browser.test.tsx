import {expect, it, vi} from 'vitest';
import {settle} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {mountHook} from '@/components/mediadetails/testing/DetailsPage';
import {installDetailsMw} from '@/components/mediadetails/testing/installDetailsMw';
import {
  makeEpisode,
  makeEvent,
  makeRecording,
  makeSeason,
  makeSeries,
  makeTitle,
} from '@/components/mediadetails/testing/madeMedia';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing, returnNull} from '@/foundation/core/functions';
import {isSeries, MediaType, RecordingType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {RecordingsQuery} from '@/mw/bo-proxy/bo/BOAdapter/RecordingOperations';
import type {Extra} from '@/mw/bo-proxy/bo/extra';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {createAsyncIteratorFromPromise} from '@/mw/model/pageIterators';
import {useDetailsLoad} from './useDetailsLoad';
import {useSeries} from './useSeries';

const getEpisodeById = vi.fn<(id: string, extra?: Extra) => Promise<TitleObject>>();
const listSeason = vi.fn<(id: string) => Promise<TitleObject[]>>();
const episodesOf = (id: string) => [1, 2, 3].map(number => makeEpisode(Number(id.slice(1)), number));

function useDetails(selectedSeasonId?: string) {
  const series = useSeries();
  const item = useDetailsLoad({mediaType: MediaType.Series, mediaId: 'series', selectedSeasonId}, series);
  return {...series, ...item};
}

async function open(seasonId?: string, members: Parameters<typeof installDetailsMw>[0] = {}) {
  getEpisodeById.mockReset().mockImplementation(async id => makeTitle(id));
  listSeason.mockReset().mockImplementation(async id => episodesOf(id));
  installDetailsMw({
    ...members,
    catalog: {
      getSeriesById: async () => makeSeries(),
      getSeriesSeasonsById: async () => [1, 2, 3].map(makeSeason),
      getRecommendations: async () => [],
      getRecommendedEpisode: async () => makeEpisode(2, 2),
      getSeasonEpisodesById: (id: string) => createAsyncIteratorFromPromise(listSeason(id)),
      getEpisodeById,
      ...members.catalog,
    },
  });
  const {current} = await mountHook(() => useDetails(seasonId), returnNull);
  const shows = (season: string, episode: string | undefined) =>
    waitFor(() => {
      const {selectedSeason, loadedEpisode, loading} = current();
      expect([selectedSeason?.id, loadedEpisode?.id, loading]).toEqual([season, episode, undefined]);
    });
  const getSeasonIds = () => {
    const {media} = current();
    return isSeries(media) ? media.seasons.map(({id}) => id) : [];
  };
  return {current, shows, getSeasonIds};
}

it.each([
  ['s3', 's3', 's3e1'],
  ['unknown', 's2', 's2e2'],
])('asked for season %s it opens on %s, %s', async (asked, season, episode) => {
  await (await open(asked)).shows(season, episode);
});

it('waits for no stream that takes its time to end', async () => {
  vi.spyOn(PlayerManager, 'stop').mockReturnValueOnce(new Promise(doNothing));
  await (await open('s1')).shows('s1', 's1e1');
});

it('adds the seasons and episodes that live on as recordings', async () => {
  const event = makeEvent(-5);
  const getRecordings = async ({type}: RecordingsQuery) =>
    type === RecordingType.Single
      ? [makeRecording({event})]
      : [1, 4].map(number => makeRecording({series: makeSeason(number)}));
  const {current, shows, getSeasonIds} = await open('s1', {
    configuration: {isNPVRPossible: true},
    pvr: {getRecordings},
  });
  await shows('s1', 's1e1');
  expect(getSeasonIds()).toEqual(['s1', 's2', 's3', 's4']);
  expect(current().episodes?.map(({id}) => id)).toEqual(['s1e1', 's1e2', 's1e3', 'event']);
});

it('the latest choice wins over a slower one, and a new load keeps it', async () => {
  const {current, shows} = await open('s1');
  await shows('s1', 's1e1');
  const slow = createPromise<TitleObject[]>();
  listSeason.mockReturnValueOnce(slow.promise);
  const overtaken = current().selectSeason(makeSeason(2));
  await current().selectSeason(makeSeason(3));
  slow.resolve(episodesOf('s2'));
  await overtaken;
  await shows('s3', 's3e1');

  const slowEpisode = createPromise<TitleObject>();
  getEpisodeById.mockReturnValueOnce(slowEpisode.promise);
  current().selectEpisode(makeEpisode(3, 2));
  current().selectEpisode(makeEpisode(3, 3));
  await shows('s3', 's3e3');
  slowEpisode.resolve(makeEpisode(3, 2));
  await current().reload();
  await settle();
  await shows('s3', 's3e3');
});

it('shows a series without what cannot be read beside it, and brings that in later', async () => {
  const down = new Error(ErrorType.BOServerError);
  const getRecordings = vi.fn(async ({type}: RecordingsQuery) =>
    type === RecordingType.Single ? [] : [makeRecording({series: makeSeason(4)})],
  );
  getRecordings.mockRejectedValueOnce(down);
  const {current, shows, getSeasonIds} = await open('s1', {
    configuration: {isNPVRPossible: true},
    pvr: Object.assign(new EventEmitter(), {getRecordings}),
  });
  await shows('s1', 's1e1');
  expect(getSeasonIds()).toEqual(['s1', 's2', 's3']);
  await waitFor(() => expect(getSeasonIds()).toEqual(['s1', 's2', 's3', 's4']));

  listSeason.mockRejectedValueOnce(down);
  await current().reload();
  expect([current().error, current().episodes?.length]).toEqual([undefined, 3]);
});

it('shows a series whose first episode is gone', async () => {
  const {current, shows} = await open('s1', {
    catalog: {getEpisodeById: () => Promise.reject(new Error(ErrorType.HttpNotFound))},
  });
  await shows('s1', undefined);
  expect([current().error, current().episodes?.length]).toEqual([undefined, 3]);
});

it('marks the episode that it describes, also after the chosen one was refused', async () => {
  const {current, shows} = await open('s1');
  await shows('s1', 's1e1');
  const answer = createPromise<TitleObject>();
  getEpisodeById.mockReturnValueOnce(answer.promise);
  current().selectEpisode(makeEpisode(1, 3));
  await waitFor(() => expect(current().selectedEpisodeId).toBe('s1e3'));
  answer.reject(new Error(ErrorType.BOServerError));
  await shows('s1', 's1e1');
  expect(current().selectedEpisodeId).toBe('s1e1');
  current().selectEpisode(makeEpisode(1, 3));
  await shows('s1', 's1e3');
});

it('describes a chosen episode before its price, and brings that in when it comes', async () => {
  const {current, shows} = await open('s1');
  await shows('s1', 's1e1');
  const price = createPromise<string>();
  getEpisodeById.mockImplementation(async (id, extra) => {
    const known = await (extra ? extra('price', price.promise, id) : price.promise);
    return Object.assign(makeTitle(id), {name: known ?? 'unknown'});
  });
  current().selectEpisode(makeEpisode(1, 3));
  await shows('s1', 's1e3');
  expect(current().loadedEpisode?.name).toBe('unknown');
  price.resolve('2.99');
  await waitFor(() => expect(current().loadedEpisode).toMatchObject({id: 's1e3', name: '2.99'}));
});

it('keeps the episode that he has chosen while it cannot be read again', async () => {
  const {current, shows} = await open('s1');
  await shows('s1', 's1e1');
  current().selectEpisode(makeEpisode(1, 3));
  await shows('s1', 's1e3');
  getEpisodeById.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
  await current().reload();
  await settle();
  await shows('s1', 's1e3');
});

it('keeps the old season when the new one fails', async () => {
  const {current, shows} = await open('s1');
  await shows('s1', 's1e1');
  getEpisodeById.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
  await current().selectSeason(makeSeason(2));
  await settle();
  await shows('s1', 's1e1');
});

it('shows an episode as a purchase has left it, though its season cannot be read', async () => {
  const {current, shows} = await open('s1');
  await shows('s1', 's1e1');
  listSeason.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
  const bought = makeTitle('s1e1');
  current().updateMedia(bought);
  await settle();
  await shows('s1', 's1e1');
  expect(current().loadedEpisode).toBe(bought);
});
