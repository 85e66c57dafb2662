/*
 * Gives access to everything in the catalogue, by index, as whole lists or by uid. Assets are
 * created on first demand and then kept, so lists, relations and lookups share the same objects,
 * and a change to one would show everywhere. assetByUid, wholeEvent and workOf call one another,
 * since an event needs the work it shows and that work is found by its uid. They may stand in any
 * order here because none runs while the module loads.
 */
import type {Asset} from './Asset.ts';
import {createFilm, filmCount, unlistedFilms} from './films.ts';
import {eventAsset, programmeByUid, type Programme} from './guide.ts';
import {createLiveEvent, createSport, slotOf} from './liveEvents.ts';
import {createReel, reelCount} from './reels.ts';
import {createEpisode, createSeason, createSeries, episodesOf, seasonsOf, seriesCount} from './series.ts';
import {createShow, shows} from './shows.ts';
import {createStation, stationUid} from './stations.ts';
import {memoised, without} from './tools.ts';

export const film = memoised(createFilm);
export const series = memoised(createSeries);
export const show = memoised(createShow);
export const station = memoised(createStation);
export const reel = memoised(createReel);

const range = (count: number) => Array.from({length: count}, (_, index) => index);

/**
 * The value is made at the first call, not at load. Nothing is stored if `create` throws, so the
 * next call tries again.
 */
export const once = <T>(create: () => T) => {
  let created: T | undefined;
  return () => (created ??= create());
};

export const allFilms = once(() => range(filmCount).map(film));
export const allSeries = once(() => range(seriesCount).map(series));
export const allShows = once(() => shows.map((_, index) => show(index)));
export const allReels = once(() => range(reelCount).map(reel));
export const allStations = (count: number) => range(count).map(station);

/**
 * Indexes count from 0 but seasons from 1, hence the `season + 1`; the episodes below do the same.
 */
export const seasonsOfSeries = memoised((index: number) =>
  range(seasonsOf(index)).map(season => createSeason(series(index), season + 1)),
);
export const episodesOfSeries = memoised((index: number) =>
  range(seasonsOf(index)).flatMap(season =>
    range(episodesOf(index, season + 1)).map(episode =>
      createEpisode(series(index), index, season + 1, episode + 1),
    ),
  ),
);
export const allEpisodes = once(() => range(seriesCount).flatMap(episodesOfSeries));

/** "series-07-s2-e03" belongs to the series with index 6. */
export const seriesIndexOf = (uid: string) => Number(/^series-(\d+)/.exec(uid)?.[1] ?? 0) - 1;

/**
 * Turns the number in a uid into an index: "007" gives 6. Missing text or letters give NaN, which
 * fails both comparisons and so ends as undefined, as do "0" and numbers above the count.
 */
const inRange = (text: string | undefined, count: number) => {
  const index = Number(text) - 1;
  return index >= 0 && index < count ? index : undefined;
};

const at = (create: (index: number) => Asset, text: string | undefined, count: number) => {
  const index = inRange(text, count);
  return index === undefined ? undefined : create(index);
};

/**
 * Kept by uid, so an asset that many events show is shortened once.
 */
const briefs = new Map<string, Asset>();

/** A title without what only its own page needs: what lists, events and relations carry. */
const brief = (asset: Asset): Asset => {
  let made = briefs.get(asset.uid);
  if (!made) {
    // The season is the one relation that survives, so an episode in a list can still name its
    // season.
    const season = asset.relations?.['episode-season'];
    made = {
      ...without(asset, 'actors', 'directors', 'longDescription', 'externalIds', 'relations'),
      ...(season ? {relations: {'episode-season': season}} : {}),
    };
    briefs.set(asset.uid, made);
  }
  return made;
};

/**
 * A programme whose work cannot be found is an error in the catalogue's own data, so it throws
 * rather than answer an event without content.
 */
const workOf = (programme: Programme) => {
  const work = assetByUid(programme.work);
  if (!work) {
    throw new Error(`${programme.uid} shows ${programme.work}, which does not exist`);
  }
  return work;
};

/** The event as the guide's grid answers it. */
export const gridEvent = (programme: Programme): Asset => eventAsset(programme, brief(workOf(programme)));

/** The event as it stands alone, with its station. */
export const wholeEvent = (programme: Programme): Asset => {
  const event = eventAsset(programme, workOf(programme));
  // Only three members of the station are copied, which keeps the relation small.
  const {uid, assetType, title} = station(programme.station);
  return {...event, relations: {...event.relations, 'event-epg-station': [{uid, assetType, title}]}};
};

const trailer = (filmId: string) => assetByUid(filmId)?.relations?.trailer?.[0];

/** Everything that was ever given out can be asked for again by its uid. */
export const assetByUid = (uid: string, stationCount = Infinity): Asset | undefined => {
  // Only the first two parts count here: "series-07-s2-e03" gives 'series' and '07', and the full
  // uid is compared later.
  const [kind, number] = uid.split('-');
  switch (kind) {
    case 'movie':
      // The unlisted films have numbers above filmCount, so `at` gives undefined for them and the
      // search takes over.
      return at(film, number, filmCount) ?? unlistedFilms.find(asset => asset.uid === uid);
    case 'show':
      return at(show, number, shows.length);
    case 'reel':
      return at(reel, number, reelCount);
    case 'station': {
      const index = inRange(number, stationCount);
      // The number alone is not enough for a station: the whole uid has to match.
      return index === undefined || stationUid(index) !== uid ? undefined : station(index);
    }
    case 'trailer':
      // What follows the prefix is the film's uid, so "trailer-movie-001" is read from the
      // relations of movie-001.
      return trailer(uid.slice('trailer-'.length));
    case 'event': {
      const programme = inRange(number, stationCount) === undefined ? undefined : programmeByUid(uid);
      return programme && wholeEvent(programme);
    }
    case 'series': {
      // The limit is one above seriesCount, so one series that allSeries leaves out can still be
      // asked for.
      const index = inRange(number, seriesCount + 1);
      return index === undefined
        ? undefined
        : [series(index), ...seasonsOfSeries(index), ...episodesOfSeries(index)].find(
            asset => asset.uid === uid,
          );
    }
    case 'live':
    case 'sport': {
      const slot = slotOf(uid);
      return slot === undefined ? undefined : kind === 'sport' ? createSport(slot) : createLiveEvent(slot);
    }
    default:
      return undefined;
  }
};
