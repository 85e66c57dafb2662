/*
 * Answers the client's catalogue requests: single assets, relations, filters, phrase search,
 * recommendations, the programme grid and the profile's own lists. Most lists take the same path:
 * assets are gathered, narrowed by the parental rating header, sorted, and then handed to page,
 * which cuts, reduces and localizes them. Narrowing and sorting have to come before page, because
 * its total and its slice are taken from the list it receives. The clock and the number of
 * stations come from the run.
 */
import type {Asset} from '../catalogue/Asset.ts';
import {
  allFilms,
  allSeries,
  allStations,
  assetByUid,
  episodesOfSeries,
  gridEvent,
  seasonsOfSeries,
  seriesIndexOf,
} from '../catalogue/catalogue.ts';
import {contentOf} from '../catalogue/filters.ts';
import {programmesBetween} from '../catalogue/guide.ts';
import {isWithinRating} from '../catalogue/ratings.ts';
import {search, type Availability, type SearchProfile} from '../catalogue/search.ts';
import {stationUid} from '../catalogue/stations.ts';
import {languageOf, localized} from '../cms/localized.ts';
import {badRequest, notFound} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {listOf, oneOf, positive, text} from '../http/shape.ts';
import {accountOf, profileOf} from './session.ts';

const contextOf = ({run}: OperatorRequest) => ({now: run.now(), stations: run.settings.stations});

/**
 * Builds a test for assets from the request header; without the header everything passes.
 */
const ageFilter = (request: OperatorRequest) => {
  const header = request.header('x-parental-rating');
  if (header === undefined) {
    return () => true;
  }
  // The split is at the last comma, so the authority may contain commas itself: "a,b,12" gives
  // "a,b" and 12.
  const comma = header.lastIndexOf(',');
  const [authority, highest] = [header.slice(0, comma), header.slice(comma + 1)];
  // A programme is hidden as well when an asset it is related to is rated too high, even if its
  // own rating would pass.
  return (asset: Asset) =>
    isWithinRating(asset.parentalRatings, authority, highest) &&
    !(asset.relations?.['event-related-asset'] ?? []).some(
      ({parentalRatings}) => !isWithinRating(parentalRatings, authority, highest),
    );
};

const seasonOf = (asset: Asset) => asset.relations?.['episode-season']?.[0]?.number ?? 0;

/**
 * These keys are the fields a client may sort by. A missing value counts as 0 or as empty text, so
 * such assets come first in ascending order.
 */
const sortValues: Record<string, (asset: Asset) => number | string> = {
  title: ({title}) => title,
  releaseYear: ({releaseYear}) => releaseYear ?? 0,
  startTime: ({startTime}) => startTime ?? '',
  number: ({number}) => number ?? 0,
  seasonNumber: seasonOf,
};

/**
 * Text is compared by locale only if both sides are text; anything else is compared as numbers.
 */
const compare = (a: number | string, b: number | string) =>
  typeof a === 'string' && typeof b === 'string' ? a.localeCompare(b) : Number(a) - Number(b);

/** Orders come as "field-asc" or "field-desc", several of them joined by commas or given one by one. */
const sorted = (assets: Asset[], query: URLSearchParams) => {
  const orders = query
    .getAll('sort')
    .flatMap(value => value.split(','))
    .map(order => {
      // An order that does not fit the pattern leaves the field empty, finds no value and ends in
      // the same 400 as an unknown field.
      const [, field = '', direction] = /^(\w+)-(asc|desc)$/.exec(order) ?? [];
      const value = sortValues[field];
      if (!value) {
        throw badRequest(`Cannot sort by "${order}"`);
      }
      return {value, sign: direction === 'asc' ? 1 : -1};
    });
  // The first order that tells two assets apart decides, since || keeps a result other than 0.
  // With seasonNumber-asc,number-desc, episodes of one season fall to the second order. Full ties
  // keep their place, and toSorted leaves the given array untouched.
  return orders.length === 0
    ? assets
    : assets.toSorted((a, b) =>
        orders.reduce((result, {value, sign}) => result || sign * compare(value(a), value(b)), 0),
      );
};

/** "parameters[startTime:range]" keeps what starts on one of the days from the first to the last. */
const withinRanges = (assets: Asset[], query: URLSearchParams) => {
  let kept = assets;
  for (const [name, value] of query) {
    const [, parameter] = /^parameters\[(.+)\]$/.exec(name) ?? [];
    // Names outside parameters[...], such as page or sort, are not filters, and assetType is let
    // through without effect here. Any other parameter has to be a known range or the request
    // fails.
    if (parameter === undefined || parameter === 'assetType') {
      continue;
    }
    const field =
      parameter === 'startTime:range' ? 'startTime' : parameter === 'endTime:range' ? 'endTime' : undefined;
    const [from, to] = value.split(',');
    if (!field || !/^\d{4}-\d\d-\d\d$/.test(from ?? '') || !/^\d{4}-\d\d-\d\d$/.test(to ?? '')) {
      throw badRequest(`No such filter: ${name}=${value}`);
    }
    // Days written as year-month-day sort correctly as text, so the first ten characters are
    // enough. The range 2026-03-01,2026-03-02 keeps a start at 2026-03-02T23:30Z, as both ends
    // count. An asset without the time drops out, and a second range narrows the result of the
    // first.
    kept = kept.filter(asset => {
      const date = asset[field]?.slice(0, 10) ?? '';
      return date >= (from ?? '') && date <= (to ?? '');
    });
  }
  return kept;
};

/**
 * Kept whatever fields the client names; recentlyWatched reads uid from the reduced assets to find
 * their progress.
 */
const always = ['uid', 'assetType'];

/** Only the fields that were asked for. */
const reduced = (assets: Asset[], query: URLSearchParams) => {
  const fields = query.get('fields')?.split(',');
  return fields
    ? assets.map(asset =>
        Object.fromEntries(
          Object.entries(asset).filter(([name]) => fields.includes(name) || always.includes(name)),
        ),
      )
    : assets;
};

const page = (assets: Asset[], request: OperatorRequest, sizeName = 'size') => {
  const {query} = request;
  const size = positive(query, sizeName, 20);
  // Pages count from 1: page 3 of size 20 starts at index 40. A page past the end has empty
  // content but still the full total.
  const start = (positive(query, 'page', 1) - 1) * size;
  const content = reduced(assets.slice(start, start + size), query);
  return {content: localized(languageOf(request), content), totalElements: assets.length};
};

const known = (request: OperatorRequest, uid: string) => assetByUid(uid, request.run.settings.stations);

const wholeAsset = (request: OperatorRequest) => {
  const asset = known(request, request.param('uid'));
  // An asset above the allowed rating is answered exactly like one that does not exist.
  if (!asset || !ageFilter(request)(asset)) {
    throw notFound(`No asset ${request.param('uid')}`);
  }
  return asset;
};

const relations = (request: OperatorRequest) => {
  const asset = wholeAsset(request);
  const type = oneOf('episode', 'season')(request.query.get('assetType'), 'assetType');
  const index = seriesIndexOf(asset.uid);
  const isSeason = asset.assetType === 'season';
  if (asset.assetType !== 'series' && !isSeason) {
    return {content: [], totalElements: 0};
  }
  // A season has no seasons of its own. For its episodes, those of the whole series are fetched
  // and then narrowed by the uid of the season they point to.
  const items = type === 'season' ? (isSeason ? [] : seasonsOfSeries(index)) : episodesOfSeries(index);
  const own = isSeason
    ? items.filter(item => item.relations?.['episode-season']?.[0]?.uid === asset.uid)
    : items;
  return page(sorted(own, request.query), request);
};

const moreLikeThis = (request: OperatorRequest) => {
  const asset = wholeAsset(request);
  // A programme is judged by the first asset it is related to, for its genres and for what must
  // not be recommended; an asset without such a relation stands for itself.
  const related = asset.relations?.['event-related-asset']?.[0] ?? asset;
  const genres = Object.keys(related.taxonomyTerms?.genres ?? {});
  // Assets sharing more genres come first: for drama and crime, a film with both precedes a series
  // with one. Among equals series precede films, as they are listed first. The cut to 60 comes
  // before the age filter, so a strict rating can leave fewer.
  const alike = [...allSeries(), ...allFilms()]
    .map(other => ({
      other,
      shared: genres.filter(genre => genre in (other.taxonomyTerms?.genres ?? {})).length,
    }))
    .filter(({other, shared}) => shared > 0 && other.uid !== related.uid)
    .toSorted((a, b) => b.shared - a.shared)
    .slice(0, 60)
    .map(({other}) => other);
  return page(alike.filter(ageFilter(request)), request, 'limit');
};

const time = (query: URLSearchParams, name: string) => {
  const value = query.get(name) ?? '';
  // The pattern demands the closing Z, because Date.parse would read a time without it as local. A
  // fitting but impossible time, such as month 13, still gives NaN and is refused.
  const parsed = /^\d{4}-\d\d-\d\dT\d\d:\d\d(:\d\d)?(\.\d+)?Z$/.test(value) ? Date.parse(value) : NaN;
  if (Number.isNaN(parsed)) {
    throw badRequest(`"${name}" must be a time in UTC, such as 2026-03-01T20:15Z`);
  }
  return parsed;
};

const grid = (request: OperatorRequest) => {
  const {query, run} = request;
  const from = time(query, 'startTime');
  const to = time(query, 'endTime');
  const ids = text(query.get('stationIds'), 'stationIds').split(',');
  const channels = ids.flatMap(uid => {
    // station-3 becomes index 2. A uid of another form gives NaN, which fails the comparison with
    // 0, so it is left out without an error. Building the uid again from the index rejects other
    // spellings of the same number.
    const index = Number(/^station-(\d+)$/.exec(uid)?.[1]) - 1;
    return index >= 0 && index < run.settings.stations && stationUid(index) === uid
      ? [{uid, events: programmesBetween(index, from, to, run.now()).map(gridEvent)}]
      : [];
  });
  return localized(languageOf(request), channels);
};

const phrase = (request: OperatorRequest) => {
  const {query} = request;
  const types = text(query.get('parameters[assetType]'), 'parameters[assetType]').split(',');
  const profile = query.get('profile');
  const filter = query.get('globalFilter');
  // vod-only is not one of the availabilities below, so it is treated like an absent filter and no
  // availability is passed to search.
  const availability = filter === 'vod-only' ? null : filter;
  const found = search(request.param('phrase'), types, contextOf(request), {
    ...(profile === null
      ? {}
      : {profile: oneOf<SearchProfile>('onlyTitle', 'castAndCrew', 'synopsis')(profile, 'profile')}),
    ...(availability === null
      ? {}
      : {
          availability: oneOf<Availability>(
            'past-epg-events',
            'ongoing-epg-events',
            'future-epg-events',
          )(availability, 'globalFilter'),
        }),
  });
  return page(sorted(found.filter(ageFilter(request)), query), request);
};

const filter = (request: OperatorRequest) => {
  const names = request.param('names').split(',');
  const content = contentOf(names, contextOf(request));
  if (!content) {
    throw notFound(`No filter ${names.join(',')}`);
  }
  // contentOf gives nothing for unknown names, which is a 404 above; a known filter whose assets
  // are all hidden is an empty page instead.
  const visible = withinRanges(content.filter(ageFilter(request)), request.query);
  return page(sorted(visible, request.query), request);
};

const favourites = (request: OperatorRequest) => {
  const {favourites: entries} = profileOf(accountOf(request), request);
  // Entries whose asset is not found are skipped before paging, so they do not count in the total.
  const assets = entries.flatMap(({mediaId}) => known(request, mediaId) ?? []);
  const {content, totalElements} = page(assets, request);
  return {content: content.map(assetMetadata => ({assetMetadata})), totalElements};
};

const recentlyWatched = (request: OperatorRequest) => {
  const {recentlyWatched: uids, progress} = profileOf(accountOf(request), request);
  const assets = uids.flatMap(uid => known(request, uid) ?? []);
  const {content, totalElements} = page(assets, request);
  return {
    content: content.map(assetMetadata => ({
      assetMetadata,
      progress: progress.get(String(assetMetadata.uid)) ?? 0,
    })),
    totalElements,
  };
};

export const catalogueSearchRoutes: Routes = {
  'GET search/public/usercontext/epg/stations': ({run}) => allStations(run.settings.stations),
  'GET search/public/usercontext/epg/grid': grid,
  'GET search/public/usercontext/favourites': favourites,
  'GET search/public/usercontext/recently-watched': recentlyWatched,
  'GET search/public/asset/{uid}': request => localized(languageOf(request), wholeAsset(request)),
  'GET search/public/asset/{uid}/relations': relations,
  'POST search/public/asset-by-uids': request =>
    localized(
      languageOf(request),
      listOf(text)(request.json(), 'body').flatMap(uid => known(request, uid) ?? []),
    ),
  'GET search/public/filter/{names}': filter,
  'GET search/public/phrase/{phrase}': phrase,
  'GET search/public/recommendation/more-like-this/{uid}': moreLikeThis,
};
