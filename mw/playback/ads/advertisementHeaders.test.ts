/*
 * Checks what an ad server receives: the fields packed into the single X-Client-Params header, the
 * choice of an ad slot by length, and the bids fetched for content. setUp replaces the device,
 * configuration, catalogue and ad service; build then runs the header code and decodes its result,
 * so setUp has to come first in the header tests. The slot and bid tests need none of this and
 * construct their classes directly.
 */
import {describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {deviceInfo, DeviceManager} from '@/foundation/device';
import {IFAType} from '@/foundation/domain';
import {ContentObject} from '@/mw/model/media/ContentObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '../ContentLocation';
import {createChannel, createEvent, createTitle} from '../testing/testMedia';
import {setUpPlayback} from '../testing/setUpPlayback';
import {advertisementHeaders} from './advertisementHeaders';
import {AmazonAdIdProvider} from './AmazonAdIdProvider';
import {AmazonAdService} from './AmazonAdService';

const setUp = ({isOnAir = true, limitAdTracking = false, ifaEnabled = true} = {}) => {
  DeviceManager.getInstance().unintialize();
  vi.spyOn(deviceInfo, 'getManufacturer').mockReturnValue('Amazon');
  vi.spyOn(deviceInfo, 'getIFAParameters').mockResolvedValue({
    ifa: 'i',
    ifaType: IFAType.Afai,
    limitAdTracking,
  });
  setUpPlayback({
    configuration: {ifaEnabled, advertisingPassingPersonalIdsEnabled: true},
    options: {isChromeCast: false},
    customer: {isAnonymous: false, currentProfile: {id: 'p'}},
    catalog: {
      // Off air the lookup rejects instead of answering undefined, which takes getChannelFields
      // down the path that keeps only the channel's name and the livestream flag.
      getCurrentEvent: async () =>
        isOnAir
          ? createEvent('news', 0, 1, {language: 'en'})
          : Promise.reject(new Error(ErrorType.EPGEventNotFound)),
    },
    adService: {getAdHeaders: async () => ({aps_params: {bid: 1}})},
  });
};

/**
 * The session is undefined, so a playback_session_id can only come from the viewing reporter.
 */
const build = async (media: MediaObject): Promise<Record<string, unknown>> => {
  const headers = await advertisementHeaders.build({
    media,
    playable: media.getPlayable(),
    session: undefined,
    contentLocation: ContentLocation.PromotionalBanner,
    // build ignores what addFields returns, so extra fields must be written into the given object.
    addFields: fields => Object.assign(fields, {session_id: 's'}),
  });
  expect(Object.keys(headers)).toEqual(['X-Client-Params']);
  return JSON.parse(atob(headers['X-Client-Params'] ?? ''));
};

describe('an ad server is told', () => {
  it('who watches which film on what', async () => {
    setUp();
    const film = createTitle('film', {
      language: 'de',
      pcRatings: [{authority: 'a', value: '12', minimumAge: 12}],
    });
    film.contentProvider = {displayName: 'Studio'};
    expect(await build(film)).toEqual({
      customer_id: 'customer',
      device: `${deviceInfo.deviceType}-amazon`,
      device_id: '',
      app_version: expect.any(String),
      signed_in: true,
      playback_start_timestamp: 1,
      content_location: 'promotionalbanner_movies',
      client_section: deviceInfo.deviceType,
      playback_session_id: 'viewing',
      lmt: false,
      ifa: 'i',
      ifa_type: 'afai',
      profile_id: 'p',
      provider_name: 'Studio',
      coppa: 0,
      content_id: 'film',
      content_title: 'film',
      content_livestream: 0,
      content_language: 'de',
      content_rating: '12',
      aps_params: {bid: 1},
      session_id: 's',
    });
  });

  it.each([
    [true, {channel_name: 'One', content_title: 'news', content_language: 'en', content_livestream: 1}],
    [false, {channel_name: 'One', content_livestream: 1}],
  ])('what is on a channel, if that is known: %s', async (isOnAir, expected) => {
    setUp({isOnAir, limitAdTracking: true});
    const fields = await build(createChannel());
    expect(fields).toMatchObject({...expected, lmt: true});
    // toMatchObject ignores surplus fields, so the absence of a title off air, and of the
    // advertising id under limited tracking, needs checks of its own.
    expect('content_title' in fields).toBe(isOnAir);
    for (const name of ['ifa', 'ifa_type', 'aps_params']) expect(fields).not.toHaveProperty(name);
  });
});

const slots = {notExceeding30min: '30', notExceeding60min: '60', exceeding60min: 'movie'};

// The limits fit a length rounded to whole minutes: 1829 s are 30.48 minutes and still count as
// 30, while 1830 s are 30.5 and count as 31, which needs the next slot. The same happens between
// 3629 and 3630 s. An unknown length, NaN, gets the longest slot.
it.each([
  [30 * 60 + 29, '30'],
  [30 * 60 + 30, '60'],
  [60 * 60 + 29, '60'],
  [60 * 60 + 30, 'movie'],
  [NaN, 'movie'],
])('%i seconds of content have the slot %s', (seconds, slot) => {
  expect(new AmazonAdIdProvider(slots).getAdId(seconds)).toBe(slot);
});

describe('bids of the device', () => {
  const rating = {authority: 'a', value: '12', minimumAge: 12};
  const event = createEvent('show', 0, 1, {pcRatings: [rating]});
  event.title.metadata.imdbGenres = ['Drama'];
  // 6000 s are 100 minutes, past the 60 minute limit, hence the ad id 'movie' below.
  const playable = Object.assign(new ContentObject('x'), {duration: 6000, externalIds: {caid: 'caid-1'}});

  it('are asked for the content and passed on as they are', async () => {
    const getAds = vi.fn(async (): Promise<unknown> => ({bid: 2}));
    const service = new AmazonAdService(slots, id => `channel ${id}`, {getAds});
    expect(await service.getAdHeaders(playable, event)).toEqual({aps_params: {bid: 2}});
    expect(getAds).toHaveBeenCalledWith({
      content: {id: 'caid-1', rating: '12', genres: ['Drama'], channel: 'channel c', duration: 6000},
      adId: 'movie',
    });
    // A plain object is rejected here, and the service is expected to hand on its message inside a
    // typed error.
    getAds.mockRejectedValue({message: 'no bids'});
    await expect(service.getAdHeaders(playable, event)).rejects.toMatchObject({
      type: ErrorType.UnknownError,
      message: 'no bids',
    });
    // getAds still rejects with 'no bids', so the different message shows that the missing caid
    // decides the outcome.
    await expect(service.getAdHeaders(new ContentObject('x'), event)).rejects.toMatchObject({
      type: ErrorType.InvalidParameter,
      message: "Content doesn't have caid",
    });
  });
});
