/*
 * Lays out what each station shows, one whole day at a time, from dice seeded with the station and
 * the day number. A day is filled from midnight to midnight with films, episodes or shows that
 * suit the station's theme, then shows bound to certain hours are swapped, then a few named
 * stations get their flaws. Finished days stay in a shared map, which range queries and lookups by
 * uid both go through. A uid holds its station and start, so an event can be found again without
 * an index.
 */
import type {Asset} from './Asset.ts';
import {dice, type Dice} from './dice.ts';
import {
  episodesOf,
  episodeUid,
  genreOfSeries,
  minutesOf,
  seasonsOf,
  seriesCount,
  seriesUid,
} from './series.ts';
import {createFilm, filmCount, filmUid} from './films.ts';
import {shows} from './shows.ts';
import {genresOfTheme, stationAt, stationUid, type Theme} from './stations.ts';
import {isoTime, memoised} from './tools.ts';

/**
 * Times in the guide are in milliseconds; lengths of works and positions within a day are in
 * minutes until createDay converts them.
 */
export const minute = 60_000;
export const hour = 60 * minute;
export const day = 24 * hour;
/** The guide reaches this far into the past and into the future, and so does catch-up into the past. */
export const guideReach = 7 * day;

export interface Programme {
  uid: string;
  /**
   * Counted from zero, while the uid carries the number plus one.
   */
  station: number;
  /**
   * Whole minutes in milliseconds. The end is exclusive: when one programme follows another
   * directly, its start equals the earlier end.
   */
  start: number;
  end: number;
  /** Uid of what is shown. */
  work: string;
  live: boolean;
}

/**
 * Something to show that has no place in the day yet; createDay gives it its start and end.
 */
interface Choice {
  work: string;
  minutes: number;
  live?: boolean;
}

/**
 * Film durations are in seconds and are rounded up to five minutes: 5460 seconds are 18.2 steps of
 * 300, so 19 steps, or 95 minutes.
 */
const filmMinutes = memoised((index: number) => Math.ceil((createFilm(index).duration ?? 0) / 300) * 5);
const filmGenre = memoised(
  (index: number) => Object.keys(createFilm(index).taxonomyTerms?.genres ?? {})[0] ?? '',
);

/**
 * Draws from all films until one has an allowed genre, with the same dice, so each try moves on.
 * At least one film must fit, or the recursion has no end.
 */
const aFilm = (dice: Dice, allowed: string[]): Choice => {
  const index = dice.whole(0, filmCount - 1);
  return allowed.includes(filmGenre(index))
    ? {work: filmUid(index), minutes: filmMinutes(index)}
    : aFilm(dice, allowed);
};

/** Episodes run in order: each day the next two of a series. */
const someEpisodes = (dice: Dice, dayNumber: number, allowed: string[], recent: string[]): Choice[] => {
  // Series are handled by index, and the one beyond seriesCount is left out, so it never gets into
  // the guide.
  const matching = Array.from({length: seriesCount}, (_, index) => index).filter(index =>
    allowed.includes(genreOfSeries(index)),
  );
  // Recent works are episode uids, which begin with the uid of their series; so a whole series is
  // held back, not just one episode. If that leaves none, repeats are allowed.
  const fresh = matching.filter(index => !recent.some(work => work.startsWith(seriesUid(index))));
  const index = dice.one(fresh.length > 0 ? fresh : matching);
  // The season changes every five days and starts over after the last: on day 20000 a series of
  // three seasons is at 1 + 4000 % 3, season 2.
  const season = 1 + (Math.floor(dayNumber / 5) % seasonsOf(index));
  const count = episodesOf(index, season);
  // Counted from zero. With index 4 and ten episodes, day 20000 gives 40012 % 10 = 2, so episodes
  // 3 and 4; the day after gives 5 and 6. After the last episode comes the first.
  const first = (dayNumber * 2 + index * 3) % count;
  return [first, (first + 1) % count].map(episode => ({
    work: episodeUid(seriesUid(index), season, episode + 1),
    minutes: minutesOf(index),
  }));
};

/** Not again what has just been on. */
const aShow = (dice: Dice, allowed: string[], startMinute: number, recent: string[]): Choice => {
  const fitting = shows.filter(show => allowed.includes(show.genre));
  const fresh = fitting.filter(show => !recent.includes(show.uid));
  // News is live at any hour, sport only when it lasts at least 90 minutes and starts at 13:00
  // (minute 780) or later.
  const {uid, minutes, genre} = dice.one(fresh.length > 0 ? fresh : fitting);
  return {
    work: uid,
    minutes,
    live: genre === 'news' || (genre === 'sport' && minutes >= 90 && startMinute >= 780),
  };
};

/**
 * Returns one choice or a pair of episodes, to be shown in that order. The draws come from the
 * day's dice, so a draw added or removed here changes the rest of that day too.
 */
const nextChoices = (
  theme: Theme,
  dice: Dice,
  dayNumber: number,
  startMinute: number,
  recent: string[],
): Choice[] => {
  const allowed: string[] = genresOfTheme[theme];
  switch (theme) {
    case 'film':
      return [aFilm(dice, allowed)];
    case 'series':
      return someEpisodes(dice, dayNumber, allowed, recent);
    case 'kids':
      return dice.chance(0.6)
        ? someEpisodes(dice, dayNumber, allowed, recent)
        : [aShow(dice, allowed, startMinute, recent)];
    case 'general':
      // From 18:00 until before 21:00 a general station shows a film or two episodes, with the
      // genres of the film and series stations instead of its own.
      if (startMinute >= 1080 && startMinute < 1260) {
        return dice.chance(0.5)
          ? [aFilm(dice, genresOfTheme.film)]
          : someEpisodes(dice, dayNumber, genresOfTheme.series, recent);
      }
      return [aShow(dice, allowed, startMinute, recent)];
    default:
      return [aShow(dice, allowed, startMinute, recent)];
  }
};

/**
 * The start is written in minutes to base 36: midnight of day 20000 is minute 28800000, so the
 * first station has event-1-h5a80. programmeByUid reads this back, so both must change together.
 */
const eventUid = (station: number, start: number) => `event-${station + 1}-${(start / minute).toString(36)}`;

/** A show whose name tells a time leaves its place to another of its genre at all others. */
const atItsTime = (programme: Programme, index: number, all: Programme[]): Programme => {
  // With fractions: 6:30 is 6.5. A show may begin from the first hour of its range until just
  // before the second.
  const hourOfDay = (programme.start % day) / hour;
  const isOn = ({begins: [from, until]}: (typeof shows)[number]) => hourOfDay >= from && hourOfDay < until;
  const show = shows.find(({uid}) => uid === programme.work);
  // Films and episodes are not among the shows, so they stay as they are.
  if (!show || isOn(show)) return programme;
  const neighbours = [all[index - 1]?.work, all[index + 1]?.work];
  const others = shows.filter(
    other => other.genre === show.genre && isOn(other) && !neighbours.includes(other.uid),
  );
  // Only the work changes; uid, times and the live flag stay. The dice come from the uid and not
  // from the day, so a swap here does not disturb other draws.
  return {...programme, work: dice(programme.uid).one(others).uid};
};

/** On the channels that everybody sees first, what is too short for its title gives its time to the programme before. */
const withoutShortOnes = (programmes: Programme[]): Programme[] => {
  // The first programme stays however short it is, since there is none before it to take its time.
  const kept = programmes.filter(({start, end}, index) => index === 0 || end - start >= 25 * minute);
  const midnight = programmes.at(-1)?.end;
  // Each programme now runs until the next one kept. If 10:50 to 11:05 is dropped, the one from
  // 10:00 ends at 11:05; if the last is dropped, the one before it runs until midnight.
  return kept.map((each, index) => ({...each, end: kept[index + 1]?.start ?? midnight ?? each.end}));
};

/**
 * Fills the 1440 minutes without gaps and cuts at midnight, so that a day can be built without
 * knowing its neighbours.
 */
const createDay = (station: number, dayNumber: number): Programme[] => {
  const {theme} = stationAt(station);
  const throwing = dice(`${stationUid(station)} ${dayNumber}`);
  const programmes: Programme[] = [];
  let cursor = 0;
  while (cursor < 1440) {
    // Uids of the last four programmes of this day; nothing is carried over from the day before.
    const recent = programmes.slice(-4).map(({work}) => work);
    for (const {work, minutes, live = false} of nextChoices(theme, throwing, dayNumber, cursor, recent)) {
      // No scraps before midnight: what would leave less than a quarter of an hour runs until then.
      const end = cursor + minutes > 1425 ? 1440 : cursor + minutes;
      const start = dayNumber * day + cursor * minute;
      programmes.push({
        uid: eventUid(station, start),
        station,
        start,
        end: dayNumber * day + end * minute,
        work,
        live,
      });
      cursor = end;
      // The first of two episodes may reach midnight already. Without this the second would be
      // added with no length, at the start of the next day.
      if (cursor === 1440) {
        break;
      }
    }
  }
  return theme === 'general' ? withoutShortOnes(programmes) : programmes;
};

/** Real guides have flaws. Times are from the start of the day. */
const flaws: Record<string, (programmes: Programme[], midnight: number) => Programme[]> = {
  'Parliament Live': (programmes, midnight) =>
    withSlot(programmes, midnight + 9 * hour, midnight + 17 * hour, true),
  'Shop Window': (programmes, midnight) =>
    withSlot(programmes, midnight + 12 * hour, midnight + 13 * hour, false),
  'Nonstop Trains': (programmes, midnight) =>
    [6, 12, 18].reduce(
      (rest, start) => withSlot(rest, midnight + start * hour, midnight + (start + 1) * hour, false),
      programmes,
    ),
  'Radio Folk': () => [],
};

/** Clears that time of the day: its first programme takes all of it, or it stays empty. */
const withSlot = (programmes: Programme[], from: number, to: number, isFilled: boolean): Programme[] => {
  // A programme that runs into the slot is cut off where the slot begins.
  const before = programmes
    .filter(({start}) => start < from)
    .map(each => ({...each, end: Math.min(each.end, from)}));
  // The uid holds the start, so a moved programme needs a new one to be found again.
  const moved = (each: Programme, start: number) => ({...each, start, uid: eventUid(each.station, start)});
  // This is the programme on air when the slot begins. One from 8:40 to 9:30 keeps 8:40 to 9:00
  // and, under a second uid, also fills a slot from 9:00 to 17:00.
  const filling = programmes.filter(({end}) => isFilled && end > from).slice(0, 1);
  const after = programmes.filter(({end}) => end > to).map(each => moved(each, Math.max(each.start, to)));
  return [...before, ...filling.map(each => ({...moved(each, from), end: to})), ...after];
};

/**
 * When this many days are held, all are dropped at once; they are built again when asked for.
 */
const keptDays = 20_000;
const days = new Map<string, Programme[]>();

/**
 * Callers get the kept array itself, so they must not change it or its programmes.
 */
const dayOf = (station: number, dayNumber: number) => {
  const key = `${station} ${dayNumber}`;
  let programmes = days.get(key);
  if (!programmes) {
    if (days.size >= keptDays) {
      days.clear();
    }
    // Hours are put right before the flaws, which move programmes and give them new uids. A flaw
    // that returns an empty list leaves the day empty, as ?? falls back to the regular day only
    // where a station has no flaw.
    const regular = createDay(station, dayNumber).map(atItsTime);
    programmes = flaws[stationAt(station).name]?.(regular, dayNumber * day) ?? regular;
    days.set(key, programmes);
  }
  return programmes;
};

/** What runs on a station at some moment from `from` until before `to`; with both equal, what runs right then. */
export const programmesBetween = (station: number, from: number, to: number, now: number): Programme[] => {
  // The reach is cut to whole days: at noon of day 20000 it goes from day 19993 to day 20007, both
  // included. A range outside it finds nothing.
  const first = Math.max(Math.floor(from / day), Math.floor((now - guideReach) / day));
  const last = Math.min(Math.floor(to / day), Math.floor((now + guideReach) / day));
  const found: Programme[] = [];
  for (let dayNumber = first; dayNumber <= last; dayNumber++) {
    for (const programme of dayOf(station, dayNumber)) {
      // At exactly 20:00, with both times equal, a programme that ends then is out, and one that
      // begins then is let in by the second condition.
      if (programme.end > from && (programme.start < to || (from === to && programme.start === from))) {
        found.push(programme);
      }
    }
  }
  return found;
};

/**
 * The uid gives station and day, and the day is then searched for the exact uid. Text of another
 * form gives NaN and so undefined, as does a start at which nothing begins. The guide's reach is
 * not applied here.
 */
export const programmeByUid = (uid: string): Programme | undefined => {
  const [, stationText = '', startText = ''] = /^event-(\d+)-([0-9a-z]+)$/.exec(uid) ?? [];
  const start = parseInt(startText, 36) * minute;
  return Number.isFinite(start)
    ? dayOf(Number(stationText) - 1, Math.floor(start / day)).find(programme => programme.uid === uid)
    : undefined;
};

/**
 * Decides for events both whether they can be shifted in time and whether they get an end of
 * availability.
 */
export const hasCatchUp = (station: number) => {
  const {theme} = stationAt(station);
  return theme !== 'radio' && theme !== 'fast' && theme !== 'adult';
};

/** An EPG event around the asset that it shows. */
export const eventAsset = ({uid, station, start, end, live}: Programme, work: Asset): Asset => ({
  uid,
  assetType: 'epg-event',
  title: work.title,
  stationUid: stationUid(station),
  startTime: isoTime(start),
  endTime: isoTime(end),
  duration: (end - start) / 1000,
  isTimeshiftEnabled: hasCatchUp(station),
  ...(hasCatchUp(station) ? {TSTVAvailabilityEnd: isoTime(start + guideReach)} : {}),
  ...(live ? {live} : {}),
  ...(stationAt(station).theme === 'fast' ? {isFast: true} : {}),
  relations: {'event-related-asset': [work]},
});
