import {expect, it} from 'vitest';
import {installDetailsMw} from '@/components/mediadetails/testing/installDetailsMw';
import {makeEpisode, makeEvent, makeRecording, makeSeries} from '@/components/mediadetails/testing/madeMedia';
import {isEvent} from '@/foundation/domain';
import {range} from '@/foundation/utils';
import {isSeasonsSeparatorItem, withSeasonSeparators} from '../series/withSeasonSeparators';
import {getEpisodes, loadSeriesParts} from './seriesParts';

async function readPages(listed: number[], recordedIds: string[]) {
  let number = 0;
  const pages = listed.map(size => range(size).map(() => makeEpisode(number < 6 ? 1 : 2, ++number)));
  installDetailsMw({
    catalog: {
      async *getSeriesEpisodesById() {
        yield* pages.slice(0, -1);
        return pages.at(-1) ?? [];
      },
    },
    pvr: {getRecordings: async () => recordedIds.map(id => makeRecording({event: makeEvent(-5, {id})}))},
  });
  const fetcher = withSeasonSeparators(
    getEpisodes({series: makeSeries(), seasons: [], seasonRecordings: [makeRecording()]}, 5),
  );
  const read: string[] = [];
  for (;;) {
    const {value, done} = await fetcher.next();
    read.push(
      (value ?? []).map(item => (isSeasonsSeparatorItem(item) ? item : isEvent(item) ? 'r' : 'e')).join(''),
    );
    if (done) return read;
  }
}

it.each([
  [
    [5, 2],
    ['a', 's1e1', 'b'],
    ['1eeeee', 'e2err'],
  ],
  [[5, 5, 0], [], ['1eeeee', 'e2eeee', '']],
  [[3], ['a', 'b'], ['1eeerr', '']],
])('pages of %j with the recordings %j', async (listed, recorded, expected) => {
  expect(await readPages(listed, recorded)).toEqual(expected);
});

it('takes a series without seasons for its own one, so that it can be played', async () => {
  installDetailsMw({catalog: {getSeriesSeasonsById: async () => []}});
  const series = makeSeries();
  const {seasons} = await loadSeriesParts(series.id, series, async (_name, request) => request);
  expect(seasons).toEqual([series]);
});
