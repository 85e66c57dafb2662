/*
 * Plays a film against an operator started for the test and checks that the record of it outlives
 * a refused delivery and a restart, and arrives exactly once. The operator, the session and the
 * film are set up once and shared. `startApplication` stands for one run of the application: it
 * builds a new player and a new reporting manager, while the device storage carries over from one
 * run to the next.
 */
import {afterAll, beforeAll, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {boProxy, setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {Player} from '@/mw/playback/Player';
import {PlayerType} from '@/mw/playback/PlayerType';
import type {Operator} from '@/operator/startOperator';
import {network} from '@/platform/network';
import {FakePlayer} from '@/platform/player/testing/fakePlayer';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {OperatorSession} from '@/testing/OperatorSession';
import {AnalyticsClient} from './AnalyticsClient';
import {AnalyticsReportingManager} from './AnalyticsReportingManager';
import {WakeupDetector} from './WakeupDetector';

// Vitest lifts this above the imports, so every module that imports `stopPlayback` gets the empty
// version.
vi.mock('@/mw/customer/stopPlayback', () => ({stopPlayback: async () => {}}));

let operator: Operator;
let session: OperatorSession;
let film: MediaObject;

beforeAll(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  vi.spyOn(network, 'fetch').mockResolvedValue({isConnected: true, isInternetReachable: true});
  operator = await OperatorSession.startOperator();
  session = await OperatorSession.open(operator);
  await session.enter();
  const filter = {value: 'free-films', isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0};
  const page = await session.adapter.getContent([filter], {pageSize: 3}).next();
  // The second title of the first page, which holds at most three, serves as the film.
  film = await session.adapter.getTitleById(page.value[1]?.id ?? '');
});
afterAll(() => operator.close());

/** As after a login; whatever the device has stored is still there. */
const startApplication = () => {
  // Read before `installMw` below replaces `mw`; the new run takes these parts over from the old
  // one.
  const {cms, configuration, customer, catalog, inactivityMonitor} = mw;
  const main = new Player(PlayerType.MAIN);
  const bo = {
    isLoggedIn: true,
    isLoggedIntoAnIncompleteAccount: () => false,
    setToAsyncCallBeforeLogout: () => {},
    clearAsyncCallBeforeLogout: () => {},
  };
  installMw({
    bo,
    cms,
    configuration,
    customer,
    catalog,
    wakeupDetector: new WakeupDetector(),
    players: {main},
    inactivityMonitor,
  });
  // Needs the `mw` installed above, since the client is made from its configuration.
  const analytics = AnalyticsClient.fromMWConfiguration(false);
  const reportingManager = new AnalyticsReportingManager(false, analytics);
  // Taken from the current proxy before `setBoProxy` puts a new one in its place, so that the
  // signed-in session goes on.
  const {sso, bo: adapter} = boProxy;
  const playbackSessionManager = adapter.getPlaybackSessionManager();
  setBoProxy(fake<BOProxy>({sso, bo: adapter, playbackSessionManager, analytics, reportingManager}));
  return {main, reportingManager};
};

/**
 * Asks the operator itself which packages it has accepted, so the test sees the receiving end and
 * not just the calls made.
 */
const getPackages = () =>
  session.control<{packageHeader: object; viewershipEvent: object[]}[]>('GET', 'analytics');

it('tells the operator, once, of a film watched before a reload', async () => {
  const {main, reportingManager} = startApplication();
  const host = new FakePlayer(event => main.handleEvent(event)).install();
  await main.start(1, film, {playRate: 1});
  const url = host.playing?.url ?? '';
  host.emit('ready', {url});
  // The last position told is 3, which is where the expected `stopIndex` of 3 comes from.
  for (const position of [1, 2, 3])
    host.emit('positionChanged', {beginPosition: 0, endPosition: 60, position});
  await main.stop();

  // Only the next analytics request is refused. The operator must then hold nothing, and the event
  // has to stay on the device for the following run.
  await session.nextAnswer({path: '*/analytics/*', status: 500, body: {}});
  await reportingManager.sendPackage();
  expect(await getPackages()).toEqual([]);
  reportingManager.clear();

  const reloaded = startApplication().reportingManager;
  // The first call delivers the event and the second must find nothing left to send; a queue that
  // was not emptied would show up as a second package.
  await reloaded.sendPackage();
  await reloaded.sendPackage();
  reloaded.clear();
  const packages = await getPackages();
  // `toMatchObject` compares the length of arrays, so this also proves that there is one package
  // with one event in it.
  expect(packages).toMatchObject([
    {
      packageHeader: {protocolVersion: '3.3.0', deviceId: expect.stringMatching(/./)},
      viewershipEvent: [
        {
          assetId: film.id,
          assetType: 1,
          eventType: '001',
          stopIndex: 3,
          profileId: mw.customer.currentProfile?.id,
          playbackSessionId: expect.stringMatching(/./),
          sessionRunLog: [{assetId: film.id, playbackMode: 'play', stopIndex: 3, stopReason: '001'}],
        },
      ],
    },
  ]);
  // Needs its own check, because `toMatchObject` passes over members that the pattern does not
  // name.
  expect(packages[0]?.viewershipEvent[0]).not.toHaveProperty('customerId');
});
