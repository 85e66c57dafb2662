/*
 * Follows events from the player and the user interface through real browser storage and real
 * requests to a test operator server. The first page fails to deliver its package and is cleared;
 * later pages, made from scratch over the same storage, must deliver it exactly once. The server's
 * control endpoints both script the failure and report what arrived.
 */
import {beforeEach, expect, inject, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {ContentType, MediaType, PlaybackStopReason, UIEvent} from '@/foundation/domain';
import {asyncStorage} from '@/foundation/storage';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {TestMedia} from '@/mw/playback/testing/setUpPlayback';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {AnalyticsClient} from './AnalyticsClient';
import {AnalyticsReportingManager} from './AnalyticsReportingManager';
import {WakeupDetector} from './WakeupDetector';

/**
 * Just the fields that the final comparison needs.
 */
interface Package {
  viewershipEvent?: {assetId: string}[];
  appEvents?: {appEventType: string}[];
}

let operator: string;
/**
 * Every control endpoint is expected to answer with JSON, also for a POST.
 */
const control = async (path: string, init?: RequestInit) =>
  (await fetch(`${operator}/control/${path}`, init)).json();

/** Nothing but the browser's storage outlives the page. */
const loadPage = () => {
  // Replaces mw, client and manager, as a reload would. With no retries configured, a failed send
  // ends at once and leaves the events to a later one.
  installMw({
    bo: {isLoggedIn: false, setToAsyncCallBeforeLogout: () => {}, clearAsyncCallBeforeLogout: () => {}},
    configuration: {
      environment: {Tenant: 'none'},
      httpRequestTimeout: 5000,
      isOverwriteUserAgentEnabled: false,
      reportingEnabled: true,
      reportingEventsLimit: 10,
      reportingEventsUpdateInterval: 60,
      reportingPeriod: 30,
      reportingRetryNumber: 0,
      reportingRetryPeriod: 0,
      reportingURL: '',
      reportingURLForGuestBrowsing: reportingAddress,
      toolboxEnabled: false,
      uiLanguage: 'en',
      visitReportingEnabled: true,
      youbora: {EnabledYoubora: false},
    },
    customer: {currentProfile: {id: 'p', uiLanguage: 'en'}, isAnonymous: true},
    players: {main: {getParameters: () => ({position: 0})}},
    wakeupDetector: new WakeupDetector(),
  });
  return new AnalyticsReportingManager(true, AnalyticsClient.fromMWConfiguration(true));
};
let reportingAddress: string;

beforeEach(async ({task}) => {
  vi.spyOn(Log, 'error').mockReturnValue();
  // The task id gives each test its own run on the server, so recorded requests and scripted
  // answers do not mix.
  operator = `${inject('operatorUrl')}/run/${task.id}`;
  const deployment = await (await fetch(`${operator}/zvfd-deploy-override.json`)).json();
  // Must be known before loadPage runs, which copies it into the configuration.
  reportingAddress = deployment.Reporting.ReportingURLForGuestBrowsing;
  // Events left by an earlier test would otherwise travel in this one's package.
  await asyncStorage.clear();
  setBoProxy(
    fake<BOProxy>({
      sso: {
        getCountryCode: () => null,
        getIdentity: () => new CustomerIdentity('c'),
        getUserDetails: () => ({}),
      },
    }),
  );
});

it('delivers once, after a reload, what could not be delivered before', async () => {
  const first = loadPage();
  const context = {
    contentType: ContentType.VOD,
    media: new TestMedia('film', MediaType.Title),
    position: 7,
    isRewinding: false,
  };
  // Opens a viewing; the stop request that follows closes it at position 7, the stopIndex expected
  // at the end.
  first.handlePlayerEvent(PlayerEvent.Initialize, {}, context);
  first.handlePlayerEvent(PlayerEvent.StopRequested, {reason: PlaybackStopReason.UserAction}, context);
  first.handleUIEvent(UIEvent.InactivityPopupAppeared);
  // Scripted before sending, so that the first package meets a 503.
  await control('answers', {
    method: 'POST',
    headers: {'Content-Type': 'application/json'},
    body: JSON.stringify({path: '*/analytics/*', status: 503, body: {}}),
  });
  await first.sendPackage();
  // The request did reach the server, but the next check shows that it was not taken as delivered.
  expect(await control('requests?path=analytics')).toMatchObject([{method: 'POST'}]);
  expect(await control('analytics')).toEqual([]);
  first.clear();

  // Both pages exist before either sends. The first send delivers the stored events; the three
  // after it must find nothing to send, or more than one package would arrive.
  for (const page of [loadPage(), loadPage()]) {
    await page.sendPackage();
    await page.sendPackage();
    page.clear();
  }
  const packages: Package[] = await control('analytics');
  // The viewing and the popup event travel together in one package.
  expect(packages).toMatchObject([
    {viewershipEvent: [{assetId: 'film', stopIndex: 7}], appEvents: [{appEventType: '007'}]},
  ]);
});
