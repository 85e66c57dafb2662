/*
 * Exercises the catalog adapter against an operator that is started once for all tests, while a
 * new session replaces the shared variable before each of them. Each test calls session.enter()
 * before it uses the adapter, then checks results or the requests that the operator has logged.
 * Where a failure or an odd answer is needed, session.nextAnswer sets it for a path, and
 * session.set changes the operator's rules, such as its stream limit. Playback tests count logged
 * ticket and concurrency requests, so their order of calls matters.
 */
import {afterAll, beforeAll, beforeEach, describe, expect, it, vi} from 'vitest';
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EntitlementState, isTitle, MediaType, SearchSource} from '@/foundation/domain';
import {zvff} from '@/mw/configuration/zvff';
import type {PlaybackSessionRequest} from '@/mw/playback/sessions/PlaybackSessionRequest';
import {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';
import type {Operator} from '@/operator/startOperator';
import {fake} from '@/testing/fake';
import {BOEvent, type BOUserActionRequiredPayload} from '../BOEvent';
import {CRV8CatalogAdapter} from './CRV8CatalogAdapter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {OperatorSession} from '@/testing/OperatorSession';

// Vitest hoists this above the imports, so modules that load stopPlayback get the empty function
// from the start.
vi.mock('@/mw/customer/stopPlayback', () => ({stopPlayback: async () => {}}));

let operator: Operator;
let session: OperatorSession;

beforeAll(async () => {
  // Debug output is not silenced here; the test that looks for addresses in it sets its own spy.
  vi.spyOn(Log, 'info').mockReturnValue();
  vi.spyOn(Log, 'warn').mockReturnValue();
  vi.spyOn(Log, 'error').mockReturnValue();
  operator = await OperatorSession.startOperator();
});
afterAll(() => operator.close());
beforeEach(async () => {
  session = await OperatorSession.open(operator);
});

const ids = (media: MediaObject[]) => media.map(({id}) => id);

describe('channels and catalogue', () => {
  it('give the guide of the asked channels', async () => {
    await session.enter();
    // The guide is asked for 20 channels, so the operator must offer at least that many or the
    // next check fails.
    const channels = (await session.adapter.getChannels()).slice(0, 20);
    expect(channels).toHaveLength(20);
    const startTime = new Date();
    const guide = await session.adapter.getEPG({
      channels,
      startTime,
      endTime: DateUtils.addHours(startTime, 3),
    });
    // Both sides are sorted because only the set of channels counts: one key for each asked
    // channel, and no others.
    expect([...guide.keys()].sort()).toEqual(ids(channels).sort());
    // Takes the first event of whichever channel has one. An empty guide already fails at the name
    // check, so the empty id below is never looked up.
    const [event] = [...guide.values()].flat();
    expect(event?.title.name).toBeTruthy();
    expect((await session.adapter.getEventById(event?.id ?? '')).channelId).toBe(event?.channelId);
    expect(ids(await session.adapter.getChannelsByIds(ids(channels).slice(3, 5))).sort()).toEqual(
      ids(channels).slice(3, 5).sort(),
    );
  });

  const filter = (value: string) => ({value, isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0});

  it('give the pages of a filter up to its end', async () => {
    await session.enter();
    // The two filter values, with and without the menu prefix, must lead to the same list, as the
    // comparison further down shows.
    const all = await fetchWholeGeneratorContent(
      session.adapter.getContent([filter('menu/new-films')], {pageSize: 16}),
    );
    expect(new Set(ids(all)).size).toBe(40);
    const later = await session.adapter
      .getContent([filter('new-films')], {pageSize: 10, pageNumber: 2})
      .next();
    // Page numbers count from zero: page 2 with 10 items a page starts at 2 × 10 = 20 and ends
    // before 30.
    expect(ids(later.value)).toEqual(ids(all).slice(20, 30));
  });

  it('keep a place for what no mapper knows', async () => {
    await session.enter();
    const content = [
      {uid: '1', title: 'Film', assetType: 'movie'},
      {uid: '2', title: 'Quiz', assetType: 'quiz'},
    ];
    // The canned page is exactly as long as the page size of 2, with one asset type that can be
    // mapped and one that cannot.
    await session.nextAnswer({path: '*/filter/new-films', status: 200, body: {content}});
    const pages = session.adapter.getContent([filter('new-films')], {pageSize: 2});
    const page = await pages.next();
    expect(page.done).toBe(false);
    // The quiz stays in the page as InvalidMedia instead of being dropped, so the page keeps its
    // length of 2 and the position of its items.
    expect(page.value.map(media => media.getType())).toEqual([MediaType.Title, MediaType.InvalidMedia]);
    expect((await pages.next()).value).toHaveLength(2);
  });

  it('give a title with access, bookmark and trailers', async () => {
    await session.enter();
    const page = await session.adapter.getContent([filter('free-films')], {pageSize: 3}).next();
    const [film] = page.value;
    if (!film) throw new TypeError('No film');
    // The fraction is there on purpose: 90.7 is stored and has to be read back as 90.
    await session.adapter.setBookmark(film, 90.7);
    const title = await session.adapter.getTitleById(film.id);
    expect(title).toMatchObject({
      bookmark: 90,
      isViewedCompletely: false,
      entitlementState: EntitlementState.Entitled,
    });
    for (const trailer of title.trailers)
      expect(trailer).toMatchObject({isTrailer: true, parentId: title.id});
    // Guards the loop above, which would pass without checking anything if the title had no
    // trailers.
    expect(title.trailers.length).toBeGreaterThan(0);
    // A trailer stands for its parent title on the watch list, so the id given back is the title's
    // and not the trailer's.
    expect(session.adapter.getWatchlistMediaInfo(title.trailers[0] ?? title).mediaId).toBe(title.id);
    const unseen = page.value[1] ?? film;
    // A film without a bookmark answers -1 here, but the title built from it must show 0. With a
    // single film in the page, the fallback would pick the one bookmarked above and this check
    // would fail.
    expect(await session.adapter.getBookmark(unseen)).toBe(-1);
    // Below 0 a place would count from the end.
    expect(await session.adapter.getTitleById(unseen.id)).toMatchObject({bookmark: 0, readBookmark: 0});
  });

  it('give series with all their seasons and episodes', async () => {
    await session.enter();
    const {value: found} = await session.adapter.getContent([filter('series')], {pageSize: 2}).next();
    const series = await session.adapter.getSeriesById(found[0]?.id ?? '');
    const seasons = await session.adapter.getSeriesSeasonsById(series.id);
    expect(seasons.length).toBeGreaterThan(0);
    const episodes = await fetchWholeGeneratorContent(
      session.adapter.getSeriesEpisodesById(series.id, {pageSize: 4}),
    );
    // Promise.all keeps the order of the seasons, whichever answer comes first, so the flattened
    // list can be compared in order.
    const ofSeason = await Promise.all(
      seasons.map(({id}) =>
        fetchWholeGeneratorContent(session.adapter.getSeasonEpisodesById(id, {pageSize: 50})),
      ),
    );
    // Reading the series in pages of 4 must give the same episodes in the same order as reading
    // season after season in pages of 50.
    expect(ids(ofSeason.flat())).toEqual(ids(episodes));
    const first = await session.adapter.getRecommendedEpisode(series);
    expect(first?.episode).toMatchObject({seriesId: series.id, number: 1});
    // An episode is put on the watch list as its series, much as a trailer is as its title.
    expect(session.adapter.getWatchlistMediaInfo(episodes[0] ?? series)).toEqual({
      mediaType: MediaType.Series,
      mediaId: series.id,
    });
  });

  it('keep what is for adults from a child', async () => {
    await session.enter();
    const child = session.customer.profiles.find(({isPCEnabled}) => isPCEnabled);
    if (!child) throw new TypeError('No child');
    // Of the four ratings only NC-17 is for adults, which leaves R as the last one open to a
    // child; that is the rating expected in the header below.
    zvff.applyConfig({
      ParentalControl: {
        SupportedPCRatings: [
          {authority: 'MPAA', ratings: ['G', 'PG', 'R', 'NC-17'], adultOnlyRatings: ['NC-17']},
        ],
      },
    });
    // The method is static and takes no profile, so its answer follows the profile in force:
    // nothing before the switch to the child, a rating limit after it.
    expect(CRV8CatalogAdapter.getAdultHeaders()).toBeUndefined();
    await session.customer.setProfile(child);
    expect(CRV8CatalogAdapter.getAdultHeaders()).toEqual({'x-parental-rating': 'MPAA,R'});
  });
});

describe('search', () => {
  it('answers in every tab, whatever the phrase holds', async () => {
    await session.enter();
    const {value: found} = await session.adapter
      .getContent([{value: 'films', isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0}], {
        pageSize: 1,
      })
      .next();
    // Searches by the last word of the name, so a film with a longer name must be found by a part
    // of it.
    const word = found[0]?.name.split(' ').at(-1) ?? '';
    const [channel] = await session.adapter.getChannels();
    const {vod} = session.adapter.search({phrase: word, sources: [SearchSource.Vod]});
    expect(ids((await vod) ?? [])).toContain(found[0]?.id);

    const tabs = session.adapter.search({
      phrase: channel?.name ?? '',
      sources: [SearchSource.Channel, SearchSource.Epg, SearchSource.EpgSummary, SearchSource.Reel],
      limit: 5,
    });
    // Four sources give six lists, because the Epg source alone is split into now, past and
    // future.
    expect(Object.keys(tabs).sort()).toEqual([
      'channel',
      'epgFuture',
      'epgNow',
      'epgPast',
      'epgSummary',
      'reel',
    ]);
    expect(ids((await tabs.channel) ?? [])).toContain(channel?.id);
    // Waits for the remaining lists as well, so a rejection in any tab fails the test.
    await Promise.all(Object.values(tabs));

    // The phrase holds characters with a meaning in addresses. Unencoded, its slashes would add
    // path segments and its question mark would start the query too early.
    expect(await session.adapter.search({phrase: '../a b/#?&', sources: [SearchSource.Vod]}).vod).toEqual([]);
    // The search pattern has the percent sign itself encoded, %2F becoming %252F, while the logged
    // address is compared with %2F. The closing question mark is the real start of the query.
    expect((await session.requests('phrase/..%252Fa')).at(-1)?.address).toContain(
      '/phrase/..%2Fa%20b%2F%23%3F%26?',
    );
  });
});

describe('lists of the viewer', () => {
  it('take titles up and let them go', async () => {
    const profile = await session.enter();
    const filter = {value: 'free-films', isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0};
    const {value: films} = await session.adapter.getContent([filter], {pageSize: 40}).next();
    // A film already on the list would make the check after adding pass without any change, so one
    // is chosen that is not on it.
    const film = films.find(each => !profile.isOnWatchList(each) && isTitle(each));
    if (!film) throw new TypeError('No film');
    await profile.addToWatchList(film);
    expect(profile.isOnWatchList(film)).toBe(true);
    await profile.removeFromWatchList([film]);
    expect(profile.isOnWatchList(film)).toBe(false);

    // Half the duration puts the place well away from both start and end, so the film counts as
    // begun but not finished.
    await profile.setBookmark(film, isTitle(film) ? film.metadata.duration / 2 : 0);
    expect(profile.isOnContinueWatchingList(film)).toBe(true);
  });

  it('keep what is on the watch list when it cannot be read again', async () => {
    const profile = await session.enter();
    await profile.refreshWatchlist();
    const before = ids(profile.watchList);
    // With an empty list at the start, the comparison at the end would hold even if the refresh
    // had wiped everything.
    expect(before).not.toEqual([]);
    // Only reads fail, and they do so nine times, so that a repeated try does not get a good
    // answer either.
    await session.nextAnswer({path: '*/favourites', method: 'GET', status: 503, times: 9});
    // The forced refresh has to resolve despite the failure; a rejection would end the test here.
    await profile.refreshWatchlist({force: true});
    expect(ids(profile.watchList)).toEqual(before);
  });
});

it('asks nobody for the sake of limits that others may have set, while the sign-on is out', async () => {
  await session.enter();
  const {adapter, customer} = session;
  // Rejects the request at once, so that a caller waiting for the viewer's action fails instead of
  // hanging.
  const ask = vi.fn(({reject}: BOUserActionRequiredPayload) => reject());
  adapter.on(BOEvent.BOUserActionRequired, ask);
  // The high counts keep both answers failing through any retries, for both calls below.
  await session.nextAnswer({path: '/sso/token', status: 503, times: 1000});
  await session.nextAnswer({path: '*/profiles', status: 401, times: 1000});
  await expect(customer.readSettings()).rejects.toThrow();
  // Must be checked before getProfiles, which meets the same failures but does ask the viewer.
  // Reading the settings fails quietly.
  expect(ask).not.toHaveBeenCalled();
  await expect(adapter.getProfiles()).rejects.toThrow();
  expect(ask).toHaveBeenCalled();
});

describe('playback', () => {
  // Starts a film through the session manager. The playable's id differs from the film's, so a
  // mix-up of the two would show in the logged asset_uid.
  const play = async (film: MediaObject) => {
    const playable = {getId: () => `playable-${film.id}`, getUrl: () => ''};
    return session.adapter
      .getPlaybackSessionManager()
      .createSession(fake<PlaybackSessionRequest>({playable, media: film, offline: false}));
  };

  const getFilms = async () => {
    const filter = {value: 'free-films', isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0};
    return (await session.adapter.getContent([filter], {pageSize: 3}).next()).value;
  };

  it('registers a stream with its ticket, keeps it alive and lets it go', async () => {
    await session.enter();
    const [film] = await getFilms();
    if (!film) throw new TypeError('No film');
    const stream = await play(film);
    expect((await fetch(stream.getAsset(0).url)).status).toBe(200);
    await session.adapter.keepAlivePlaybackSession(stream, {assetId: film.id});
    await session.adapter.geoLocationPlaybackCheck({assetId: film.id});
    await stream.terminate(SessionTerminationReason.UserAction);

    const log = await session.requests('concurrency-control');
    // One POST comes from the creation, one from the keep-alive and the DELETE from the
    // termination. The location check adds nothing to this list.
    expect(log.map(({method}) => method)).toEqual(['POST', 'POST', 'DELETE']);
    for (const {body} of log) {
      expect(JSON.parse(body)).toMatchObject({
        device_id: session.customer.currentDevice?.id,
        asset_uid: film.id,
      });
    }
  });

  it('counts from its creation on, also when its ticket was asked for ahead', async () => {
    await session.enter();
    const [film, other] = await getFilms();
    if (!film || !other) throw new TypeError('No films');
    const count = async (path: string) => (await session.requests(path)).length;
    const announce = ({id}: MediaObject) => session.adapter.announcePlaybackSession({assetId: id});
    announce(film);
    // Announcing is not awaited, so the test polls until the ticket request has reached the
    // operator.
    await expect.poll(() => count('playback/ticket')).toBe(1);
    // A ticket fetched ahead does not yet take up a stream; the registration follows only when the
    // film is played.
    expect(await count('concurrency-control')).toBe(0);
    await play(film);
    expect([await count('playback/ticket'), await count('concurrency-control')]).toEqual([1, 1]);
    // A ticket is good for one session, and for its own film.
    await play(film);
    announce(film);
    await play(other);
    // The announced ticket was the first, the second play of the film took another, the new
    // announcement a third, and the other film could not use that one and took the fourth.
    expect(await count('playback/ticket')).toBe(4);
  });

  it('takes no ticket that an earlier start has left behind, and keeps its address out of the log', async () => {
    await session.enter();
    const [film] = await getFilms();
    if (!film) throw new TypeError('No films');
    const debug = vi.spyOn(Log, 'debug').mockReturnValue();
    session.adapter.announcePlaybackSession({assetId: film.id});
    await expect.poll(() => session.requests('playback/ticket')).toHaveLength(1);
    // Moves the clock on by a minute, which makes the announced ticket too old to use, so playing
    // has to ask for a second one.
    const later = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
    // The clock is restored even when playing fails; otherwise the frozen time would leak into
    // later tests.
    const {assets} = await play(film).finally(() => later.mockRestore());
    expect(await session.requests('playback/ticket')).toHaveLength(2);
    const address = assets[0]?.url ?? expect.fail('There is no stream');
    // The list of films, whose trailers have addresses, too, may be logged late.
    expect(debug.mock.calls.flat().filter(text => String(text).includes(address))).toEqual([]);
  });

  it('is refused by type', async () => {
    await session.set({streamLimit: 1});
    await session.enter();
    const [film, other] = await getFilms();
    if (!film || !other) throw new TypeError('No films');
    await play(film);
    // The first film's stream is never ended, so it still holds the single place that the limit
    // allows.
    await expect(play(other)).rejects.toMatchObject({type: ErrorType.PlaybackTooManyConcurrentSessions});
    await session.set({location: 'abroad'});
    session.adapter.announcePlaybackSession({assetId: other.id});
    // The location refusal must win although the first stream still fills the limit, and it must
    // reach the caller of play even though the ticket was already asked for ahead.
    await expect(play(other)).rejects.toMatchObject({type: ErrorType.PlaybackLocationForbidden});
  });

  it('needs a stream to count, unless it is for a download', async () => {
    await session.enter();
    // The canned ticket has an address but no stream to register, and is served twice, once for
    // each call below.
    const ticket = {path: '*/playback/ticket', status: 200, times: 2, body: {url: 'http://stream'}};
    await session.nextAnswer(ticket);
    const request = {assetId: 'm1', id: 'p1'};
    await expect(session.adapter.createPlaybackSession({...request, offline: 'false'})).rejects.toMatchObject(
      {
        type: ErrorType.PlaybackSessionError,
      },
    );
    expect(await session.adapter.createPlaybackSession({...request, offline: 'true'})).toMatchObject({
      id: 'm1',
      assets: [{url: 'http://stream', streamId: ''}],
    });
    // Neither call registers anything: the online one fails before that, and the download is not
    // counted.
    expect(await session.requests('concurrency-control')).toEqual([]);
  });
});

it('says which events are live', async () => {
  await session.enter();
  const filter = {value: 'live-events', isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0};
  const {value: events} = await session.adapter.getContent([filter], {pageSize: 3}).next();
  const statuses = await session.adapter.getLiveEventsStatuses(ids(events));
  expect(statuses.nextUpdateDelay).toBe(30_000);
  // Unlike the guide's channels, the keys are compared unsorted, so the statuses must keep the
  // order of the ids asked for.
  expect([...statuses.events.keys()]).toEqual(ids(events));
});
