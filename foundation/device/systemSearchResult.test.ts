/*
 * Checks the search document built from three catalog hits: where each duration comes from, how a
 * series differs, which poster size is requested and what the kinds without hits contain.
 */
import {expect, it} from 'vitest';
import {MediaType, PlayableType} from '@/foundation/domain';
import type {ContentObject} from '@/mw/model/media/ContentObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {systemSearchResult} from './systemSearchResult';

const media = (id: string, type: MediaType, duration?: number) =>
  fake<TitleObject>({
    id,
    name: `name of ${id}`,
    getType: () => type,
    // Without a duration there is nothing playable, which forces the fall back to the 90 in the
    // metadata.
    getPlayable: () =>
      duration ? fake<ContentObject>({duration, getPlayableType: () => PlayableType.Content}) : undefined,
    isBlocked: () => false,
    metadata: {productionYear: 1999, duration: 90},
  });

it('describes what was found in the document of the system’s search', () => {
  installMw({
    catalog: {
      getPictureUrl: (_item: unknown, _type: unknown, width: number, height: number) =>
        `http://image/${width}x${height}`,
    },
  });
  // The first title takes its own 60 and gives 60,000, the second takes 90 from the metadata and
  // gives 90,000, and the series gives 0 despite the same metadata.
  const {title, ...others} = systemSearchResult({
    vod: [media('t', MediaType.Title, 60), media('found', MediaType.Title), media('s', MediaType.Series)],
  });
  const common = {poster: 'http://image/480x640', productionYear: 1999, isBlocked: false};
  expect(title).toEqual([
    {id: 't', name: 'name of t', isSeries: false, duration: 60_000, ...common},
    {id: 'found', name: 'name of found', isSeries: false, duration: 90_000, ...common},
    {id: 's', name: 'name of s', isSeries: true, duration: 0, ...common},
  ]);
  expect(others).toEqual({event: [], channel: [], recording: []});
});
