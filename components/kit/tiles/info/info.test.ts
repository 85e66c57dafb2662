/*
 * Checks the texts under a tile, from joining parts and naming days to the full list of sections
 * for each kind of media. The clock stands still at a fixed noon and the configuration is
 * installed afresh before each test, so expected days and formats don't depend on when the tests
 * run. Small builders make the media, and the tables vary one trait at a time.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Genre, Metadata, RecordingStatus, RecordingType, TitleType} from '@/foundation/domain';
import {i18n} from '@/i18n';
import {directionManager} from '@/i18n/direction';
import {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {TeamObject} from '@/mw/model/media/TeamObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {installMw} from '@/testing/installMw';
import {MediaTileType} from '../MediaTileType';
import {eventDateString, getEventTimeInfo} from './eventDates';
import {getEmojiFlag} from './getEmojiFlag';
import {joinMediaInfoSections, type JoinPosition} from './joinMediaInfoSections';
import {getInfoSections} from './mediaInfo';

/**
 * Months count from zero, so this is noon on 10 July 2026 in local time.
 */
const now = new Date(2026, 6, 10, 12);
/**
 * The given settings are spread last and win over the defaults. Passing undefined, as table rows
 * without settings do, falls back to the empty object.
 */
const configure = (configuration: object = {}, isPCEnabled = true) =>
  installMw({
    customer: {currentProfile: {isPCEnabled}},
    configuration: {
      timeFormat: 'HH:mm',
      dateFormat: 'DD/MM/YYYY',
      hideEpisodeMetadata: false,
      showEpisodeDuration: false,
      ...configuration,
    },
  });

beforeEach(() => {
  vi.useFakeTimers({now});
  configure();
});
afterEach(() => void vi.useRealTimers());

// The number counts the spaces on each side of the dot. An empty list stays empty even when a dot
// is asked for after it.
it.each<[string[], number, JoinPosition, string]>([
  [[], 1, 'after', ''],
  [['a'], 1, 'after', 'a • '],
  [['a', 'b'], 1, 'none', 'a • b'],
  [['a', 'b'], 2, 'before', '  •  a  •  b'],
])('joins %j', (sections, spaces, position, line) =>
  expect(joinMediaInfoSections(sections, spaces, position)).toBe(line),
);

// The mark goes before each part but not before the dots. The direction is shared state, so it is
// set back for the tests that follow.
it('marks every part in a right-to-left layout', () => {
  directionManager.setRtl(true);
  expect(joinMediaInfoSections(['a', 'b'])).toBe('\u200Fa • \u200Fb');
  directionManager.setRtl(false);
});

// The first two and the last two rows sit one millisecond apart around the exclusive bounds, where
// the wording changes from date to word and back.
it.each([
  [new Date(2026, 6, 9), '09/07/2026'],
  [new Date(2026, 6, 9, 0, 0, 0, 1), 'Yesterday'],
  [new Date(2026, 6, 10), 'Today'],
  [new Date(2026, 6, 10, 23, 59), 'Today'],
  [new Date(2026, 6, 11, 23, 59, 59, 998), 'Tomorrow'],
  [new Date(2026, 6, 11, 23, 59, 59, 999), '11/07/2026'],
])('the day of %s', (date, text) => expect(eventDateString(date, i18n.t)).toBe(text));

it('a time window, also from its end', () => {
  const span = {start: new Date(2026, 6, 10, 9, 5), end: new Date(2026, 6, 10, 10)};
  expect([getEventTimeInfo(span), getEventTimeInfo(span, true), getEventTimeInfo({})]).toEqual([
    '09:05 - 10:00',
    '10:00 - 09:05',
    '',
  ]);
});

// A lower-case code is accepted. XX has the right length but isn't a listed region, and GBR fails
// because only two letters match.
it.each([
  ['pt', '🇵🇹'],
  ['XX', undefined],
  ['GBR', undefined],
  ['', undefined],
])('the flag of "%s"', (code, flag) => expect(getEmojiFlag(code)).toBe(flag));

describe('a tile tells', () => {
  // The duration is in seconds: 3120 / 60 gives the 52min expected below. Of the two genres only
  // the first is shown, so Crime appears in no expected line.
  const metadata = (members: Partial<Metadata> = {}) =>
    Object.assign(new Metadata(), {
      duration: 3120,
      productionYear: 2024,
      genres: [new Genre('1', 'Drama'), new Genre('2', 'Crime')],
      ...members,
    });
  const numbers = {seriesId: 's', seasonId: 's', seriesName: 'Series', seasonName: '', title: 'Pilot'};
  // These numbers give S01E02, each padded to two digits.
  const episodeInfo = {...numbers, number: 2, seasonNumber: 1, firstEpisodeOfSeason: false};
  const title = (members?: Partial<Metadata>, episode?: typeof episodeInfo) =>
    new TitleObject('t', 'Title', TitleType.VOD, metadata(members), episode);
  // Lasts one hour, so the expected 1h shows that an event's own length wins over the 52 minutes
  // of its title.
  const event = (hour: number, shown = title()) => {
    const start = new Date(2026, 6, 10, hour);
    return new EventObject('e', 'Event', shown, start, new Date(2026, 6, 10, hour + 1), 'c');
  };
  // Changes the object it is given and returns the same one, so a builder call can be wrapped in
  // place.
  const rated = <Media extends MediaObject>(media: Media) =>
    Object.assign(media, {pcRatings: [{authority: '', value: '12+', minimumAge: 12}]});
  // The recording's own 1800 seconds give 30min although its event lasts an hour; the event
  // supplies only the date and the episode.
  const recording = (status: RecordingStatus) =>
    Object.assign(new RecordingObject('r', RecordingType.Single, 'Recording'), {
      status,
      duration: 1800,
      event: event(8, title({}, episodeInfo)),
    });
  const teams = ['Home', 'Guests'].map(name => new TeamObject({name, isHome: name === 'Home'}));

  // The media are built while the tests are collected, before beforeEach has set the clock, so
  // their dates come from constants. The event at 11 ends exactly at the frozen noon and is still
  // expected to count as on now, hence no day after its start.
  it.each<[string, MediaObject, string[], object?]>([
    ['an event on now', event(11), ['11:00', '1h', 'Drama']],
    ['an event later', rated(event(15)), ['15:00', 'Today', '12+', '1h', 'Drama']],
    ['a broadcast', Object.assign(event(15), {isLiveBroadcast: true}), ['15:00', '1h', 'Drama']],
    ['a match', event(15, title({teams})), ['15:00', 'Today', '1h', 'Home', 'Guests']],
    ['an episode on now', event(11, title({}, episodeInfo)), ['11:00', 'S01E02', '1h', 'Drama']],
    [
      'one without numbers',
      event(15, title({}, episodeInfo)),
      ['15:00', 'Today', '1h'],
      {hideEpisodeMetadata: true},
    ],
    ['a film', rated(title()), ['2024', '12+', '52min', 'Drama']],
    ['a film of unknown age', title({productionYear: 0}), ['52min', 'Drama']],
    ['an episode', title({}, episodeInfo), ['S01E02', '2024', 'Drama']],
    [
      'an episode with length',
      title({}, episodeInfo),
      ['S01E02', '2024', '52min', 'Drama'],
      {showEpisodeDuration: true},
    ],
    ['a recording', recording(RecordingStatus.Recorded), ['S01E02', 'Recorded 10/07/2026', '30min']],
    ['a deleted recording', recording(RecordingStatus.Deleted), ['S01E02', '10/07/2026', '30min']],
    ['a series', new SeriesObject('s', 'Series', metadata(), 1), []],
  ])('of %s', (_name, media, sections, configuration) => {
    // Replaces the configuration from beforeEach with the row's settings before the sections are
    // read.
    configure(configuration);
    expect(getInfoSections(media, {t: i18n.t})).toEqual(sections);
  });

  // The episode tile type brings the length back although showEpisodeDuration is off. The 12+
  // rating is set on the media but left out, because the profile has parental control disabled.
  it('the length of an episode among its like, and no rating without parental control', () => {
    configure({}, false);
    const episode = rated(title({}, episodeInfo));
    expect(getInfoSections(episode, {t: i18n.t, tileType: MediaTileType.Episode})).toEqual([
      'S01E02',
      '2024',
      '52min',
      'Drama',
    ]);
  });
});
