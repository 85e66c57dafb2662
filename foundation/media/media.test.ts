/*
 * Exercises MediaUtils through its public functions, using real media objects and an mw installed
 * with only the parts a case needs. The clock stands still at one moment, so day names, time
 * windows and remaining times come out the same whenever the tests run. Small factories supply
 * complete objects, and each case states just what differs from them. Log.error is silenced before
 * each test, and some tests read its calls to see what was reported.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {
  ContentType,
  Credits,
  EntitlementState,
  Genre,
  InvalidMetadata,
  Metadata,
  PictureMode,
  PictureType,
  ProductType,
  RecordingStatus,
  RecordingType,
  SeriesType,
  TitleType,
} from '@/foundation/domain';
import {i18n} from '@/i18n';
import {OfferObject} from '@/mw/model/commerce/OfferObject';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {ContentObject} from '@/mw/model/media/ContentObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {InvalidMedia} from '@/mw/model/media/InvalidMedia';
import type {Product} from '@/mw/model/media/Product';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {type EpisodeInfo, TitleObject} from '@/mw/model/media/TitleObject';
import type {Profile} from '@/mw/customer/Profile';
import {createPaymentMethod, PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {MediaUtils} from '.';

/**
 * Months count from 0, so this is Wednesday, 20 May 2026, 15:00 local time.
 */
const now = new Date(2026, 4, 20, 15);
const minute = 60_000;

const episodeInfo: EpisodeInfo = {
  seriesId: 's',
  seasonId: 's1',
  title: 'Pilot',
  number: 2,
  seriesName: 'Harbour',
  seasonName: '',
  seasonNumber: 1,
  firstEpisodeOfSeason: false,
};
/**
 * Without the first argument the title has no episode at all; an empty object gives it the
 * complete episode above. Cases below rely on this difference.
 */
const createTitle = (episode?: Partial<EpisodeInfo>, metadata: Partial<Metadata> = {}) =>
  new TitleObject(
    't',
    'Title',
    TitleType.VOD,
    Object.assign(new Metadata(), metadata),
    episode && {...episodeInfo, ...episode},
  );
/**
 * The end is reckoned from the start in minutes, and fractions work: 0.5 makes an event of 30
 * seconds.
 */
const createEvent = (title = createTitle(), start = now, minutes = 60) =>
  new EventObject('e', 'Event', title, start, new Date(start.getTime() + minutes * minute), 'c');
const createRecording = (changes: Partial<RecordingObject> = {}) =>
  Object.assign(new RecordingObject('r', RecordingType.Single, 'Recording'), changes);
const channel = new ChannelObject('c', 'One', 'Channel One', 1);

/**
 * Settings are merged into the default configuration, but the second argument replaces whole
 * parts: passing a customer drops the default one, including its currentProfile.
 */
const configure = (settings: object = {}, others: Parameters<typeof installMw>[0] = {}) =>
  installMw({
    configuration: {hideEpisodeMetadata: false, isPurchaseAllowed: true, ...settings},
    customer: {isAnonymous: false, currentProfile: {isPCEnabled: true}},
    payment: {paymentsEnabled: true, paymentMethods: [createPaymentMethod(PaymentMethodId.Adyen)]},
    ...others,
  });

// A test that needs other settings calls configure again in its body, after this default one.
beforeEach(() => {
  vi.useFakeTimers({now});
  vi.spyOn(Log, 'error').mockReturnValue();
  configure();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('names', () => {
  // The columns are the media, its plain name and its name when the episode title is asked for. An
  // event goes by its title and never shows its own 'Event'; an empty series name gives way to the
  // episode title, and an empty long channel name to the short one.
  it.each([
    [createEvent(createTitle({})), 'Harbour', 'Pilot'],
    [createEvent(createTitle({seriesName: ''})), 'Pilot', 'Pilot'],
    [createEvent(), 'Title', 'Title'],
    [channel, 'Channel One', 'Channel One'],
    [new ChannelObject('c', 'One', '', 1), 'One', 'One'],
    [createRecording({event: createEvent(createTitle({}))}), 'Harbour', 'Pilot'],
    [createRecording(), 'Recording', 'Recording'],
  ])('of %s', (media, name, withEpisodeTitle) => {
    expect(MediaUtils.getMediaName(media)).toBe(name);
    expect(MediaUtils.getMediaName(media, {showEpisodeTitle: true})).toBe(withEpisodeTitle);
  });

  // The series id is indispensable. Beside it, a season number is enough, and 0 counts as one;
  // with neither numbers nor a series name the title is not an episode.
  it.each([
    [{}, true],
    [{seriesId: ''}, false],
    [{seasonNumber: 0, number: undefined, seriesName: ''}, true],
    [{seasonNumber: undefined, number: undefined, seriesName: ''}, false],
  ])('an episode with %j belongs to a series: %s', (episode, expected) => {
    expect(MediaUtils.isSeriesEpisode(createTitle(episode as Partial<EpisodeInfo>))).toBe(expected);
  });
});

describe('season and episode', () => {
  // Season 0 is left out while its episode number remains, and negative numbers count as unknown.
  // With padLength 2 the numbers 1 and 2 become '01' and '02'.
  it.each([
    [{}, {}, 'Season 1, Episode 2'],
    [{}, {separator: '', showFullText: false, padLength: 2}, 'S01E02'],
    [{}, {showSeason: false}, 'Episode 2'],
    [{seasonNumber: 0, number: 3}, {}, 'Episode 3'],
    [{seasonNumber: -1, number: -1}, {}, undefined],
  ])('%j with %j read "%s"', (episode, options, text) => {
    expect(MediaUtils.getEpisodeAndSeasonNumber(createTitle(episode), options)).toBe(text);
  });

  it('are hidden on request and absent for everything else', () => {
    expect(MediaUtils.getEpisodeAndSeasonNumber(createTitle())).toBeUndefined();
    configure({hideEpisodeMetadata: true});
    expect(MediaUtils.getEpisodeAndSeasonNumber(createTitle({}))).toBeUndefined();
    expect(MediaUtils.getEpisodeSubtitle(createEvent(createTitle({})))).toBe('');
  });

  // The rating comes first. Sports information takes the place of season and episode here, and a
  // title that is no episode shows its genres.
  it.each([
    [createTitle({}), '12, S01E02, Pilot'],
    [createTitle({title: ''}, {sportsInfo: 'A - B'}), '12, A - B'],
    [createTitle(undefined, {genres: [new Genre('1', 'News'), new Genre('2', 'Talk')]}), '12, News, Talk'],
  ])('make a subtitle with the rating', (title, subtitle) => {
    const event = createEvent(title);
    event.pcRatings = [{authority: 'A', value: '12', minimumAge: 12}];
    expect(MediaUtils.getEpisodeSubtitle(event)).toBe(subtitle);
  });
});

it('builds a metadata line of the known kinds that have something to say', () => {
  const title = createTitle({}, {productionYear: 2020, duration: 5400, genres: [new Genre('1', 'Drama')]});
  // The order asked for is the order shown. 'toString' exists on every plain object, so it would
  // slip through a careless lookup by name; 'ratings' is a known kind with nothing to show. That
  // leaves four of the six.
  const kinds = ['duration', 'toString', 'ratings', 'genres', 'productionYear', 'episodeInfo'];
  const items = MediaUtils.getMetadataItems(kinds, i18n.t, title.metadata, title);
  expect(items).toEqual(['1h 30min', 'Drama', '2020', 'Episode 2']);
  expect(MediaUtils.getMetadataItems(kinds, i18n.t, new Metadata())).toEqual([]);
});

describe('metadata', () => {
  it('is never absent', () => {
    const series = new SeriesObject('s', 'S', new Metadata(), SeriesType.Series);
    expect(MediaUtils.getMetadataFromMedia(series)).toBe(series.metadata);
    for (const media of [createRecording(), new InvalidMedia()]) {
      expect(MediaUtils.getMetadataFromMedia(media)).toBeInstanceOf(InvalidMetadata);
    }
    // The first element of each call is the tag, which is skipped. The exact list also proves that
    // the series above logged nothing.
    expect(vi.mocked(Log.error).mock.calls.map(([, text]) => text)).toEqual([
      'Metadata is only available for single recording',
      'Unsupported media type: InvalidMedia',
    ]);
    expect(MediaUtils.getMediaCredits(undefined)).toEqual({actors: [], directors: []});
    // The missing first name must not leave a space in front.
    expect(MediaUtils.getCreditsFullName(new Credits('', 'Cher'))).toBe('Cher');
  });

  it('gives the shortest and the longest synopsis that is there', () => {
    // No short synopsis is set, so the medium one is the shortest there is.
    const metadata = Object.assign(new Metadata(), {mediumSynopsis: 'medium', longSynopsis: 'long'});
    expect(MediaUtils.getShortestSynopsis(metadata)).toBe('medium');
    expect(MediaUtils.getLongestSynopsis(metadata)).toBe('long');
    expect(MediaUtils.getLongestSynopsis(undefined)).toBe('');
    expect([createTitle(), new TitleObject()].map(MediaUtils.isInvalidTitle)).toEqual([false, true]);
  });
});

describe('times', () => {
  // Content durations are in seconds: 90 here has to come out as 90,000 ms below.
  const playable = Object.assign(new ContentObject('1'), {duration: 90});
  const film = Object.assign(createTitle(), {getPlayable: () => playable});

  // A live event lasts from its start to its end. A recording counts its own duration, 90 seconds
  // here, and not the hour of its event; a film takes that of its playable content. Where nothing
  // is known the result is 0.
  it.each([
    [createEvent(), ContentType.LIVE, 60 * minute],
    [createEvent(), ContentType.PLTV, 0],
    [channel, ContentType.LIVE, 0],
    [createRecording({event: createEvent(), duration: 90}), ContentType.NPVR, 90_000],
    [film, ContentType.VOD, 90_000],
    [createTitle(), ContentType.VOD, 0],
  ])('%s lasts as %s %d ms', (media, contentType, duration) => {
    expect(MediaUtils.getMediaDuration(media, contentType)).toBe(duration);
  });

  // Half a minute is shown as a whole one instead of 0. Unlike the test above, the title's
  // duration comes from its metadata, where 5400 seconds read as 1h 30min.
  it.each([
    [createEvent(undefined, now, 0.5), '1min'],
    [createRecording({event: createEvent(), duration: 3600}), '1h'],
    [createTitle(undefined, {duration: 5400}), '1h 30min'],
    [createTitle(), undefined],
    [channel, undefined],
  ])('%s shows the duration %s', (media, text) => {
    expect(MediaUtils.getFormattedDuration(media)).toBe(text);
  });

  // Nearby days get a word or a weekday, later ones a date, and one in another year carries that
  // year. Today gives undefined unless it is asked for, and a format of one's own replaces the
  // default.
  it.each([
    [-1, false, undefined, 'Yesterday'],
    [0, false, undefined, undefined],
    [0, true, undefined, 'Today'],
    [1, false, undefined, 'Tomorrow'],
    [3, false, undefined, 'Saturday'],
    [20, false, undefined, '9 June'],
    [-20, false, 'D/M', '30/4'],
    [300, false, undefined, '16 March 2027'],
  ])('an event %d days away starts, with today shown: %s, %s: "%s"', (days, showToday, format, text) => {
    // Days outside the month roll over: 20 + 20 is 40 May, hence 9 June, and 20 - 20 is 0 May,
    // hence 30 April. The start is at 20:00, so the event of 19 May began only 19 hours ago and
    // must still read 'Yesterday': calendar days count, not spans of 24 hours.
    const event = createEvent(undefined, new Date(2026, 4, 20 + days, 20));
    expect(MediaUtils.formatStartDateForTile(event, showToday, format)).toBe(text);
  });

  it('give the window of an event and nothing for a channel', async () => {
    expect(MediaUtils.getTimeWindow(createEvent(), 'HH:mm')).toBe('15:00 - 16:00');
    expect(MediaUtils.getTimeWindow(channel, 'HH:mm')).toBe('');
    expect(MediaUtils.getStartHour(channel, 'HH:mm')).toBeUndefined();
    // The current event starts at the frozen moment and lasts an hour, so the full hour remains.
    configure({}, {catalog: {getCurrentEvent: async () => createEvent()}});
    await expect(MediaUtils.getMillisecondsToEndOfCurrentEvent(channel)).resolves.toBe(60 * minute);
  });
});

describe('purchase', () => {
  // Both availability flags are true, so the product type alone decides between buying and
  // renting.
  const createProduct = (type: ProductType, paymentMethodId = PaymentMethodId.Adyen) =>
    fake<Product>({
      type,
      isAvailableToBuy: true,
      isAvailableToRent: true,
      offers: [new OfferObject({price: 1, currency: 'EUR', paymentMethodId})],
    });
  const {TransactionBuy, TransactionRent} = ProductType;
  // The second content is given no products, so the status has to be found although not every
  // content has something to sell.
  const createFilm = (...products: Product[]) =>
    Object.assign(createTitle(), {contents: [new ContentObject('1', products), new ContentObject('2')]});
  const status = {buyable: false, rentable: false, purchaseInProgress: false};

  // The expected values are laid over a status that is false throughout. A payment method missing
  // from the configured list closes the purchase, as does a subscription product. While an
  // entitlement is in progress the film is no longer offered, though its product still is
  // available.
  it.each([
    [createFilm(createProduct(TransactionBuy)), {buyable: true}],
    [createFilm(createProduct(TransactionRent)), {rentable: true}],
    [createFilm(createProduct(TransactionBuy, PaymentMethodId.Stripe)), {}],
    [createFilm(createProduct(ProductType.Subscription)), {}],
    [
      Object.assign(createFilm(createProduct(TransactionBuy)), {
        entitlementState: EntitlementState.EntitlementInProgress,
      }),
      {purchaseInProgress: true},
    ],
    [channel, {}],
  ])('status %#', (media, expected) => {
    expect(MediaUtils.getPurchaseStatus(media)).toEqual({...status, ...expected});
  });

  it('is closed to guests, and for titles where it is switched off', () => {
    const event = Object.assign(createEvent(), {products: [createProduct(TransactionBuy)]});
    const film = createFilm(createProduct(TransactionBuy));
    // The switch affects the film but not the event, which stays buyable.
    configure({isPurchaseAllowed: false});
    expect(MediaUtils.getPurchaseStatus(film)).toEqual(status);
    expect(MediaUtils.getPurchaseStatus(event)).toEqual({...status, buyable: true});
    // This call passes isPurchaseAllowed as true again, so being anonymous is the only remaining
    // reason for the refusal.
    configure({}, {customer: {isAnonymous: true}});
    expect(MediaUtils.getPurchaseStatus(film)).toEqual(status);
  });
});

describe('lists', () => {
  it('put unknown years first and leave items without a view date where they are', () => {
    // The list starts in the wrong order, so the comparator has to move the title without a year
    // to the front.
    const [old, unknown] = [createTitle(undefined, {productionYear: 1950}), createTitle()];
    expect([old, unknown].sort(MediaUtils.compareByProductionYearAscending)).toEqual([unknown, old]);
    const viewed = createRecording({lastViewDate: now});
    // One of the two has no view date, so they compare as equal.
    expect(MediaUtils.compareByLastViewDateDescending(viewed, createRecording())).toBe(0);
  });

  it('name each event once and find its recording', () => {
    const [a, b] = [new EventObject('a'), new EventObject('b')];
    expect(MediaUtils.getUniqueEvents([a, b, new EventObject('a')])).toEqual([a, b]);
    const [recording, ofSeries] = [createRecording({event: b}), createRecording()];
    // A recording of another event stands first in the list, so the match must be by event and not
    // by position.
    expect(MediaUtils.getRecordingForMedia(b, [createRecording({event: a}), recording])).toBe(recording);
    const series = new SeriesObject('s', 'S', new Metadata(), SeriesType.Series);
    // The recording in the list must be passed over for the one given for the series.
    expect(MediaUtils.getRecordingForMedia(series, [recording], ofSeries)).toBe(ofSeries);
  });

  // A missing status gives an empty label, just as a deleted recording does.
  it('label a recording by its status', () => {
    const labels = [RecordingStatus.Scheduled, RecordingStatus.Deleted, undefined].map(status =>
      MediaUtils.getRecordingStatusLabel(createRecording({status}), i18n.t),
    );
    expect(labels).toEqual(['Airing', '', '']);
  });
});

it('asks for the picture whose shape suits the size', () => {
  const getPictureUrl = vi.fn(() => 'https://h/p');
  configure({}, {catalog: {getPictureUrl}});
  expect(MediaUtils.getPictureUrl(channel, {width: 2, height: 2})).toEqual({uri: 'https://h/p'});
  // A square has just asked for the horizontal picture; only a height greater than the width asks
  // for the vertical one.
  MediaUtils.getPictureUrl(channel, {width: 1, height: 2});
  expect(getPictureUrl.mock.calls).toEqual([
    [channel, PictureType.Horizontal, 2, 2, PictureMode.FIT, undefined],
    [channel, PictureType.Vertical, 1, 2, PictureMode.FIT, undefined],
  ]);
  // An empty address must give undefined rather than a source with an empty uri.
  getPictureUrl.mockReturnValue('');
  expect(MediaUtils.getPictureUrl(channel, {width: 1, height: 1})).toBeUndefined();
});

describe('actions never reject', () => {
  // Rejects with a plain string, which has to reach the log unchanged as its third argument.
  const fail = () => Promise.reject('offline');

  it.each([
    ['addToWatchList', () => MediaUtils.addToWatchList(channel)],
    ['removeFromWatchList', () => MediaUtils.removeFromWatchList([channel])],
    ['addToFavorites', () => MediaUtils.addToFavorites(channel)],
    ['removeFromFavorites', () => MediaUtils.removeFromFavorites(channel)],
  ])('%s', async (_name, act) => {
    const profile = fake<Profile>({
      addToWatchList: fail,
      removeFromWatchList: fail,
      addChannelToFavorites: fail,
      removeChannelFromFavorites: fail,
    });
    // Both ways to the profile are needed: the watch list reads currentProfile, the favorites call
    // getProfile().
    const customer = {currentProfile: profile, getProfile: () => profile};
    configure({}, {customer});
    await act();
    expect(Log.error).toHaveBeenCalledExactlyOnceWith(
      'MediaUtils',
      expect.stringMatching(/^Failed to/),
      'offline',
    );
  });

  // The watch list reports the missing profile itself, while for favorites the throw from
  // getProfile is caught. Either way there is one log entry, which makes two.
  it('also without a profile', async () => {
    const getProfile = () => {
      throw new TypeError('none');
    };
    configure({}, {customer: {currentProfile: undefined, getProfile}});
    await MediaUtils.addToWatchList(channel);
    await MediaUtils.addToFavorites(channel);
    expect(Log.error).toHaveBeenCalledTimes(2);
  });
});
