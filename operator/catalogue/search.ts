/*
 * Finds assets whose texts contain all words of a phrase, type by type. Most types are filtered
 * straight from the catalogue's lists; for events the works are matched, and the guide says when
 * they run. The profile picks the texts that are searched, and the availability picks the time.
 */
import type {Asset, AssetType} from './Asset.ts';
import {
  allEpisodes,
  allFilms,
  allReels,
  allSeries,
  allShows,
  allStations,
  assetByUid,
  wholeEvent,
} from './catalogue.ts';
import type {FilterContext} from './filters.ts';
import {day, programmesBetween, type Programme} from './guide.ts';

export type SearchProfile = 'onlyTitle' | 'castAndCrew' | 'synopsis';
export type Availability = 'past-epg-events' | 'ongoing-epg-events' | 'future-epg-events';

/** Letters count, accents and capitals do not. */
const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();

/**
 * Without a profile, titles, call signs and names are searched, but not descriptions.
 */
const searchedTexts = (
  {title, callSign, actors, directors, description, longDescription}: Asset,
  profile?: SearchProfile,
) => {
  const people = [...(actors ?? []), ...(directors ?? [])];
  switch (profile) {
    case 'onlyTitle':
      return [title, callSign ?? ''];
    case 'castAndCrew':
      return people;
    case 'synopsis':
      return [title, description ?? '', longDescription ?? ''];
    default:
      return [title, callSign ?? '', ...people];
  }
};

/**
 * Words may stand in any order and inside longer words, but each must be found. Texts are joined
 * by line breaks so that no word matches across two of them. A blank phrase finds nothing.
 */
const matcher = (phrase: string, profile?: SearchProfile) => {
  const words = plain(phrase).split(/\s+/).filter(Boolean);
  return (asset: Asset) => {
    const text = plain(searchedTexts(asset, profile).join('\n'));
    return words.length > 0 && words.every(word => text.includes(word));
  };
};

/**
 * The guide also returns the programme on air at the edge of a range, so past and future need a
 * check of their own. For what is on now both times are equal, which the guide takes as that very
 * moment.
 */
const windows: Record<
  Availability,
  (now: number) => [from: number, to: number, holds: (event: Programme) => boolean]
> = {
  'past-epg-events': now => [now - 2 * day, now, event => event.end <= now],
  'ongoing-epg-events': now => [now, now, () => true],
  'future-epg-events': now => [now, now + 2 * day, event => event.start > now],
};

/** Searches the works first, then who shows them: two days back or ahead. */
const findEvents = (
  matches: (asset: Asset) => boolean,
  availability: Availability,
  {now, stations}: FilterContext,
) => {
  const [from, to, holds] = windows[availability](now);
  // The same work runs many times and on many stations, so each is looked up and matched once per
  // search.
  const known = new Map<string, boolean>();
  const isFound = ({work}: Programme) => {
    let found = known.get(work);
    if (found === undefined) {
      const asset = assetByUid(work);
      found = asset !== undefined && matches(asset);
      known.set(work, found);
    }
    return found;
  };
  // Events arrive station by station and are sorted by start across all of them; only those found
  // are made into whole assets.
  return Array.from({length: stations}, (_, index) => programmesBetween(index, from, to, now))
    .flat()
    .filter(event => holds(event) && isFound(event))
    .toSorted((a, b) => a.start - b.start)
    .map(wholeEvent);
};

const sources: Partial<Record<AssetType, (context: FilterContext) => Asset[]>> = {
  movie: allFilms,
  series: allSeries,
  show: allShows,
  episode: allEpisodes,
  reel: allReels,
  'epg-station': ({stations}) => allStations(stations),
};

export const search = (
  phrase: string,
  types: string[],
  context: FilterContext,
  {profile, availability}: {profile?: SearchProfile; availability?: Availability} = {},
): Asset[] => {
  const matches = matcher(phrase, profile);
  // Results follow the order of the types asked for, and a type without a source adds nothing.
  // Looking through the entries instead of indexing keeps names inherited by every object, such as
  // constructor, from counting as types.
  return types.flatMap(type =>
    type === 'epg-event'
      ? findEvents(matches, availability ?? 'ongoing-epg-events', context)
      : (Object.entries(sources)
          .find(([name]) => name === type)?.[1]?.(context)
          .filter(matches) ?? []),
  );
};
