/*
 * Tests how search answers are arranged: into rows for big screens, into the joined list of the
 * 'all' tab, and as a reason to send or skip a tab's follow-up request. Maps are built from lists
 * of ids, and items are reduced to a string of ids for comparison.
 */
import {expect, it} from 'vitest';
import {SearchSource, SortAllResultsBy} from '@/foundation/domain';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {getDefaultSearchSortings} from '@/mw/system/searchSortings';
import {installMw} from '@/testing/installMw';
import {getResultRows} from './resultRows';
import {getFollowUp, joinAllResults} from './searchTabs';

const found = (lists: Record<string, string[]>) =>
  new Map(Object.entries(lists).map(([key, ids]) => [key, ids.map(id => new TitleObject(id, id))]));
const idsOf = (items: readonly {id: string}[]) => items.map(({id}) => id).join('');

it.each([
  [
    ['all', 'channels', 'movies', 'tv'],
    ['tv sr', 'movies m', 'channels c'],
  ],
  [['all', 'movies'], ['movies m']],
])('makes rows for the tabs %j in the order of the answers', (tabs, rows) => {
  installMw({configuration: {enabledRelevanceSorting: true}});
  // 'epgPvr' comes first, which puts 'tv' in the first row, yet that row reads 'sr' because its
  // kind lists 'epgSummary' before 'epgPvr'.
  const map = found({epgPvr: ['r'], vod: ['m'], epgSummary: ['s'], channel: ['c']});
  const made = getResultRows(map, getDefaultSearchSortings(), tabs);
  expect(made.map(({tab, items}) => `${tab} ${idsOf(items)}`)).toEqual(rows);
});

it.each([
  [SortAllResultsBy.relevance, true, 'bcad'],
  [SortAllResultsBy.name, true, 'abcd'],
  [SortAllResultsBy.name, false, 'cbad'],
])('joins all results by %s, ascending %s, each once', (type, ascending, ids) => {
  // The id b is in both lists. By descending name they give c, b, a and d, b, and the second b is
  // dropped: 'cbad'.
  const map = found({vod: ['b', 'c', 'a'], reel: ['d', 'b']});
  expect(idsOf(joinAllResults(map, {type, ascending}))).toBe(ids);
});

it.each([
  ['all', {}, undefined],
  ['channels', {channel: ['c']}, {sources: [SearchSource.Channel]}],
  ['movies', {channel: ['c']}, {sources: [SearchSource.Vod], limit: 100}],
  ['movies', {vod: ['m']}, undefined],
  ['tv', {}, {sources: [SearchSource.Epg], limit: 33}],
  ['tv', {epgPast: ['p']}, undefined],
])('the tab %s, with %j answered, asks for %j', (tab, answered, request) => {
  // toEqual ignores undefined properties, so the channels request matches without naming its
  // limit.
  expect(getFollowUp(tab, found(answered))).toEqual(request);
});
