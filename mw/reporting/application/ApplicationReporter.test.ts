/*
 * Tells an ApplicationReporter of logins and screen events, then reads from volatile storage what
 * it recorded. Configuration, customer and BOProxy are fakes that are put in place before each
 * test. Two of their answers come from the variables customerId and viewing, which a test may
 * change at any moment because they are read at each call. Recording is asynchronous, so
 * recorded() lets pending work finish before it reads.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {deviceInfo} from '@/foundation/device';
import {UIEvent} from '@/foundation/domain';
import {asyncStorage} from '@/foundation/storage';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {appVersion} from '@/mw/configuration/environment';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {keepKeysSecret} from '../secretKeys';
import {ApplicationReporter} from './ApplicationReporter';

const storageKey = 'ApplicationReporter-applicationEvents';
let reporter: ApplicationReporter;
/**
 * Not reset before each test, unlike viewing; a test that depends on it sets it first.
 */
let customerId = '';
/**
 * An object means that a viewership event is open, null that none is, and undefined that there is
 * no such reporter to ask.
 */
let viewing: {eventId: string; eventTimestamp: number} | null | undefined;

/**
 * The two languages differ on purpose of the checks: 'en' in an expected event comes from the
 * profile, 'pl' from the configuration.
 */
const install = ({isAnonymous = false, isDeviceCapabilitesReportingEnabled = false} = {}) => {
  installMw({
    configuration: {reportingEventsLimit: 10, isDeviceCapabilitesReportingEnabled, uiLanguage: 'pl'},
    customer: {isAnonymous, currentProfile: {id: 'p1', uiLanguage: 'en'}},
  });
};

/**
 * A zero timeout fires only after the promise callbacks that are already queued, and those they
 * queue in turn.
 */
const settle = () => new Promise(resolve => setTimeout(resolve, 0));
const recorded = async () => {
  await settle();
  const events: {appEventType: string; profileId: string; data: object}[] = JSON.parse(
    (await asyncStorage.getVolatileItem(storageKey)) ?? '[]',
  );
  // Leaves out the id and the time, which differ from run to run, so that whole events can be
  // compared.
  return events.map(({appEventType, profileId, data}) => ({appEventType, profileId, data}));
};

// The storage and the spies outlive a test, so both are reset here; otherwise events of one test
// would be counted in the next.
beforeEach(async () => {
  vi.restoreAllMocks();
  for (const level of ['info', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  await asyncStorage.removeVolatileItem(storageKey);
  install();
  viewing = null;
  setBoProxy(
    fake<BOProxy>({
      sso: {
        getIdentity: () => new CustomerIdentity(customerId),
        getUserDetails: () => ({name: 'anna'}),
        // Another name than getUserDetails() gives, so an expected event shows which of the two
        // was asked: 'anna' for an opening, 'ben' for a failed login without credentials.
        extractUserDetails: async () => ({name: 'ben', customerId: 'b7'}),
      },
      reportingManager: {getReporterCurrentEventIdData: () => viewing},
    }),
  );
  reporter = new ApplicationReporter();
});

it('counts the opening of the application once for each customer in a row', async () => {
  const login = (id: string, isAnonymous = false) => {
    customerId = id;
    install({isAnonymous});
    // Each login has a reporter of its own.
    return new ApplicationReporter().handleLoginEvent();
  };
  const common = {uiLanguage: 'en', username: 'anna'};
  // The second 'a' adds nothing. As each login has a new reporter, the last customer has to be
  // remembered outside of it.
  for (const id of ['a', 'a', 'b']) await login(id);
  expect((await recorded()).map(({data}) => data)).toEqual([
    {...common, clientId: 'a'},
    {...common, clientId: 'b'},
  ]);
  await asyncStorage.removeVolatileItem(storageKey);
  // An anonymous login breaks the row: 'b' was the last named customer, yet is counted again after
  // it. The anonymous opening itself carries no clientId.
  await login('', true);
  await login('b');
  expect(await recorded()).toEqual([
    {appEventType: '001', profileId: 'p1', data: common},
    {appEventType: '001', profileId: 'p1', data: {...common, clientId: 'b'}},
  ]);
});

describe('events of the screens', () => {
  // What failures have in common. They carry the configuration's language, and the rows below
  // expect an empty profile id for them.
  const failure = {appVersion, errorCode: ErrorType.HttpTimeout, uiLanguage: 'pl'};
  const error = new Error(ErrorType.HttpTimeout);

  it.each<[string, unknown, object]>([
    [UIEvent.LanguageChange, 'de', {appEventType: '002', data: {uiLanguage: 'de'}}],
    [UIEvent.StartUpFailed, {error}, {appEventType: '001', profileId: '', data: failure}],
    [
      UIEvent.StartUpFailed,
      {error: new TypeError('x')},
      {appEventType: '001', profileId: '', data: {...failure, errorCode: ErrorType.UnknownError}},
    ],
    [
      UIEvent.LoginFailed,
      {error, credentials: {username: 'carl', password: 'secret'}},
      {appEventType: '003', profileId: '', data: {...failure, username: 'carl'}},
    ],
    [
      UIEvent.LoginFailed,
      {error},
      {appEventType: '003', profileId: '', data: {...failure, username: 'ben', clientId: 'b7'}},
    ],
    [UIEvent.InactivityPopupDisappeared, undefined, {appEventType: '005', data: {}}],
    [UIEvent.InactivityPopupDismissed, undefined, {appEventType: '006', data: {}}],
    [UIEvent.InactivityPopupAppeared, undefined, {appEventType: '007', data: {}}],
  ])('%s %o', async (event, params, expected) => {
    reporter.handleUIEvent(event, params);
    // The row is spread last, so its empty profileId replaces 'p1' where one is given.
    expect(await recorded()).toEqual([{profileId: 'p1', ...expected}]);
  });

  // Parameters of the wrong shape must leave the storage empty and be logged, not throw.
  it.each<[string, unknown, string]>([
    [UIEvent.LanguageChange, 7, 'Language is missing - ignoring event'],
    [UIEvent.LoginFailed, 'x', 'handleUIEvent: LoginFailed: invalid parameters call'],
    [UIEvent.StartUpFailed, undefined, 'handleUIEvent: StartUpFailed: invalid parameters call'],
    [UIEvent.RCUPressed, '7', 'handleUIEvent: keyCode is missing - ignoring event'],
  ])('%s of %o is refused', async (event, params, message) => {
    reporter.handleUIEvent(event, params);
    expect(await recorded()).toEqual([]);
    expect(Log.error).toHaveBeenCalledWith('ApplicationReporter', message);
  });

  it('count keys only while somebody watches, and never those of a PIN', async () => {
    // Of the four keys only 3 is kept: 1 comes while no event is open, 2 while there is no
    // viewership reporter, and 4 while keys are secret.
    reporter.handleUIEvent(UIEvent.RCUPressed, 1);
    viewing = undefined;
    reporter.handleUIEvent(UIEvent.RCUPressed, 2);
    viewing = {eventId: 'v', eventTimestamp: 0};
    // Keys stay secret until the returned function is called.
    const tellAgain = keepKeysSecret();
    reporter.handleUIEvent(UIEvent.RCUPressed, 4);
    tellAgain();
    reporter.handleUIEvent(UIEvent.RCUPressed, 3);
    expect(await recorded()).toEqual([{appEventType: '004', profileId: 'p1', data: {keyCode: 3}}]);
  });

  it('are dated by themselves, not by the answer that completes them', async () => {
    const clock = vi.spyOn(Date, 'now').mockReturnValue(1000);
    // Without credentials the user's details come from extractUserDetails(), whose answer arrives
    // when the clock already shows 9000. The event must still say 1000.
    reporter.handleUIEvent(UIEvent.LoginFailed, {error});
    clock.mockReturnValue(9000);
    await settle();
    const [event] = JSON.parse((await asyncStorage.getVolatileItem(storageKey)) ?? '[]');
    expect(event.eventTimestamp).toBe(1000);
  });

  it('tell of the device where the brand wants that', async () => {
    install({isDeviceCapabilitesReportingEnabled: true});
    vi.spyOn(deviceInfo, 'getExtendedParameters').mockReturnValue({hdr: 'yes'});
    reporter.handleUIEvent(UIEvent.StartUpFailed, {error});
    // Matches only the data, as the type and the profile are covered by the table above.
    expect(await recorded()).toMatchObject([{data: {...failure, osParameters: {hdr: 'yes'}}}]);
  });
});
