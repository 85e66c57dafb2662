/*
 * Decides which assets stand in each row, banner and category of the pages. Each name maps to a
 * function of the time and the number of stations, which runs only when contentOf is asked for
 * that name, so what is on now or coming up follows the clock. Most functions are put together
 * from small makers that take a test, a theme or an hour. The assets themselves come from the
 * catalogue and are shared, so filters select and sort but do not change them.
 */
import type {Asset} from './Asset.ts';
import {allFilms, allReels, allSeries, allStations, film, station, wholeEvent} from './catalogue.ts';
import {genres} from './genres.ts';
import {day, hour, programmesBetween} from './guide.ts';
import {createLiveEvent, slotAt} from './liveEvents.ts';
import {titled} from './pictures.ts';
import {plans, saleOf} from './products.ts';
import {stationAt, type Theme} from './stations.ts';

export interface FilterContext {
  now: number;
  /**
   * How many stations there are for this request; filters that show stations or their programmes
   * do not go beyond it.
   */
  stations: number;
}

type Filter = (context: FilterContext) => Asset[];

/**
 * An asset without genre terms counts as having none, so the test is false instead of failing.
 */
const hasGenre = (genre: string) => (asset: Asset) => genre in (asset.taxonomyTerms?.genres ?? {});
/**
 * Sorts a copy, which matters because allFilms gives out the same array each time. Assets without
 * a year count as 0 and come last; equal years keep their order.
 */
export const newest = (assets: Asset[]) =>
  assets.toSorted((a, b) => (b.releaseYear ?? 0) - (a.releaseYear ?? 0));
const isForChildren = hasGenre('family');
const films = (test: (asset: Asset) => boolean) => () => newest(allFilms().filter(test));

const stationsOf =
  (...themes: Theme[]) =>
  ({stations}: FilterContext) =>
    allStations(stations).filter((_, index) => themes.includes(stationAt(index).theme));

/** What a few channels show at a time of the day, counted from last midnight. */
const programmesAt =
  (offset: number, count: number) =>
  ({now, stations}: FilterContext) => {
    // A negative offset reaches into the day before: -5 hours is 19:00 yesterday, the same hour
    // that `tonight` shows for today.
    const time = Math.floor(now / day) * day + offset;
    return Array.from({length: Math.min(count, stations)}, (_, index) => index)
      .flatMap(index => programmesBetween(index, time, time, now))
      .map(wholeEvent);
  };

/**
 * Looks at 84 slots in a row from the current one and tests afterwards, so a strict test gives a
 * shorter list rather than looking further ahead.
 */
const upcoming =
  (test: (asset: Asset) => boolean): Filter =>
  ({now}) =>
    Array.from({length: 84}, (_, index) => createLiveEvent(slotAt(now) + index)).filter(test);

/** Contents of the rows, banners and categories of the pages, by the name under which the pages ask for them. */
const filters: Record<string, Filter> = {
  films: films(() => true),
  'new-films': () => newest(allFilms()).slice(0, 40),
  'top-films': () => allFilms().filter((_, index) => index % 23 === 2),
  'free-films': films(asset => saleOf(asset) === 'free'),
  'film-store': films(asset => saleOf(asset) === 'transaction'),
  'kids-films': films(isForChildren),
  concerts: films(hasGenre('music')),
  documentaries: films(hasGenre('documentary')),
  series: () => allSeries(),
  'new-series': () => newest(allSeries()).slice(0, 20),
  'kids-series': () => allSeries().filter(isForChildren),
  'hero-films': ({stations}) => [
    titled(film(6)),
    station(0),
    titled(film(62)),
    station(Math.min(23, stations - 1)),
    titled(film(13)),
    titled(film(29)),
  ],
  'film-of-the-week': () => [film(25), film(52), film(5), film(91)],
  'kids-heroes': () => [film(8), film(20), film(32), film(44)].map(titled),
  'channels-tv': stationsOf('general', 'news'),
  'channels-kids': stationsOf('kids'),
  'channels-sport': stationsOf('sport'),
  'channels-fast': stationsOf('fast'),
  'on-now': context =>
    Array.from({length: Math.min(24, context.stations)}, (_, index) => index)
      .flatMap(index => programmesBetween(index, context.now, context.now, context.now))
      .map(wholeEvent),
  tonight: programmesAt(19 * hour, 24),
  'last-night': programmesAt(-5 * hour, 24),
  'live-events': upcoming(() => true),
  sports: upcoming(hasGenre('sport')),
  'pay-per-view': upcoming(asset => saleOf(asset) === 'transaction'),
  reels: () => allReels(),
  'recommended-films': () => allFilms().filter((_, index) => index % 19 === 4),
  ...Object.fromEntries(
    Object.keys(genres).flatMap((genre): [string, Filter][] => [
      [`films-${genre}`, films(hasGenre(genre))],
      [`series-${genre}`, () => allSeries().filter(hasGenre(genre))],
    ]),
  ),
  ...Object.fromEntries(
    plans.map(({id}): [string, Filter] => [
      `plan-${id}`,
      id === 'sport'
        ? stationsOf('sport')
        : films(asset => saleOf(asset) === (id === 'main' ? 'plan' : 'premium')),
    ]),
  ),
};

export const filterNames = Object.keys(filters);

/** The contents of several filters one after the other, each asset once; nothing when a name is unknown. */
export const contentOf = (names: string[], context: FilterContext): Asset[] | undefined => {
  const found = names.map(name => filters[name]);
  // One unknown name voids the whole request, so a misspelt one does not pass as a shorter row.
  if (found.includes(undefined)) {
    return undefined;
  }
  const assets = found.flatMap(filter => filter?.(context) ?? []);
  // A single filter is passed on as it is, repeats included: with one station, 'hero-films' shows
  // station 0 twice. With several, a repeated uid keeps its first position but takes the object
  // that came last. An empty list of names gives an empty list.
  return found.length === 1 ? assets : [...new Map(assets.map(asset => [asset.uid, asset])).values()];
};
