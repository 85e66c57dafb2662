import {act} from 'react';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {installDetailsMw} from '@/components/mediadetails/testing/installDetailsMw';
import {
  makeEpisode,
  makeRecording,
  makeSeason,
  makeSeries,
} from '@/components/mediadetails/testing/madeMedia';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {MediaType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {makeScreen} from '@/foundation/hooks/testing/makeScreen';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {useSectionsData} from './useSectionsData';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const wait = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
const hang = () => new Promise<never>(doNothing);

async function open(
  mediaType: MediaType,
  catalog: object,
  getRecordings = vi.fn(async () => [makeRecording()]),
) {
  installDetailsMw({
    configuration: {isNPVRPossible: true},
    pvr: Object.assign(new EventEmitter(), {getRecordings}),
    players: {
      main: Object.assign(new EventEmitter(), {getBookmarkedPlayerRunningStopRequest: () => undefined}),
    },
    catalog: {
      getTitleById: async () => makeEpisode(1, 2),
      getSeriesById: async () => makeSeries(),
      getSeriesSeasonsById: async () => [makeSeason(1)],
      getRecommendedEpisode: async () => makeEpisode(1, 1),
      getRecommendations: async () => [],
      ...catalog,
    },
  });
  const hook = renderHook(() => useSectionsData({mediaType, mediaId: 'item'}), undefined, makeScreen());
  await wait(0);
  return {hook, getData: () => hook.current.sectionsData};
}

it('has the own buttons of an episode at once, whatever its series is waiting for', async () => {
  const getRecommendedEpisode = vi.fn();
  const {hook, getData} = await open(MediaType.Title, {getSeriesById: hang, getRecommendedEpisode});
  expect(getData()).toMatchObject({media: {id: 's1e2'}, isLoading: false, seasons: []});
  expect(getRecommendedEpisode).not.toHaveBeenCalled();
  hook.unmount();
});

it('shows a series without what is refused or slow beside it, and brings that in later', async () => {
  const getRecordings = vi.fn(async () => [makeRecording({series: makeSeason(2)})]);
  getRecordings.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
  const getRecommendedEpisode = vi.fn(async () => makeEpisode(1, 1));
  getRecommendedEpisode.mockImplementationOnce(hang);
  const {hook, getData} = await open(MediaType.Series, {getRecommendedEpisode}, getRecordings);
  expect(getData()).toMatchObject({isLoading: true, seasons: [{id: 's1'}]});
  await wait(2);
  expect(getData()).toMatchObject({isLoading: false, recommendedEpisode: undefined});
  await wait(10);
  expect(getData()).toMatchObject({seasons: [{id: 's1'}, {id: 's2'}], recommendedEpisode: {id: 's1e1'}});
  hook.unmount();
});
