import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {installMw} from '@/testing/installMw';
import {
  FeedbackType,
  pageFromJson,
  parseFeedbackPageResponse,
  parseTextPageResponse,
  parseWelcomePage,
} from './pageMapper';

const customer = {isAnonymous: false};
beforeEach(() => {
  customer.isAnonymous = false;
  installMw({customer});
});
afterEach(() => void vi.useRealTimers());

type Json = Record<string, unknown>;

const parse = (components: Json[]) => {
  const page = pageFromJson({slug: 'page', components});
  if (!page) throw new TypeError('no page');
  return page;
};
const componentsOf = (components: Json[]) => parse(components).componentGroup[0]?.components ?? [];
const row = (
  type: string,
  references: unknown[],
  source = 'filter',
  data: Json = {},
  settings: Json = {},
) => ({
  type,
  data,
  dataSource: {type: source, references, settings},
});
const filtersOf = (component: Json) => {
  const [parsed] = componentsOf([component]);
  return parsed && 'filters' in parsed.dataSource ? parsed.dataSource.filters : undefined;
};

it('shows only the area of the first component', () => {
  const [main, footer] = ['main', 'footer'].map(placeholder => ({placeholder, ...row('grid', ['1'])}));
  const [group, ...others] = parse([main, footer, main] as Json[]).componentGroup;
  expect([group?.title, group?.components.length, others]).toEqual(['main', 2, []]);
  expect(pageFromJson({title: 'without a slug'})).toBeNull();
  expect(parse([]).componentGroup).toEqual([{title: '', components: []}]);
});

it.each([
  [['', 'main', 'main'], 'main', 2],
  [[null, 'main'], 'main', 1],
  [['', 'main'], '', 1],
  [['', 'main', ''], '', 2],
])('of the areas %j, whose first is not named, it shows %j', (areas, title, length) => {
  const components = areas.map(placeholder => placeholder !== null && {placeholder, ...row('grid', ['1'])});
  const page = pageFromJson({slug: 'page', components});
  expect(page?.componentGroup).toMatchObject([{title, components: {length}}]);
});

describe('rows', () => {
  it.each([
    ['swimlane', 0, 5],
    ['hotspot', 30, 0],
  ])('caches a %s for %i minutes and refreshes it every %i', (type, cache, refresh) => {
    const data = {autoRefreshTimeInMinutes: 5, itemsLimit: 3};
    const [component] = componentsOf([row(type, ['1'], 'filter', data, {cacheTimeInMinutes: 30})]);
    expect(component).toMatchObject({
      dataSource: {filters: [{value: '1', cacheTimeInMinutes: cache}]},
      settings: {itemsLimit: 3, autoRefreshTimeInMinutes: refresh},
    });
  });

  it('lets a special filter in front stand alone', () => {
    expect(filtersOf(row('swimlane', ['Watchlist', 12], 'node'))).toMatchObject([{value: 'Watchlist'}]);
    expect(filtersOf(row('swimlane', [12, 'Watchlist'], 'nodes'))).toMatchObject([
      {value: '12', isSpecial: false, aliasType: 'VodBackOfficeId'},
      {value: 'Watchlist', isSpecial: true},
    ]);
  });

  it('offers anonymous customers no lists of their own', () => {
    customer.isAnonymous = true;
    expect(componentsOf([row('swimlane', ['RentedAssets'], 'specialFilter')])).toEqual([]);
    expect(filtersOf(row('swimlane', ['ContinueWatching'], 'specialFilter'))).toHaveLength(1);
    const custom = (specialFilter: string) => ({type: 'custom', data: JSON.stringify({specialFilter})});
    expect(componentsOf([custom('Watchlist'), custom('OsSdk')])).toHaveLength(1);
  });

  it('asks live events for the days ahead', () => {
    vi.useFakeTimers({now: new Date(2024, 2, 1, 12)});
    const [component] = componentsOf([row('swimlane-live-events', ['1'])]);
    expect(Object.values(component?.settings?.filterParameters ?? {}).map(decodeURIComponent)).toEqual([
      '2024-03-01,2024-03-08',
      '2024-03-01,2024-03-08',
    ]);
    expect(component?.settings?.sorting).toEqual({type: 'live-startTime', ascending: true});
    vi.setSystemTime(new Date(2024, 2, 9, 12));
    const [later = ''] = Object.values(component?.settings?.filterParameters ?? {});
    expect(decodeURIComponent(later)).toBe('2024-03-09,2024-03-16');
  });

  it('numbers the recommendation rows of each kind', () => {
    const movies = row('swimlane', ['RecommendationsForWatchedMovie'], 'specialFilter');
    const genres = row('swimlane', ['RecommendationsForWatchedGenre'], 'specialFilter');
    const places = componentsOf([movies, genres, movies]).map(({dataSource}) =>
      'filters' in dataSource
        ? [dataSource.filters[0]?.index, dataSource.filters[0]?.requestedSwimlaneLimit]
        : [],
    );
    expect(places).toEqual([
      [0, 2],
      [0, 1],
      [1, 2],
    ]);
  });

  it('drops a row of broken data and keeps the page', () => {
    const osSdk = (parameters: string) => row('swimlane', [], 'osSdk', {}, {parameters});
    const components = componentsOf([osSdk('{broken'), osSdk('{"a":1}'), row('grid', ['1'])]);
    expect(components).toHaveLength(2);
    expect(components[0]).toMatchObject({
      dataSource: {type: 'specialFilter', filters: [{value: 'OsSdk', isSpecial: true}]},
      settings: {directPlayback: true, osSdkParameters: {a: 1}},
    });
  });

  it.each([
    ['no references', row('swimlane', [])],
    ['a menu as source', row('swimlane', ['1'], 'menu')],
    ['a filter as menu', row('grid-menu', ['1'], 'filter')],
    ['an unsupported type', row('banner', ['1'])],
    ['an unknown type', row('carousel', ['1'])],
    ['a welcome without header', {type: 'welcome-page', data: {}, dataSource: {}}],
    ['a menu without a slug', {type: 'menu', data: 'menu'}],
    ['broken custom data', {type: 'custom', data: '{'}],
  ])('drops a component with %s', (_case, component) => expect(componentsOf([component])).toEqual([]));

  it.each([
    [
      {type: 'menu', data: '/menu/kids'},
      {type: 'menu', menuSlug: 'kids'},
    ],
    [
      {type: 'content', data: 'x', extraData: 'y'},
      {type: 'content', data: 'x', extraData: 'y'},
    ],
    [
      {type: 'filterng', data: 'f', tags: ['cache-time-in-minutes:15']},
      {type: 'filter', filters: [{value: 'f', cacheTimeInMinutes: 15, isPersonal: false}]},
    ],
    [
      {type: 'corvana_node', data: '{"id":"n"}', tags: ['is-personalized:True']},
      {type: 'node', filters: [{value: 'n', aliasType: 'VodBackOfficeId', isPersonal: true}]},
    ],
  ])('reads the older form %j', (component, dataSource) =>
    expect(componentsOf([component])).toMatchObject([{dataSource}]),
  );
});

describe('special pages', () => {
  const text = row('text-box', ['<p>Hi</p>'], 'content');
  const reasons = {type: 'feedback-page', data: {feedbackReasons: [{name: 'a'}]}, dataSource: {}};
  const welcome = {type: 'welcome-page', data: {header: 'H', richTextDescription: 'D'}, dataSource: {}};
  const legacy = {type: 'welcome-screen', data: {header: 'H', description: 'D'}, dataSource: {}};
  const named = (component: Json) => ({placeholder: 'main', ...component});

  it('reads texts and feedback from named areas only', () => {
    expect(parseTextPageResponse(parse([named(text)]))).toBe('<p>Hi</p>');
    expect(parseTextPageResponse(parse([text]))).toBeNull();
    expect(parseFeedbackPageResponse(parse([named(text), named(reasons)]))).toEqual({
      type: FeedbackType.Reasons,
      reasons: [{name: 'a'}],
    });
    expect(parseFeedbackPageResponse(parse([named(text)]))).toEqual({
      type: FeedbackType.Message,
      message: '<p>Hi</p>',
    });
    expect(parseFeedbackPageResponse(parse([text, reasons]))).toEqual({type: FeedbackType.None});
  });

  it('reads both forms of the welcome page, from any area', () => {
    const shown = {header: 'H', images: [], showSignUpSignInButton: true};
    expect(parseWelcomePage(parse([legacy, welcome]))).toMatchObject({...shown, richTextDescription: 'D'});
    expect(parseWelcomePage(parse([legacy, text]))).toEqual({
      ...shown,
      description: 'D',
      richTextDescription: '<p>Hi</p>',
      link: '',
    });
    expect(parseWelcomePage(parse([text]))).toBeNull();
  });
});
