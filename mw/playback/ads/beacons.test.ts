/*
 * Checks which tracking addresses are called while ads play, in two settings. The first runs a
 * VODPlayer against a local operator that records beacons, so ad session, stream address and
 * reporting work together. The second drives an AdSessionReporterManager by hand over one ad
 * break, with fetch replaced by a recorder. There the tests move a shared position, send a player
 * event for each step and compare what was sent meanwhile.
 */
import {beforeAll, beforeEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {ContentType, PlaybackStopReason} from '@/foundation/domain';
import {startOperator, type Operator} from '@/operator/startOperator';
import type {FakePlayer} from '@/platform/player/testing/fakePlayer';
import {createTitle} from '../testing/testMedia';
import {VODPlayer} from '../players/VODPlayer';
import {PlayerError} from '../PlayerError';
import {PlayerEvent} from '../PlayerEvent';
import {PlayerType} from '../PlayerType';
import {PlayerUIEvent} from '../PlayerUIEvent';
import {setUpPlayback} from '../testing/setUpPlayback';
import {AdBreak} from './AdBreak';
import {AdSessionInfo} from './AdSessionInfo';
import {AdSessionReporterManager} from './AdSessionReporterManager';

const configuration = {
  httpRequestTimeout: 5000,
  playbackAdServerURLs: ['/streams/adverts/'],
  sessionIdTimeoutInMilliSeconds: 60_000,
  settingBookmarkInterval: 0,
  ifaEnabled: false,
  advertisingPassingPersonalIdsEnabled: false,
};

describe('a film with advertisements', () => {
  let operator: Operator;
  let url: string;
  let host: FakePlayer;

  beforeAll(async () => {
    operator = await startOperator({port: 0});
    return () => operator.close();
  });

  // The task id gives each test its own address on the shared operator, through which it sets
  // answers and reads beacons.
  beforeEach(({task}) => {
    url = operator.runUrl(task.id);
    const customer = {isAnonymous: true, currentProfile: undefined};
    ({player: host} = setUpPlayback({configuration, options: {isChromeCast: false}, customer}));
  });

  const readBeacons = async () => {
    const beacons: {ad: string; event: string; sessionId: string}[] = await (
      await fetch(`${url}/control/beacons`)
    ).json();
    return beacons;
  };

  it.each([200, 503])('is told of every ad once in each pass, also after a first answer %d', async status => {
    await fetch(`${url}/control/answers`, {
      method: 'POST',
      headers: {'Content-Type': 'application/json'},
      // What is fine is answered as ever.
      body: JSON.stringify({path: '/streams/adverts/*', ...(status === 503 && {status})}),
    });
    const player = new VODPlayer(PlayerType.MAIN);
    player.connect(() => {});
    const stream = `${url}/streams/adverts/movie-003/manifest.mpd`;
    await player.initialize(1, createTitle('movie-003', {url: stream}), {});
    const {adSession} = player;
    expect(host.opened).toEqual([`${stream}?sessionId=${adSession?.id}`]);
    player.onReady({url: stream});
    // Positions run second by second from 0.3 to 40.3. At second 2 the loop waits until the ad
    // session has its information before it plays on.
    for (let second = 0; second <= 40; second++) {
      player.positionChanged({position: second + 0.3, beginPosition: 0, endPosition: 5160});
      if (second === 2) await vi.waitFor(() => expect(adSession?.info.initialized).toBe(true), 5000);
    }
    // 15 is the sum of the lists below: nine events for ad-coffee, three of them progress, and six
    // for ad-trains.
    await vi.waitFor(async () => expect(await readBeacons()).toHaveLength(15), 5000);
    await player.stop({reason: PlaybackStopReason.UserAction}).catch(() => {});
    // A position after the stop must add no beacon to the lists compared below.
    player.positionChanged({position: 1, beginPosition: 0, endPosition: 5160});
    const beacons = await readBeacons();
    const once = ['complete', 'firstQuartile', 'impression', 'midpoint', 'start', 'thirdQuartile'];
    const eventsOf = (name: string) => beacons.flatMap(({ad, event}) => (ad === name ? [event] : [])).sort();
    expect(eventsOf('ad-coffee')).toEqual([...once, 'progress', 'progress', 'progress'].sort());
    expect(eventsOf('ad-trains')).toEqual(once);
    expect(new Set(beacons.map(({sessionId}) => sessionId))).toEqual(new Set([adSession?.id]));
  });
});

describe('an ad from 30 to 45', () => {
  let position = 0;
  let sent: string[];
  let reporter: AdSessionReporterManager;
  let refusals: number;
  let adBreaks: AdBreak[];

  const names = ['start', 'firstQuartile', 'midpoint', 'thirdQuartile', 'complete', 'playerExtend'];
  const trackingEvents = Object.fromEntries(names.map(name => [name, [`http://ads/t?${name}`]]));
  // A quarter of 15 s is 3.75 s, so from 30 the quartiles lie at 33.75, 37.5 and 41.25 and the end
  // at 45.
  const ad = {
    creatives: [{type: 'linear', duration: 15, skipDelay: -1, trackingEvents}],
    impressionURLTemplates: [{url: 'http://ads/t?impression'}],
    errorURLTemplates: ['http://ads/error?code=[errorcode]'],
  };

  beforeEach(() => {
    setUpPlayback({configuration});
    sent = [];
    refusals = 0;
    vi.stubGlobal('fetch', async (url: string) => {
      // Only as many calls fail as refusals says, with the TypeError that fetch gives for a lost
      // network, and these are not recorded.
      if (refusals-- > 0) throw new TypeError('no network');
      sent.push(url.replace('http://stream/a.mpd?', ''));
      return new Response();
    });
    const info = new AdSessionInfo('http://stream/a.mpd', ContentType.VOD);
    adBreaks = [new AdBreak(30, [ad])];
    vi.spyOn(info, 'initialized', 'get').mockReturnValue(true);
    // The variable is read at each access, so a test can swap the breaks while the ad plays.
    vi.spyOn(info, 'adBreaks', 'get').mockImplementation(() => adBreaks);
    const provider = {getPosition: () => position, getPlaybackParameters: () => ({})};
    reporter = new AdSessionReporterManager('http://stream/a.mpd?sessionId=1', info, provider);
    return () => vi.unstubAllGlobals();
  });

  const goTo = async (...positions: number[]) => {
    const before = sent.length;
    // The loop assigns the outer position, which the provider hands to the reporter. The timer
    // then lets pending requests settle before the next step.
    for (position of positions) {
      reporter.handlePlayerEvent(PlayerEvent.PositionChanged);
      await new Promise(resolve => setTimeout(resolve));
    }
    return sent.slice(before);
  };

  // Position 30 alone sends nothing; the step to 31 sends the start. Leaving the ad at 46 and
  // returning to 31 begins a new pass with the same reports.
  it('is reported second by second', async () => {
    expect(await goTo(0, 30)).toEqual([]);
    expect(await goTo(31)).toEqual(['start', 'impression']);
    expect(await goTo(31, 32, 34)).toEqual([]);
    expect(await goTo(35)).toEqual(['firstQuartile']);
    expect(await goTo(38, 39)).toEqual(['midpoint']);
    expect(await goTo(41, 42)).toEqual(['thirdQuartile']);
    expect(await goTo(43, 44, 45)).toEqual(['complete']);
    expect(await goTo(46, 31)).toEqual(['start', 'impression']);
  });

  it('is reported from its start when the host’s player was a little late to tell', async () => {
    expect(await goTo(30.4, 31.6)).toEqual(['start', 'impression']);
    // The step from 30 to 32 passes over second 31, unlike 30.4 to 31.6 above, and so gives no
    // start.
    expect(await goTo(50, 30, 32)).toEqual([]);
  });

  it('is reported but once, also when its server describes it anew meanwhile', async () => {
    expect(await goTo(31, 32, 33, 34, 35)).toEqual(['start', 'impression', 'firstQuartile']);
    // An equal break in a new object must not count as a new ad, or start and impression would be
    // sent twice.
    adBreaks = [new AdBreak(30, [ad])];
    expect(await goTo(36)).toEqual([]);
    expect(await goTo(46, 31)).toEqual(['start', 'impression']);
  });

  it('is not watched when it was entered late or skipped in', async () => {
    expect(await goTo(32, 33)).toEqual([]);
    reporter.handleUIEvent(PlayerUIEvent.Skip);
    expect(await goTo(40, 45)).toEqual([]);
    // 40 is 10 s into the ad: past 3.75 and 7.5, but short of 11.25. Entered late, it yields those
    // two quartiles but no start or impression.
    expect(await goTo(50, 40)).toEqual(['firstQuartile', 'midpoint']);
  });

  it('is not reported during trick play, and anew after it', async () => {
    await goTo(31);
    reporter.handlePlayerEvent(PlayerEvent.Rewinding);
    expect(await goTo(40, 20, 31)).toEqual([]);
    reporter.handlePlayerEvent(PlayerEvent.RewindStopped);
    expect(await goTo(20, 31, 36)).toEqual(['start', 'impression', 'firstQuartile']);
  });

  it('is reported again where the network failed', async () => {
    refusals = 1;
    // The first request, start, is refused and repeated, so it is recorded after the impression.
    expect(await goTo(30.6, 31.2)).toEqual(['impression', 'start']);
  });

  it('hears of the full screen and of errors while it plays', async () => {
    // No ad has been reached yet, so this first event goes unrecorded; the same one at 33 is sent.
    reporter.handleUIEvent(PlayerUIEvent.PlayerExtend);
    await goTo(33);
    reporter.handleUIEvent(PlayerUIEvent.PlayerExtend);
    // Three errors give two calls, with a code put in place of [errorcode]; one of the types is
    // not reported.
    for (const type of [
      ErrorType.PlaybackSourceError,
      ErrorType.PlaybackVPNForbidden,
      ErrorType.UnknownError,
    ]) {
      reporter.handlePlayerEvent(PlayerEvent.Error, new PlayerError(type));
    }
    expect(await goTo(34)).toEqual([]);
    expect(sent).toEqual(['playerExtend', 'http://ads/error?code=405', 'http://ads/error?code=900']);
  });
});
