/*
 * Runs the client's back office adapter against the operator's query face and checks the domain
 * objects that come back. The main group runs twice, once against a current server and once
 * against one told to lack a list of fields, relations and actions; where the two should differ,
 * the expectation hangs on isCurrent. Each test opens its own session, which sets the server up
 * and signs in, and then works through boProxy.bo. Steps within a test build on each other: a
 * purchase, bookmark or recording made early is what later lines look for. A last group provokes
 * refusals and checks the error types they turn into.
 */
import {afterEach, describe, expect, it, vi} from 'vitest';
import {fetchWholeGeneratorContent as all} from '@/foundation/core/async';
import {ErrorType} from '@/foundation/core/errors';
import {
  EntitlementState,
  isEvent,
  isTitle,
  MediaType,
  ProductFilter,
  ProductType,
  PVRRecordingScope,
  PVRSeriesScopeUpdateType,
  RecommendationsSource,
  RecordingStatus,
  RecordingType,
  SearchSource,
  SortRecordingsBy,
  SortVodBy,
  UpdateMediaParams,
  VodFilter,
} from '@/foundation/domain';
import {BODependantFeatures} from '@/mw/bo-proxy/bo/BODependantFeatures';
import {OwnedSource} from '@/mw/bo-proxy/bo/OwnedSource';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {isDataSourceFilterBased} from '@/mw/cms/model/Component';
import {LinkType} from '@/mw/cms/model/CMSLink';
import {Device} from '@/mw/customer/Device';
import {PinState} from '@/mw/customer/PinState';
import {mw} from '@/mw/mw';
import {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';
import type {OperatorSession} from '@/testing/OperatorSession';
import {useQuerySession} from '@/testing/QuerySession';

// Every operation of the client's adapter against the query face: when the two drift apart, this says where.

vi.setConfig({testTimeout: 60_000});

const open = useQuerySession();
const hour = 3_600_000;
const ben = {username: 'ben@kavrin.example', password: 'paperboat'};

/**
 * Given to the server as its lacks setting. An entry with a dot names a type and one of its
 * members; the expectations below that depend on isCurrent follow from these entries.
 */
const olderServer = [
  'PhraseSearch',
  'Root.RecordedTitles',
  'Root.ViewedEvents',
  'Root.Favorites',
  'Channel.IsPpv',
  'Channel.Policies',
  'Event.IsPpv',
  'Title.Recommendations',
  'Title.ExcludeFromContinueWatching',
  'Title.SetContinueWatchingRestriction',
  'Recording.LastViewDate',
  'Category.Recordings',
  'Category.Channels',
  'Cpe.ForceUpdateLocation',
  'Series.SeedSeriesNumber',
];

const ids = (list: readonly {id: string}[]) => list.map(({id}) => id);

/**
 * Takes away null, undefined and false for the type checker, and stops the test at the place where
 * something is missing. Any falsy value throws, so it does not suit a 0 or an empty text that is a
 * valid result.
 */
function the<T>(value: T | null | undefined | false): T {
  if (!value) throw new TypeError('Nothing was found');
  return value;
}

const category = (value: string, isPersonal = false) => ({
  value,
  isPersonal,
  isSpecial: false,
  cacheTimeInMinutes: 0,
});

const fails = (operation: Promise<unknown>, type: ErrorType) =>
  expect(operation).rejects.toMatchObject({type});

/**
 * Finds a channel by its name and returns its programmes in a window given in hours from now: 3
 * and 4 ask for the hour that begins three hours ahead, -5 and 5 for the ten hours around the
 * present. An unknown channel, or one without an entry in the guide, throws.
 */
async function guide(name: string, fromHour: number, toHour: number) {
  const channel = the((await boProxy.bo.getChannels()).find(each => each.name === name));
  const [startTime, endTime] = [new Date(Date.now() + fromHour * hour), new Date(Date.now() + toHour * hour)];
  return the((await boProxy.bo.getEPG({channels: [channel], startTime, endTime})).get(channel.id));
}

/**
 * The limits are wide enough that the tests can compare the whole list of ids, or look for one id
 * in it.
 */
const continueWatching = async () =>
  ids(await boProxy.bo.getContinueWatching({vods: 5, series: 5, events: 5, pvr: 5, maxRequested: 50}));

describe.each([
  ['a current server', []],
  ['an older server', olderServer],
])('%s', (_, lacks) => {
  const isCurrent = lacks.length === 0;
  let session: OperatorSession;
  // Keeps the session for the check after the test, so a test must sign in before anything else.
  // The adapter is read after the session has opened. Without an argument the default account is
  // used.
  const signIn = async (who = {}) => {
    session = await open({...who, settings: {lacks}});
    return boProxy.bo;
  };

  // An extra that is refused is left out without a word.
  afterEach(async () => {
    // Asks the server which requests to the query face it answered with 400 or more, and compares
    // their bodies, so that a failure prints the offending queries. The client must therefore not
    // send an older server what it refuses, even if the client would get over it.
    const requests = await session.control<{status: number; body: string}[]>('GET', 'requests?path=/query');
    expect(requests.filter(({status}) => status >= 400).map(({body}) => body)).toEqual([]);
  });

  it('knows the customer, the devices and the profiles', async () => {
    const bo = await signIn();
    expect(await bo.getCustomer()).toMatchObject({
      id: 'A1001',
      externalId: 'A1001',
      regionId: 'north',
      mainProfile: {name: 'Anna'},
      pvrQuota: {available: 6000},
    });
    const {SeriesPVRSeedSeasonSelection, PhraseSearch, Favorites, RemoveFromContinueWatching} =
      BODependantFeatures;
    for (const feature of [
      SeriesPVRSeedSeasonSelection,
      PhraseSearch,
      Favorites,
      RemoveFromContinueWatching,
    ]) {
      // The feature's name is passed as the message, since the loop would otherwise not tell which
      // one failed.
      expect(bo.isFeatureSupported(feature), feature).toBe(isCurrent);
    }
    // An older server has no action for this, and the client must answer with NotSupported instead
    // of passing the call over.
    await (isCurrent ? bo.sendLocation() : fails(bo.sendLocation(), ErrorType.NotSupported));

    await bo.unregisterDevices([new Device('annas-tablet', '')]);
    expect(ids(await bo.getDevices())).toEqual(['living-room-box', bo.generateCpeId()]);

    await bo.setConsent('consent-marketing', '2', false);
    expect((await bo.getConsentInfoList()).filter(({accepted}) => !accepted)).toMatchObject([
      {name: 'consent-marketing', version: '2'},
    ]);

    // The name holds an ampersand and angle brackets, so it comes back whole only if it is escaped
    // in the query and read properly on the other side.
    const settings = {
      name: 'Tom & <Jerry>',
      uiLanguage: 'de',
      audioLanguage: 'de',
      isPCEnabled: true,
      yearOfBirth: 2015,
      pcRatings: {MPAA: 'PG'},
      pinState: PinState.ProfilePinRequired,
    };
    expect(await bo.createProfile({...settings, pin: '0042'})).toEqual({profileCreated: true});
    const created = the((await bo.getProfiles()).at(-1));
    expect(created).toMatchObject({...settings, isMain: false});
    await bo.verifyProfilePin(created, '0042');
    // A PIN is text, not a number: 0042 and 42 would be equal as numbers, yet the short one must
    // be refused.
    await fails(bo.verifyProfilePin(created, '42'), ErrorType.IncorrectPin);
    await bo.setAvatar(created, await bo.getAvatarById('avatar-2'));
    // The value auto is not read back as such: the profile then shows the audio language of the
    // profile in use, as expected below.
    await bo.setDataForProfile(created, 'audioLanguage', 'auto');
    await bo.setNameForProfile(created, 'Tom');
    expect(await bo.getProfile(created.id)).toMatchObject({
      name: 'Tom',
      avatar: {id: 'avatar-2'},
      audioLanguage: mw.customer.getProfile().audioLanguage,
    });
    await bo.deleteProfile(created);
    expect(await bo.getProfiles()).toHaveLength(4);
  });

  it('lists channels and their programmes', async () => {
    const bo = await signIn();
    const profile = mw.customer.getProfile();
    const channels = await bo.getChannels();
    expect(channels[0]).toMatchObject({name: 'Kavrin One', lcn: 1, isNetworkRecordingAllowed: true});
    expect(channels.at(-1)).toMatchObject({lcn: 999, isVirtual: true, softlink: {id: 'movie-007'}});
    expect(channels.map(({name}) => name)).not.toContain('Premiere One');
    // Takes both the flag and the ranges on one channel. An older server lacks Channel.IsPpv, so
    // no channel there may pass.
    expect(channels.some(({isPPV, ppvRanges}) => isPPV && ppvRanges?.length)).toBe(isCurrent);
    // The channel left out of the list above can still be had by its id.
    expect(await bo.getChannelsByIds(['station-0030'])).toMatchObject([{name: 'Premiere One'}]);
    expect((await bo.getChannelUrls()).get('station-0001')?.url).toContain('/streams/live/station-0001/');
    expect(await bo.getSoftlinkTitle('movie-007', 'VodBackOfficeId')).toMatchObject({
      id: 'movie-007',
      isEntitled: true,
    });

    const events = await guide('Series One', -5, 5);
    const past = the(events[0]);
    // The window reaches five hours to either side, so its first programme is over and can be
    // caught up on, while its last is still to come and cannot.
    expect([past.hasTstv, events.at(-1)?.hasTstv]).toEqual([true, false]);
    // The episode number is checked against the last two digits of the title's id: an id that ends
    // in 07 must give 7.
    expect(past.title.episode).toMatchObject({
      seriesId: expect.stringMatching(/^series-\d+$/),
      number: Number(past.title.id.slice(-2)),
    });
    expect((await bo.getEventById(past.id)).title.metadata.actors).toHaveLength(4);

    // Bookmarks are kept in whole seconds: 120.9 comes back as 120. The call after this one reads
    // the place back into the same object.
    await bo.setBookmark(past, 120.9);
    await bo.updateMedia(past, UpdateMediaParams.Bookmarks);
    expect(past.bookmark).toBe(120);
    // Watched programmes come from Root.ViewedEvents, which an older server lacks, so there the
    // bookmark exists but the list does not show it.
    expect((await continueWatching()).includes(past.id)).toBe(isCurrent);

    if (!isCurrent) return;
    // Added as 9, 2, 5 and expected as 2, 9 once 5 is gone: the favourites come back in channel
    // order, not in the order of adding.
    for (const id of ['station-0009', 'station-0002', 'station-0005'])
      await bo.addChannelToFavorites(profile, id);
    await bo.removeChannelFromFavorites(profile, 'station-0005');
    expect(await bo.getFavoriteChannels(profile)).toEqual(['station-0002', 'station-0009']);
  });

  it('makes menus and pages of categories, and pages through them', async () => {
    const bo = await signIn();
    const {items} = await bo.getMenu('vod-root', 1);
    expect(items.map(({filter}) => filter?.value)).toEqual(
      expect.arrayContaining(['films-drama', 'kids-series', 'films-horror']),
    );
    expect((await bo.getMenu('films-drama', 1)).filter?.value).toBe('films-drama');
    expect(await bo.getSoftlinkCategory('concerts', 'VodBackOfficeId')).toEqual({
      id: 'concerts',
      name: 'Concerts',
    });

    const home = await bo.getPage({type: LinkType.PAGE, slug: 'zelvo-home-page'});
    // A row that is not based on filters throws here, so the types below are compared for rows
    // that can be fetched.
    const rows = the(home.componentGroup[0]).components.map(({dataSource}) =>
      the(isDataSourceFilterBased(dataSource) && dataSource.filters),
    );
    // Takes one step of the generator, which is enough for the first item. An empty row gives
    // undefined.
    const firstOfRow = async (filters: (typeof rows)[number]) =>
      (await mw.catalog.getContent(filters, {pageSize: 5}).next()).value[0]?.getType();
    const {Title, Event, Series} = MediaType;
    // The order is that of the page's rows. The sixth may begin with any type but must not be
    // empty; the eighth must be empty.
    expect(await Promise.all(rows.map(firstOfRow))).toEqual([
      Title,
      Title,
      Event,
      Series,
      Title,
      expect.any(String),
      Title,
      undefined,
    ]);

    // Forty films at 15 a page need more than two pages. They are counted as a set, so a film
    // repeated at a page border does not make up for one that was skipped.
    const films = ids(await all(bo.getContent([category('new-films')], {pageSize: 15})));
    expect(new Set(films).size).toBe(40);
    // The channels of a category hang on Category.Channels. Without it the list must be empty, not
    // an error.
    expect(await all(bo.getContent([category('channels-kids')], {pageSize: 20}))).toHaveLength(
      isCurrent ? 12 : 0,
    );
    const sorting = {type: SortVodBy.title, ascending: false};
    const names = (
      await all(bo.getContent([category('concerts'), category('documentaries')], {pageSize: 30, sorting}))
    ).map(({name}) => name.toLowerCase());
    // More than one page of 30 is needed, or the check of the order would not show that it holds
    // across pages and across both categories.
    expect(names.length).toBeGreaterThan(30);
    expect(names).toEqual([...names].sort().reverse());

    // A bookmark at the full length counts as seen, so the filter must find this film and no
    // other.
    const seen = await bo.getTitleById(the(films[3]));
    await bo.setBookmark(seen, seen.metadata.duration);
    expect(
      ids(await all(bo.getContent([category('new-films')], {pageSize: 50, filter: VodFilter.seen}))),
    ).toEqual([seen.id]);
  });

  it('keeps a place for who has watched, though another profile comes in that instant', async () => {
    const bo = await signIn();
    const film = await bo.getTitleById('movie-020');
    const anna = mw.customer.currentProfile;
    // Not awaited yet on purpose: the profile changes while the write is under way. The place must
    // go to the profile that was current at the call, so the other reads 0 and the first reads
    // 700.
    const writing = bo.setBookmark(film, 700);
    mw.customer.currentProfile = mw.customer.profiles.find(each => each !== anna);
    await writing;
    expect(await bo.getTitleById(film.id)).toMatchObject({readBookmark: 0});
    mw.customer.currentProfile = anna;
    expect(await bo.getTitleById(film.id)).toMatchObject({bookmark: 700});
  });

  it('says where in its recording a programme begins', async () => {
    const bo = await signIn();
    // Set before the programme is read, since the offset comes with it: a recording that starts
    // 300 seconds early must be played from 300.
    await session.set({recordingLead: 300});
    const [programme] = await guide('Cinema Gold', -4, -3);
    const event = await bo.getEventById(the(programme).id);
    expect(event.getPlayable()).toMatchObject({recommendedPlaybackOffset: 300});
  });

  it('walks a series and keeps the lists of a profile', async () => {
    const bo = await signIn();
    const profile = mw.customer.getProfile();
    const series = await bo.getSeriesById('series-01');
    const seasons = await bo.getSeriesSeasonsById(series.id);
    // Seasons are numbered from 1 without gaps and come in order: three of them must give 1, 2, 3.
    expect(seasons.map(({seasonNumber}) => seasonNumber)).toEqual(seasons.map((_season, index) => index + 1));
    const episodes = await all(bo.getSeriesEpisodesById(series.id, {pageSize: 5}));
    const bySeason = await Promise.all(
      seasons.map(({id}) => all(bo.getSeasonEpisodesById(id, {pageSize: 5}))),
    );
    // The series read as a whole must equal its seasons joined one after another, in the same
    // order, although the pages of five break at different places.
    expect(ids(episodes)).toEqual(ids(bySeason.flat()));
    // Asking for broadcasts as well must bring no second entry for an episode of this season.
    expect(
      ids(await all(bo.getSeasonEpisodesById(the(seasons[0]).id, {pageSize: 50, includeTvEvents: true}))),
    ).toEqual(ids(the(bySeason[0])));
    // The first episode is recommended, though the second is the one waiting in the list of things
    // to continue.
    expect((await bo.getRecommendedEpisode(series))?.id).toBe('series-01-s1-e01');

    expect(await continueWatching()).toEqual(['movie-001', 'movie-015', 'series-01-s1-e02']);
    const episode = await bo.getEpisodeById('series-01-s1-e02');
    const film = await bo.getTitleById('movie-001');
    expect(film).toMatchObject({
      bookmark: 1800,
      trailers: [{id: 'trailer-movie-001', parentId: 'movie-001'}],
    });
    expect([film.isPlayAllowed(), film.trailers[0]?.isPlayAllowed()]).toEqual([true, true]);
    // Watched to the end, the second episode gives up its place to the third, as the list below
    // shows.
    await bo.setBookmark(episode, episode.metadata.duration);
    // An older server cannot take a film off the list, but deleting its bookmark has the same
    // effect on it.
    await (isCurrent ? bo.removeAssetFromContinueWatching(film) : bo.deleteBookmark(film));
    expect(await continueWatching()).toEqual(['movie-015', 'series-01-s1-e03']);

    const programme = the((await guide('Cinema Gold', 3, 4))[0]);
    // The list does not hold these items themselves: the episode stands there as series-01, the
    // trailer as its film movie-001, and the programme as its title.
    for (const media of [episode, the(film.trailers[0]), programme])
      await bo.addMediaToWatchList(profile, media);
    const listed = await bo.getWatchList(profile);
    expect(ids(listed)).toEqual([
      programme.title.id,
      'movie-001',
      'movie-003',
      'movie-011',
      'series-01',
      'series-02',
    ]);
    // The programme's title comes first, so leaving out index 0 removes the rest and keeps that
    // one.
    await bo.removeMediaFromWatchList(profile, listed.slice(1));
    expect(ids(await bo.getWatchList(profile))).toEqual([programme.title.id]);

    const {Vod, WatchedGenre, WatchedMovies} = RecommendationsSource;
    expect(
      (await bo.getRecommendations({offset: 0, pageSize: 20, sources: [Vod], media: film})).length,
    ).toBeGreaterThan(0);
    // Two swimlanes of four items each make the eight expected below, fewer than the page of 20
    // would allow.
    const swimlaneLimits = {index: 0, requestedSwimlaneLimit: 2, mediaLimit: 4};
    expect(
      await bo.getRecommendations({
        offset: 0,
        pageSize: 20,
        sources: [WatchedMovies, WatchedGenre],
        swimlaneLimits,
      }),
    ).toHaveLength(8);
    expect(bo.getSwimlaneDynamicTitle({...category('RecommendationsForWatchedMovie'), index: 0})).not.toBe(
      '',
    );
  });

  it('searches, and shows a child nothing for adults', async () => {
    const bo = await signIn();
    // The result holds a separate promise for each source, so a test awaits just the ones it looks
    // at.
    const search = (phrase: string) =>
      bo.search({phrase, sources: Object.values(SearchSource), fields: ['title']});
    const film = await bo.getTitleById('movie-004');
    // A thousandth of an hour is 3.6 seconds, a window narrow enough that its first programme is
    // the one running now.
    const running = the((await guide('Kavrin News 24', 0, 0.001))[0]);
    expect(ids(await the(search(film.name).vod))).toContain(film.id);
    // The ampersand must survive the way through the query, and the phrase is matched without
    // regard to case.
    expect(await search('kavrin & one').channel).toMatchObject([{name: 'Kavrin One'}]);
    const {epgPast, epgFuture, epgSummary} = search(running.name);
    // A running programme must turn up in the past, the future and the summary alike.
    for (const found of await Promise.all([epgPast, epgFuture, epgSummary]))
      expect(found?.[0]?.name).toBe(running.name);
    expect(await search((await bo.getSeriesById('series-02')).name).vod).toMatchObject([{id: 'series-02'}]);
    expect(await search('Velvet').channel).toHaveLength(1);

    // From here on the same calls are made for a child's profile: the channel found a line earlier
    // must be gone from the search, from the channel list and, as a category, from the menu.
    await mw.customer.setProfile(mw.customer.profiles.find(({name}) => name === 'Lena'));
    expect(await search('Velvet').channel).toEqual([]);
    expect((await bo.getChannels()).filter(({isAdult}) => isAdult)).toEqual([]);
    expect((await bo.getMenu('vod-root', 1)).items.map(({slug}) => slug)).not.toContain('films-horror');
    // The category is missing from the child's menu but can still be asked for by name. What it
    // then yields is cut by rating: R stays, NC-17 does not.
    const ratings = (await all(bo.getContent([category('films-horror')], {pageSize: 100}))).map(
      ({pcRatings}) => pcRatings[0]?.value,
    );
    expect(ratings).toContain('R');
    expect(ratings).not.toContain('NC-17');
  });

  it('records programmes and series', async () => {
    const bo = await signIn();
    const events = await guide('Series One', -5, 5);
    const past = the(events[0]);
    // A series leaves out an episode that has been recorded.
    const coming = the(events.findLast(({title}) => title.id !== past.title.id));
    // Length in minutes, the unit of the quota, which is needed to work out what the recording
    // uses up.
    const minutes = (past.end.getTime() - past.start.getTime()) / 60_000;

    // The programme is already over, so the recording is there at once as Recorded and never
    // passes through Scheduled.
    const single = await bo.scheduleRecording({
      type: RecordingType.Single,
      event: past,
      guardTimes: {start: 5, end: 15},
    });
    expect(single).toMatchObject({
      status: RecordingStatus.Recorded,
      guardTimeStart: 5,
      guardTimeEnd: 15,
      channelId: past.channelId,
    });
    // The guard times count too: 5 and 15 make the 20. A programme of 60 minutes would leave 5920.
    expect((await bo.getNPVRQuota()).remaining).toBe(6000 - minutes - 20);
    // Only the start is given, so the end must keep its 15 minutes: an update must not reset what
    // it does not name.
    await bo.updateRecording(single, {guardTimes: {start: 0}, isDeleteProtected: true});
    const [recorded] = await bo.getRecordings({media: [past]});
    expect(recorded).toMatchObject({guardTimeStart: 0, guardTimeEnd: 15, isDeleteProtected: true});
    expect(await bo.createPlaybackSession({ContentId: the(recorded?.getPlayable()).id})).toMatchObject({
      assets: [{url: expect.stringContaining(past.id)}],
    });
    // Read in the order of the question: the past programme has been recorded, the coming one has
    // not.
    expect([...(await bo.getIsRecorded([past, coming])).values()]).toEqual([true, false]);
    expect(await bo.search({phrase: past.name, sources: [SearchSource.Epg]}).epgPvr).toMatchObject([
      {id: past.id},
    ]);
    // A personal category filled from Category.Recordings, which an older server lacks; there it
    // stays empty.
    expect(ids(await all(bo.getContent([category('recorded', true)], {pageSize: 5})))).toEqual(
      isCurrent ? [single.id] : [],
    );
    await bo.setBookmark(single, 60);
    // The list needs Recording.LastViewDate to place a recording, so on an older server this one
    // is missing even with a bookmark.
    expect((await continueWatching()).includes(single.id)).toBe(isCurrent);

    const seriesId = the(coming.title.episode).seriesId;
    // With OnlyNext the series is recorded from the chosen programme onwards, which makes that
    // programme its seed.
    const series = await bo.scheduleRecording({
      type: RecordingType.Series,
      event: coming,
      scope: PVRRecordingScope.OnlyNext,
      boundChannelId: coming.channelId,
    });
    const sortBy = {type: SortRecordingsBy.start, ascending: true};
    const scheduled = {status: RecordingStatus.Scheduled, sortBy};
    // Recordings form a tree: the series holds seasons, and a season holds the programmes. Each
    // level is asked for with the one above as its parent.
    const [season] = await bo.getRecordings({...scheduled, parentRecording: series});
    expect((await bo.getRecordings({...scheduled, parentRecording: the(season)}))[0]).toMatchObject({
      event: {id: coming.id},
      parentRecordingId: season?.id,
    });
    // Without a parent, the list has one entry for the series, and its seasons and programmes do
    // not appear beside it.
    expect(await bo.getRecordings({...scheduled, offset: 0})).toMatchObject([
      {id: series.id, series: {id: seriesId}, channelId: coming.channelId},
    ]);
    expect(ids(await bo.getRecordings({status: RecordingStatus.Recorded, sortBy}))).toEqual([single.id]);
    expect(ids(await bo.getRecordings({media: coming}))).toContain(series.id);
    // The cache is keyed by the id of the series, not by that of its recording.
    expect((await bo.getAllRecordingsCacheData()).get(seriesId)).toEqual({
      recordingType: RecordingType.Series,
      status: RecordingStatus.Active,
      seedEventId: coming.id,
    });

    // Gives the status of the series first and that of its coming programme second, read anew on
    // each call so that it can be compared after every step.
    const states = async () => {
      const cache = await bo.getRecordingsStatus([coming, await bo.getSeriesById(seriesId)]);
      return [cache.get(seriesId)?.status, cache.get(coming.id)?.status];
    };
    // Cancelling suspends the series and takes its programme off the schedule; resuming brings
    // both back. The series recording itself outlives this, which is why the steps below can still
    // change and delete it.
    await bo.cancelRecordings([series]);
    expect(await states()).toEqual([RecordingStatus.Suspended, undefined]);
    await bo.resumeRecordings([series]);
    expect(await states()).toEqual([RecordingStatus.Active, RecordingStatus.Scheduled]);
    // Once it is no longer bound to the programmes from the seed on, the series has no seed.
    await bo.updateRecording(series, {modifySeriesScope: {type: PVRSeriesScopeUpdateType.TurnOffOnlyNext}});
    expect(await bo.getRecordings({id: series.id})).toMatchObject([{seedEventId: undefined}]);
    await bo.deleteRecordings([series, single]);
    // Deleting gives back the minutes, guard times included, so the quota is full again.
    expect((await bo.getNPVRQuota()).remaining).toBe(6000);
  });

  it('sells films and plans on the bill', async () => {
    const bo = await signIn(ben);
    // Counted before anything is bought, to compare with after the plan.
    const freeChannels = (await bo.getChannels()).length;
    const media = await bo.getTitleById('movie-002');
    const rental = the(media.contents[0]?.products.find(({isAvailableToRent}) => isAvailableToRent));
    // The period is in milliseconds: 48 hours are 172,800,000.
    expect([media.isPlayAllowed(), rental.offers[0]?.rentalPeriod]).toEqual([false, 48 * hour]);
    const {result, needToRefreshChannels} = await bo.purchase(PurchaseMethod.Billing, {
      productId: rental.id,
      offerId: rental.offers[0]?.id,
      media,
      load: true,
    });
    // The result can be something other than a title, so it is narrowed step by step, and the test
    // stops if it is not one.
    const rented = the(result && 'id' in result && isTitle(result) && result);
    // A rental must not pass for a purchase, and a single film gives no reason to load the
    // channels again.
    expect([
      needToRefreshChannels,
      rented.getPlayable()?.isRented(),
      rented.getPlayable()?.isBought(),
    ]).toEqual([false, true, false]);
    // Refreshes the object that was read before the purchase, which does not change by itself.
    await bo.updateMedia(media, UpdateMediaParams.EntitlementState);
    expect(media.entitlementState).toBe(EntitlementState.Entitled);
    const owned = async (source: OwnedSource) => ids(await all(bo.getOwned({source, pageSize: 10})));
    expect(await Promise.all([OwnedSource.All, OwnedSource.Rented, OwnedSource.Bought].map(owned))).toEqual([
      [media.id],
      [media.id],
      [],
    ]);
    expect(await bo.getProductById(rental.id)).toMatchObject({contentsTitles: [{id: media.id}]});

    const filters = [ProductFilter.available, ProductFilter.notEntitled, ProductFilter.hasOfferPrice];
    const start = the(
      (await bo.getProducts({productType: ProductType.Subscription, filters})).find(
        ({name}) => name === 'Start',
      ),
    );
    // Bought through the catalog, not the adapter directly, because the next line looks at the
    // catalog's own list of channels, which has to grow by more than 50.
    await mw.catalog.purchase(PurchaseMethod.Billing, {productId: start.id, offerId: start.offers[0]?.id});
    expect(mw.catalog.getSortedChannelsIds().length).toBeGreaterThan(freeChannels + 50);
    expect(ids((await bo.getEntitledProducts()).map(({product}) => product))).toEqual(
      expect.arrayContaining([start.id, rental.id]),
    );
    // The page holds one order but the total counts both, the rental and the plan.
    expect(await bo.getOrderList({page: 1, size: 1, sort: true})).toMatchObject({
      totalElements: 2,
      content: [{currency: 'EUR'}],
    });
    // Giving notice does not end the plan; it is only marked as pending.
    await bo.unsubscribe(PurchaseMethod.Billing, {productId: start.id});
    expect(await bo.getProductById(start.id, ProductType.Subscription)).toMatchObject({
      unsubscriptionPending: true,
    });
  });
});

describe('refusals', () => {
  it('of the account and the recorder reach the client with their own types', async () => {
    // The limits are set so low that the first attempt at each thing is refused. Each refusal must
    // keep its own type, since the client tells them apart by it.
    const session = await open({
      settings: {deviceLimit: 3, deviceRemovalLimit: 0, recordingQuota: 5, spendingLimit: 5},
    });
    const {bo} = boProxy;
    await fails(bo.registerDevice(new Device('another', 'Another')), ErrorType.TooManyDevices);
    await fails(bo.unregisterDevices([new Device('annas-tablet', '')]), ErrorType.TooManyDeviceSwaps);
    await fails(bo.deleteProfile(mw.customer.getProfile()), ErrorType.ProfileDeletionFailure);
    await fails(bo.getTitleById('movie-0'), ErrorType.HttpNotFound);
    const buy = (productId: string) =>
      bo.purchase(PurchaseMethod.Billing, {productId, offerId: `offer-${productId}`});
    // The account already has product 32, so buying it again must fail as acquired, before the
    // spending limit plays any part. Product 41 is new and goes over that limit.
    const own = {productType: ProductType.Subscription, filters: [ProductFilter.entitled]};
    expect(ids(await bo.getProducts(own))).toEqual(['32']);
    await fails(buy('32'), ErrorType.PurchaseAlreadyAcquired);
    await fails(buy('41'), ErrorType.PurchaseExpenditureLimitReached);
    // The first notice succeeds and stays pending, so the second must be refused.
    await bo.unsubscribe(PurchaseMethod.Billing, {productId: '32'});
    await fails(
      bo.unsubscribe(PurchaseMethod.Billing, {productId: '32'}),
      ErrorType.UnsubscribeAlreadyRequested,
    );

    const event = the(
      (await guide('Cinema Gold', -30, -20)).find(({start, end}) => end.getTime() - start.getTime() > hour),
    );
    await fails(bo.scheduleRecording({type: RecordingType.Single, event}), ErrorType.BOPvrQuotaExceeded);
    // The clock moves on a week and the same programme is tried again. The quota is as small as
    // before, so the answer shows that the age of a programme is judged first.
    await session.set({clockOffset: 7 * 24 * hour, tokenLifetime: 900});
    await fails(bo.scheduleRecording({type: RecordingType.Single, event}), ErrorType.PvrOutsidePastLimit);
  });

  it('of sessions do too, and a pay-per-view programme plays once it is bought', async () => {
    const session = await open({...ben, settings: {streamLimit: 1}});
    const {bo} = boProxy;
    await fails(bo.createPlaybackSession({ContentId: 'movie-001'}), ErrorType.PlaybackEntitlementIssue);
    await fails(bo.createPlaybackSession({ContentId: 'nothing'}), ErrorType.PlaybackSessionInvalidContent);

    // Those of the next minute too: the programme may end meanwhile.
    const fights = await guide('Fight Night TV', 0, 0.02);
    const {channelId: ChannelId} = the(fights[0]);
    await fails(bo.createPlaybackSession({ChannelId}), ErrorType.PlaybackEntitlementIssue);
    // The states are matched to the programmes by index, so they must come in the order in which
    // the programmes were given.
    for (const [index, {products}] of (await bo.getPPVEventsState(fights)).entries()) {
      const ticket = the(products?.[0]);
      // The screens offer no rental of a programme.
      expect(ticket).toMatchObject({type: ProductType.TransactionBuy, isInBuyWindow: true});
      const {result} = await bo.purchase(PurchaseMethod.Billing, {
        productId: ticket.id,
        offerId: ticket.offers[0]?.id,
        media: fights[index],
        load: true,
      });
      expect(result && 'id' in result && isEvent(result) && result.isEntitled).toBe(true);
    }
    // The same call as the one refused above; the tickets are what changed. It also takes up the
    // single stream allowed, so the next session is refused.
    const {id, assets} = await bo.createPlaybackSession({ChannelId});
    const playback = new PlaybackSession(id, assets);
    await fails(
      bo.createPlaybackSession({ChannelId: 'station-0001'}),
      ErrorType.PlaybackTooManyConcurrentSessions,
    );
    await bo.keepAlivePlaybackSession(playback, {position: 3});
    // Twelve hours on, the ticket no longer covers what the channel shows. The running session
    // ends for want of entitlement, even though the location has changed as well.
    await session.set({clockOffset: 12 * hour, location: 'abroad'});
    await fails(bo.keepAlivePlaybackSession(playback, {position: 3}), ErrorType.PlaybackEntitlementIssue);
    await bo.deletePlaybackSession(playback, {position: 3, reason: SessionTerminationReason.UserAction});
    await fails(bo.keepAlivePlaybackSession(playback, {position: 3}), ErrorType.PlaybackSessionExpired);
    // The deleted session has freed the one stream, so the limit no longer answers first and the
    // refusal for the location comes through.
    await fails(bo.createPlaybackSession({ChannelId: 'station-0001'}), ErrorType.PlaybackLocationForbidden);
  });
});
