/*
 * Derives live events from the clock: time is cut into slots of two hours, and the slot number
 * alone determines kind, names, pictures and whether the event is paid. Nothing is stored, so an
 * event can be made again from the number in its uid. createLiveEvent makes the event that is
 * played and, unless it is a concert, relates it to the match from createSport for the same slot.
 */
import {here} from '../http/answers.ts';
import type {Asset} from './Asset.ts';
import {dice} from './dice.ts';
import {genreTerms} from './genres.ts';
import {hour} from './guide.ts';
import {person, surnames} from './people.ts';
import {pictures} from './pictures.ts';
import {isoTime} from './tools.ts';

/** Every two hours an event begins, so that one is always live. */
const slotLength = 2 * hour;

/** Of one word, since a banner gives a match one line. */
const clubs =
  'Harbour,Northgate,Rovers,Valdora,Stars,Athletic,Foundry,Riverside,Castelnova,Prisma,Tamarind,Wanderers'.split(
    ',',
  );

/**
 * Slots go through these in turn, so each kind comes back after twelve hours. The flag teams
 * decides whether clubs or surnames compete.
 */
const kinds = [
  {sport: 'Football', competition: 'Meridian League', place: 'Harbour Stadium', teams: true},
  {sport: 'Tennis', competition: 'Open Masters', place: 'Centre Court', teams: false},
  {sport: 'Basketball', competition: 'Continental Cup', place: 'Foundry Arena', teams: true},
  {sport: undefined, competition: 'Summer Stage', place: 'Kingsmead Park', teams: false},
  {sport: 'Boxing', competition: 'World title fight', place: 'The Ring, Northgate', teams: false, paid: true},
  {sport: 'Ice hockey', competition: 'Winter League', place: 'Ice Palace', teams: true},
];

/**
 * Slot 10 is 10 % 6 = 4, the boxing. A negative or fractional slot finds no kind and throws.
 */
const kindOf = (slot: number) => {
  const kind = kinds[slot % kinds.length];
  if (!kind) {
    throw new Error(`No live event ${slot}`);
  }
  return kind;
};

const liveEventUid = (slot: number) => `live-event-${slot}`;
export const slotAt = (time: number) => Math.floor(time / slotLength);

/**
 * An event and its match share the slot number, so either uid will do; any other gives undefined.
 */
export const slotOf = (uid: string) => {
  const slot = /^(?:live-event|sport)-(\d+)$/.exec(uid)?.[1];
  return slot === undefined ? undefined : Number(slot);
};

/**
 * The uid of a match has a slot too, but only the event itself can be paid for.
 */
export const isPayPerView = (uid: string) => {
  const slot = slotOf(uid);
  return uid.startsWith('live-event') && slot !== undefined && kindOf(slot).paid === true;
};

export const isLiveAt = (slot: number, time: number) => slotAt(time) === slot;

/**
 * Title and teams are drawn separately, and agree because both use dice seeded with the same text.
 */
const participants = (slot: number) => dice(`match ${slot}`).some(kindOf(slot).teams ? clubs : surnames, 2);

const titleOf = (slot: number) =>
  kindOf(slot).sport === undefined
    ? `${person(dice(`concert ${slot}`))} live`
    : participants(slot).join(' – ');

/** Names alone, which need no translation. */
const whereOf = (slot: number) => `${kindOf(slot).competition} · ${kindOf(slot).place}`;

/**
 * The first participant counts as the home side, also where surnames stand in for clubs.
 */
export const createSport = (slot: number): Asset => {
  const {sport = 'Concert', competition, place, teams} = kindOf(slot);
  const uid = `sport-${slot}`;
  return {
    uid,
    assetType: 'sport',
    title: titleOf(slot),
    description: whereOf(slot),
    sportsName: sport,
    competitionName: competition,
    stadiumName: place,
    featured: slot % 5 === 0,
    postponed: false,
    season: {content: '2026/27'},
    ...(teams ? {teamType: slot % 4 < 2 ? 'Women' : 'Men'} : {}),
    teams: participants(slot).map((name, index) => ({name, isHome: index === 0})),
    externalResources: pictures(uid, 'team-0-logo', 'team-1-logo'),
  };
};

/** Free events bring their streams along; paid ones are played with a ticket. */
export const createLiveEvent = (slot: number): Asset => {
  const {sport, paid} = kindOf(slot);
  const uid = liveEventUid(slot);
  // A paid event still names its stream type but leaves out the address.
  const stream = (streamType: string, manifest: string) => ({
    id: streamType,
    metadata: {streamType, ...(paid ? {} : {cdnUrl: `${here}/streams/live/${uid}/${manifest}`})},
  });
  // An event ends at the moment when the next slot begins, so there is neither gap nor overlap.
  return {
    uid,
    assetType: 'live-event',
    title: titleOf(slot),
    description: whereOf(slot),
    longDescription: whereOf(slot),
    startTime: isoTime(slot * slotLength),
    endTime: isoTime((slot + 1) * slotLength),
    duration: slotLength / 1000,
    countryOfEvent: 'PL',
    languageOfEvent: 'en',
    language: 'en',
    taxonomyTerms: genreTerms(sport === undefined ? 'music' : 'sport'),
    externalResources: {
      ...pictures(uid, 'horizontal', 'vertical', 'background'),
      stream: [stream('m3u8', 'index.m3u8')],
    },
    ...(sport === undefined ? {} : {relations: {'event-related-asset': [createSport(slot)]}}),
  };
};
