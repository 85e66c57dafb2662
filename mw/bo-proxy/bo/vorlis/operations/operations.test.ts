/*
 * Drives the adapter against a fake server: an operation is called, and the test looks at its
 * result, the requests sent or the events announced. The helper connect installs the adapter and
 * replaces fetch with a stub that answers by the body of the request, so a test describes the
 * server as a function from body to JSON. A test that needs another fetch has to replace it after
 * connect, which would otherwise put its own in its place.
 */
import {describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {MediaType, SearchSource, TitleType, UpdateMediaParams} from '@/foundation/domain';
import {BOEvent} from '@/mw/bo-proxy/bo/BOEvent';
import {LinkType} from '@/mw/cms/model/CMSLink';
import {Menu} from '@/mw/cms/model/Menu';
import {UXManager} from '@/mw/cms/UXManager';
import {Profile} from '@/mw/customer/Profile';
import {ProfileType} from '@/mw/customer/ProfileType';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import {CategoryMapper} from '../mappers/CategoryMapper';
import {EventMapper} from '../mappers/EventMapper';
import {RecordingMapper} from '../mappers/RecordingMapper';
import {TitleMapper} from '../mappers/TitleMapper';
import {describeServer, installAdapter} from '../testing/standIns';
import type {VorlisAdapter} from '../VorlisAdapter';

type Operation = (adapter: VorlisAdapter) => Promise<unknown>;

function connect(answer: (body: string) => object, surroundings?: Parameters<typeof installAdapter>[0]) {
  const world = installAdapter(surroundings);
  // LastViewDate makes the continue-watching list ask for recordings. The ViewedEvents relation is
  // not named, so no events are asked for.
  describeServer({Root: {relations: 'RecordedTitles'}, Recording: {props: 'LastViewDate'}});
  const sent: string[] = [];
  const events: BOEvent[] = [];
  vi.stubGlobal('fetch', async (_: string, {body = ''}: {body?: string}) => {
    // Noted before the answer is made, so a request counts as sent even when answer throws to play
    // a lost connection.
    sent.push(body);
    return Response.json(answer(body));
  });
  for (const event of Object.values(BOEvent)) world.adapter.on(event, () => events.push(event));
  // Reads what was sent up to the moment it is called; a request without an action name gives
  // undefined.
  const actions = () => sent.map(body => /actionName="(\w+)"/.exec(body)?.[1]);
  return {...world, sent, events, actions};
}

const nothing = () => ({});
const refusal = (InternalError = 'E') => ({Error: {InternalError, Message: 'No.'}});
const profile = () => new Profile({id: 'p'});
const channel = () => new ChannelObject('c', '', '', 1);
const {Billing} = PurchaseMethod;

/**
 * An episode lies in a season and that in a series; the watch list and the recordings are expected
 * to find the outer id, series, and not season.
 */
const episode = (id: string) => ({
  id,
  SeriesCollection: {Series: {id: 'season', ParentSeriesCollection: {Series: {id: 'series'}}}},
});

// An empty message stands for an error without text. The page has a slug but no idType, and the
// purchase with load lacks the media it then needs.
it.each<[Operation, ErrorType, string]>([
  [bo => bo.purchase(Billing, {offerId: 'o'}), ErrorType.InvalidParameter, 'Missing productId in parameters'],
  [bo => bo.purchase(Billing, {productId: 'p'}), ErrorType.InvalidParameter, 'Missing offerId in parameters'],
  [
    bo => bo.purchase(Billing, {productId: 'p', offerId: 'o', load: true}),
    ErrorType.InvalidParameter,
    'Missing media in parameters',
  ],
  [
    bo => bo.getPage({type: LinkType.PAGE, slug: 'page'}),
    ErrorType.InvalidParameter,
    'Softlink id or idType not specified!',
  ],
  [bo => bo.addMediaToWatchList(profile(), channel()), ErrorType.InvalidParameter, ''],
  [bo => bo.updateMedia(new TitleObject('t'), UpdateMediaParams.Bookmarks), ErrorType.NotImplemented, ''],
  [
    bo => bo.updateMedia(new EventObject('e'), UpdateMediaParams.EntitlementState),
    ErrorType.NotSupported,
    'Updating entitlement state is not supported for Event media type',
  ],
])('refuses without a request: %s', async (operation, type, message) => {
  const {adapter, sent} = connect(nothing);
  await expect(operation(adapter)).rejects.toMatchObject({type, message});
  expect(sent).toEqual([]);
});

// The server refuses in the same way in each row, so the differences come from the operations: the
// channels pass BOBadResponse on, consent keeps the message under another type, and the recording
// puts its own words before it.
it.each<[Operation, ErrorType, string]>([
  [bo => bo.getChannels(), ErrorType.BOBadResponse, 'No.'],
  [bo => bo.setConsent('terms', '1', true), ErrorType.CustomerUpdateFailure, 'No.'],
  [bo => bo.setDataForProfile(profile(), 'ccEnabled', true), ErrorType.ProfileUpdateFailure, ''],
  [bo => bo.setDataForProfile(profile(), 'subtitleLanguage', 'off'), ErrorType.ProfileUpdateFailure, ''],
  [bo => bo.verifyProfilePin(profile(), '1'), ErrorType.ParsingError, ''],
  [
    bo => bo.updateRecording(RecordingMapper.fromJSON({}), {}),
    ErrorType.UnknownError,
    'Failed to update recording. No.',
  ],
])('words a refusal of the server: %s', async (operation, type, message) => {
  await expect(operation(connect(() => refusal()).adapter)).rejects.toMatchObject({type, message});
});

describe('sessions', () => {
  it('announce a forbidden location', async () => {
    const {adapter, events} = connect(() => refusal('EGeoLocation.AccessFromLocationForbidden'));
    await expect(adapter.createPlaybackSession({ChannelId: 'c'})).rejects.toThrow();
    expect(events).toEqual([BOEvent.PlaybackLocationForbidden]);
  });

  // The answer is no error in itself; the state inside the session alone makes the call reject,
  // with that state as the message.
  it.each([
    ['Deleted', ErrorType.PlaybackSessionAlreadyTerminated],
    ['Unauthorized', ErrorType.PlaybackSessionExpired],
  ])('end in the state %s', async (State, type) => {
    const {adapter} = connect(() => ({Session: {State}}));
    await expect(
      adapter.keepAlivePlaybackSession(new PlaybackSession('s', []), {position: 1}),
    ).rejects.toMatchObject({type, message: State});
  });
});

describe('profiles', () => {
  it('are written with one request for each kind of setting', async () => {
    const {adapter, actions} = connect(() => ({Profile: {id: 'p'}}));
    await adapter.createProfile({name: 'n', audioLanguage: 'fra', subtitleLanguage: 'off'});
    // The order is checked too: the profile has to exist before its settings are written.
    // Subtitles set to off are a deletion, not a language.
    expect(actions()).toEqual([
      'AddProfileToCustomer',
      'Update',
      'SetAudioLanguagePreferences',
      'DeleteSubtitleLanguagePreferences',
    ]);
  });

  // The quotes in the second row keep Update from matching inside a longer name. In both cases
  // createProfile resolves and reports the error in its result, because a profile that was created
  // but not updated does exist.
  it.each([
    ['AddProfileToCustomer', false, ErrorType.ProfileCreationFailure],
    ['"Update"', true, ErrorType.ProfileUpdateFailure],
  ])('tell whether they exist when %s is refused', async (action, profileCreated, type) => {
    const {adapter} = connect(body => (body.includes(action) ? refusal() : {Profile: {id: 'p'}}));
    expect(await adapter.createProfile({name: 'n'})).toMatchObject({profileCreated, error: {type}});
  });

  it("leave the main one's PIN to the sign-on", async () => {
    const {adapter, sso, sent, events} = connect(nothing, {masterPin: '0042'});
    const main = profile();
    main.setType(ProfileType.Main);
    await adapter.verifyProfilePin(main, '0042');
    // 42 is refused where 0042 is right, so the leading zeros of a PIN count.
    const verifyWrong = () =>
      expect(adapter.verifyProfilePin(main, '42')).rejects.toMatchObject({type: ErrorType.IncorrectPin});
    await verifyWrong();
    // Without a connection the token cannot be fetched, yet the right PIN must still pass and the
    // wrong one still fail.
    sso.getToken = async () => Promise.reject(new Error(ErrorType.NetworkNoConnection));
    await verifyWrong();
    await adapter.verifyProfilePin(main, '0042');
    sso.setMasterPin.mockRejectedValue(new Error(ErrorType.SSOUnauthorized));
    await expect(adapter.setPinForProfile(main, '1')).rejects.toMatchObject({
      type: ErrorType.SSOUnauthorized,
    });
    // No request went to the back office, and just the unauthorized change was announced, not the
    // wrong PINs or the missing connection.
    expect([sent, events]).toEqual([[], [BOEvent.BOUnauthorized]]);
  });
});

// The last two columns say what a later look at the server finds and whether the operation then
// succeeds: the new profile turns up, while nothing is found of the purchase, which fails.
it.each<[string, Operation, string, object, boolean]>([
  ['a purchase', bo => bo.purchase(Billing, {productId: 'p', offerId: 'o'}), 'Purchase', {}, false],
  [
    'a new profile',
    bo => bo.createProfile({name: 'n'}),
    'AddProfileToCustomer',
    {Profiles: {Profile: [{id: 'new', Name: 'n'}]}},
    true,
  ],
])('sends %s once when the answer is lost', async (_, operation, action, found, isFound) => {
  const {adapter, actions} = connect(body => {
    if (body.includes(`"${action}"`)) throw new TypeError('cut');
    return found;
  });
  const isDone = await operation(adapter).then(
    () => true,
    () => false,
  );
  expect([isDone, actions().filter(sent => sent === action)]).toEqual([isFound, [action]]);
});

it.each<[string, Operation]>([
  ['profile', bo => bo.deleteProfile(profile())],
  ['recording', bo => bo.deleteRecordings([RecordingMapper.fromJSON({id: 'r'})])],
])('counts a %s that is no longer there as deleted', async (_, operation) => {
  const {adapter} = connect(nothing);
  vi.stubGlobal('fetch', async () => Response.json({}, {status: 404}));
  await expect(operation(adapter)).resolves.toBeUndefined();
});

it('keeps episodes on the watch list as their series, and removes that once', async () => {
  const {adapter, sent} = connect(nothing);
  // Two of the three belong to the same series, one as an event and one as a title; the film has
  // no series and stays a title.
  const media = [
    EventMapper.fromJSON({id: 'e1', Titles: {Title: episode('t1')}}),
    TitleMapper.fromJSON(episode('t2'), TitleType.VOD),
    EventMapper.fromJSON({id: 'e2', Titles: {Title: {id: 'film'}}}),
  ];
  const {Series, Title} = MediaType;
  expect(media.map(item => adapter.getWatchlistMediaInfo(item).mediaType)).toEqual([Series, Series, Title]);
  await adapter.removeMediaFromWatchList(profile(), media);
  // The pattern takes the resource ids out of each body: one request for the film and one for the
  // series, named once although two episodes led to it.
  expect(sent.map(body => body.match(/(?<=<Resource id=")\w+/g))).toEqual([['film'], ['series']]);
});

it('goes on with the next recorded episode after one that was watched to its end', async () => {
  const recorded = (id: string, IsPersonallyViewedCompletely: boolean) => ({
    id,
    Type: 'Event',
    IsPersonallyViewedCompletely,
    Titles: {Title: episode(id)},
  });
  // Episodes 1 and 2 were watched to their end, so whichever counts as the latest, the successor
  // has to be 3.
  const episodes = [recorded('1', true), recorded('2', true), recorded('3', false)];
  const {adapter} = connect(body => {
    if (body.includes('SeriesId=="series"'))
      return {Recordings: {Recording: {Type: 'Series', ChildRecordings: {Recording: episodes}}}};
    return body.includes('Type==Event') ? {Recordings: {Recording: episodes.slice(0, 2)}} : {};
  });
  const goOn = () => adapter.getContinueWatching({vods: 5, series: 5, events: 5, pvr: 5, maxRequested: 50});
  expect(await goOn()).toMatchObject([{id: '3'}]);

  // The stub of connect is kept first, since the new one hands other requests on to it and would
  // call itself if it looked fetch up later.
  const {fetch} = globalThis;
  vi.stubGlobal('fetch', async (url: string, request: {body: string}) =>
    request.body.includes('SeriesId==') ? Response.json({}, {status: 404}) : fetch(url, request),
  );
  expect(await goOn()).toEqual([]);
});

it('sums programmes up from half the limit of each time, the running ones first', async () => {
  const {adapter, sent} = connect(
    body => {
      const time = body.includes('AvailabilityStart&lt;now()') ? 'now' : 'other';
      return {Titles: {Title: [1, 2, 3].map(id => ({id, Events: {Event: {id: time}}}))}};
    },
    {lineup: ['1']},
  );
  // Half of 5 is rounded up to 3 for each of three times. Three running programmes and six others
  // come back; cut to 5, that leaves the three running ones and two others.
  const found = await adapter.search({phrase: 'a', sources: [SearchSource.EpgSummary], limit: 5}).epgSummary;
  expect(found?.map(({id}) => id)).toEqual(['now', 'now', 'now', 'other', 'other']);
  expect(sent.filter(body => body.includes('"limit">3<'))).toHaveLength(3);
});

describe('with the menus of a UX manager', () => {
  // Address and tenant create the manager; the main menu slug is needed as well before getMenu
  // turns to it.
  const configuration = {Environment: {UXMURL: 'http://uxm', UXMTenant: 't'}, UI: {MainMenuSlug: 'main'}};
  const menuOf = (...items: Menu[]) => new Menu({title: '', slug: '', screen: '', items});
  const slugsOf = ({items}: Menu) => items.map(({slug}) => slug);

  it.each([
    [true, ['drama']],
    [false, ['drama', 'adult']],
  ])('only a child (%s) loses the adult categories', async (isChild, slugs) => {
    const items = ['drama', 'adult'].map(id => CategoryMapper.menuFromJson({id}, true));
    vi.spyOn(UXManager.prototype, 'getMenu').mockResolvedValue(menuOf(...items));
    // The server tells of the adult category by its alias; drama is not in the answer and has to
    // stay.
    const Category = {Aliases: {Alias: {Value: 'adult'}}, IsAdult: true};
    const {adapter} = connect(() => ({Categories: {Category}}), {configuration, isChild});
    expect(slugsOf(await adapter.getMenu('films', 1))).toEqual(slugs);
  });

  it("the back office's own tree is not offered", async () => {
    const linked = (id: string) =>
      CategoryMapper.menuFromJson({id, SoftLinks: {SoftLink: {qualifier: 'SwimLanes', id, idType: 'T'}}});
    vi.spyOn(UXManager.prototype, 'getMainMenu').mockResolvedValue(
      menuOf(linked('vod-root'), linked('home')),
    );
    expect(slugsOf(await connect(nothing, {configuration}).adapter.getMainMenu())).toEqual(['home']);
  });
});
