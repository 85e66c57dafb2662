/*
 * Plans the advertisement breaks of a stream and describes them to players as a VMAP document with
 * VAST inside. `breaksOf` places the breaks in stream time, so each start counts the
 * advertisements before it; `isInBreak` tests a second against that list, and `vmap` writes the
 * list out as XML. The session given to `vmap` is handed down to the beacon queries, so that a
 * reported event names both its advertisement and its session.
 */
import {fragmentLength} from './loops.ts';

interface Advert {
  id: string;
  title: string;
  duration: number;
  /** After how many seconds it may be skipped. */
  skipAfter?: number;
}

interface AdvertBreak {
  id: string;
  /** Second of the stream, advertisements included. */
  start: number;
  adverts: Advert[];
}

const opening: Advert[] = [
  {id: 'ad-coffee', title: 'Harbour Coffee', duration: 14, skipAfter: 5},
  {id: 'ad-trains', title: 'Slow Trains', duration: 16},
];
const middle: Advert[] = [{id: 'ad-bikes', title: 'Foundry Bikes', duration: 30}];

export const lengthOf = ({adverts}: AdvertBreak) => adverts.reduce((sum, {duration}) => sum + duration, 0);

const closing: Advert[] = [{id: 'ad-garden', title: 'Kingsmead Gardens', duration: 6}];

/** The film and the episode that end with advertisements too. */
export const hasClosingBreak = (uid: string) => uid === 'movie-009' || uid === 'series-02-s1-e02';

/** One break before the film, one at half-time, and perhaps one after it. */
export const breaksOf = (uid: string, filmDuration: number): AdvertBreak[] => {
  const first = {id: '-1', start: 0, adverts: opening};
  // Rounded down to a whole fragment, so that the break falls between two fragments: 95 seconds
  // give floor(95 / 2 / 2) * 2 = 46, not 47.5.
  const half = Math.floor(filmDuration / 2 / fragmentLength) * fragmentLength;
  const second = {id: '1', start: lengthOf(first) + half, adverts: middle};
  // Both earlier breaks and the whole film lie before it: 30 + 30 + 95 = 155 for a film of 95
  // seconds.
  const last = {id: '-2', start: lengthOf(first) + lengthOf(second) + filmDuration, adverts: closing};
  return hasClosingBreak(uid) ? [first, second, last] : [first, second];
};

/**
 * The end is exclusive: an opening of 30 seconds covers 0 up to but not including 30.
 */
export const isInBreak = (breaks: AdvertBreak[], second: number) =>
  breaks.some(entry => second >= entry.start && second < entry.start + lengthOf(entry));

/**
 * Cuts `HH:MM:SS.mmm` out of an ISO date: 76 becomes 00:01:16.000. The hours start again at 24.
 */
const clock = (seconds: number) => new Date(seconds * 1000).toISOString().slice(11, 23);

const tracked = [
  'start',
  'firstQuartile',
  'midpoint',
  'thirdQuartile',
  'complete',
  'playerExtend',
  'playerCollapse',
  'progress',
];
/**
 * These two stand apart because `vast` gives them elements of their own instead of `Tracking`
 * entries.
 */
export const beaconEvents = [...tracked, 'impression', 'error'];

interface AdvertSession {
  id: string;
  /** Of the stream. */
  address: string;
}

const query = (event: string, {id}: Advert, session: AdvertSession) =>
  `event=${event}&ad=${id}&adSession=${encodeURIComponent(session.id)}`;

/** Beacons come back to the address of the stream; of the address given here only the query counts. */
const beacon = (event: string, advert: Advert, session: AdvertSession) =>
  `<![CDATA[https://adverts.kavrin.example/track?${query(event, advert, session)}]]>`;

const vast = (advert: Advert, sequence: number, session: AdvertSession) => {
  const {id, title, duration, skipAfter} = advert;
  const tracking = tracked
    .map(event => {
      const offset = event === 'progress' ? ' offset="00:00:05"' : '';
      return `<Tracking event="${event}"${offset}>${beacon(event, advert, session)}</Tracking>`;
    })
    .join('');
  // The error address gets its `?` here, so `session.address` has to come without a query. The
  // player fills in `[ERRORCODE]`; the two brackets after it belong to the end of the CDATA
  // section.
  return (
    `<Ad id="${id}" sequence="${sequence}"><InLine><AdSystem>Kavrin</AdSystem><AdTitle>${title}</AdTitle>` +
    `<Error><![CDATA[${session.address}?${query('error', advert, session)}&code=[ERRORCODE]]]></Error>` +
    `<Impression>${beacon('impression', advert, session)}</Impression><Creatives><Creative id="${id}">` +
    `<Linear${skipAfter === undefined ? '' : ` skipoffset="${clock(skipAfter)}"`}><Duration>${clock(duration)}</Duration>` +
    `<TrackingEvents>${tracking}</TrackingEvents><MediaFiles><MediaFile delivery="streaming" type="application/dash+xml" ` +
    `width="1280" height="720"><![CDATA[https://adverts.kavrin.example/${id}.mpd]]></MediaFile></MediaFiles>` +
    `</Linear></Creative></Creatives></InLine></Ad>`
  );
};

export const vmap = (breaks: AdvertBreak[], session: AdvertSession) =>
  '<?xml version="1.0" encoding="UTF-8"?>' +
  '<vmap:VMAP xmlns:vmap="http://www.iab.net/videosuite/vmap" version="1.0" timeOffset="0" type="static">' +
  breaks
    .map(
      ({id, start, adverts}) =>
        `<vmap:AdBreak timeOffset="${clock(start)}" breakType="linear" breakId="${id}">` +
        `<vmap:AdSource id="${id}" allowMultipleAds="true"><vmap:VASTAdData><VAST version="3.0">` +
        adverts.map((advert, index) => vast(advert, index + 1, session)).join('') +
        '</VAST></vmap:VASTAdData></vmap:AdSource></vmap:AdBreak>',
    )
    .join('') +
  '</vmap:VMAP>';
