/*
 * Drives EAS from both ends: push() announces a notification through a stub manager and lets EAS
 * fetch the message from a mocked back office, while receive() hands a message straight to
 * processCAPMessage(). Before each test a new EAS is armed and its events are recorded as "name
 * id" strings. Tests that use push() wait with awaitImmediate() for the fetches to settle before
 * they look at the queue.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {awaitImmediate} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {CAPInfo, CAPMessage, CAPResource} from '@/mw/bo-proxy/bo/CAPMessage';
import {ActionType, OSTVNotification, OSTVNotificationType} from '@/mw/bo-proxy/bo/Notification';
import {NotificationEvent, NotificationsManager} from '@/mw/bo-proxy/bo/NotificationsManager';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {EAS, EASEvent} from './EAS';

/**
 * Empty start and stop leave just the emitter, which push() uses to announce notifications by
 * hand.
 */
class Notifications extends NotificationsManager {
  start() {}
  stop() {}
}

const getCAPMessage = vi.fn();
let notifications: Notifications;
let eas: EAS;
let events: string[];

const configure = (settings: object = {}) =>
  installMw({
    configuration: {
      easEnabled: true,
      easLanguages: [],
      easType: 'USA',
      easPreAttentionSignalURL: 'alert.mp3',
      easPostAttentionSignalURL: null,
      uiLanguage: 'en',
      uiLanguages: ['en', 'fr'],
      ...settings,
    },
  });

/**
 * The changes are assigned last, so they override what the constructor has set, including the
 * action type.
 */
const push = (id: string, actionType = ActionType.New, changes: Partial<OSTVNotification> = {}) => {
  const notification = new OSTVNotification('s', id, 'OSTV', actionType, OSTVNotificationType.Message);
  notifications.notify(NotificationEvent.NotificationReceived, Object.assign(notification, changes));
};

const createMessage = (id: string, ...infos: CAPInfo[]) => Object.assign(new CAPMessage(id), {infos});
const createInfo = (changes: Partial<CAPInfo> = {}) => Object.assign(new CAPInfo('en'), changes);
/**
 * Skips notification and fetch, so the result can be read without waiting. The id is '1' each
 * time, and the first info of the first alert is returned.
 */
const receive = (info: CAPInfo) => {
  eas.processCAPMessage(createMessage('1', info));
  return eas.easAlerts[0]?.infos[0];
};

beforeEach(async () => {
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  configure();
  notifications = new Notifications();
  // Answers with the id that was asked for, so alerts can be told apart by the id that was pushed.
  getCAPMessage.mockReset().mockImplementation(async ({id}) => createMessage(id, createInfo()));
  setBoProxy(fake<BOProxy>({notificationsManager: notifications, bo: {getCAPMessage}}));
  eas = new EAS();
  events = [];
  // Subscribed before initialize(), and on the same EAS object that the tests then drive.
  for (const event of Object.values(EASEvent)) eas.on(event, ({id}) => events.push(`${event} ${id}`));
  await eas.initialize();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('does not show an alert that is cancelled while its text is on the way', async () => {
  push('1');
  push('2');
  // All three notifications arrive before any fetch has settled. The cancellation drops the
  // pending request for 1, so its answer is thrown away when it comes, and 2 is not affected.
  push('3', ActionType.Cancel, {reference: ['1']});
  await awaitImmediate();
  expect(eas.easAlerts.map(({id}) => id)).toEqual(['2']);
});

describe('the queue', () => {
  it('takes new alerts, updates them in their place and drops the cancelled and the seen', async () => {
    for (const id of ['1', '2', '3']) push(id);
    // Lower-case 'cap' also shows that the message type is compared without regard to case.
    push('1', ActionType.Update, {messageType: 'cap'});
    await awaitImmediate();
    expect(events).toEqual(['AlertReceived 1', 'AlertReceived 2', 'AlertReceived 3', 'AlertUpdated 1']);
    expect(eas.easAlerts.map(({id}) => id)).toEqual(['1', '2', '3']);

    push('4', ActionType.Cancel, {reference: ['2', 'unknown']});
    const [first] = eas.easAlerts;
    // After 2 is cancelled the queue holds 1 and 3, so confirming 1 leaves 3 as the next to show.
    // The unknown reference changes nothing.
    expect(first && eas.confirmViewed(first)?.id).toBe('3');
    // Alert 1 has left the queue, so its update counts as a new alert and goes to the end, behind
    // 3.
    push('1', ActionType.Update);
    await awaitImmediate();
    expect(events.at(-1)).toBe('AlertReceived 1');
    expect(eas.easAlerts.map(({id}) => id)).toEqual(['3', '1']);
  });

  it.each([
    [{messageType: 'Popup'}],
    [{notificationType: OSTVNotificationType.ProfileModified}],
    [{actionType: 'Other' as ActionType}],
  ])('ignores %j', async changes => {
    push('1', ActionType.New, changes);
    await awaitImmediate();
    expect(getCAPMessage).not.toHaveBeenCalled();
  });

  it('stays as it is when the message cannot be fetched or says nothing', async () => {
    // The first fetch, for 1, is rejected; the second yields a message without infos, from which
    // no alert can be made.
    getCAPMessage.mockRejectedValueOnce('offline').mockResolvedValueOnce(createMessage('2'));
    push('1');
    push('2');
    await awaitImmediate();
    expect([events, eas.easAlerts]).toEqual([[], []]);
  });
});

it('listens only while armed, and never when alerts are switched off', async () => {
  // beforeEach has armed EAS already, so it is disarmed first; the second half then shows that
  // initialize() does not arm it again while alerts are disabled.
  eas.uninitialize();
  push('1');
  configure({easEnabled: false});
  await eas.initialize();
  push('2');
  expect([eas.initialized, getCAPMessage.mock.calls]).toEqual([false, []]);
});

// An empty list is a setting of its own and is passed on; only a missing one falls back to the UI
// languages.
it.each([
  [['es'], ['es']],
  [[], []],
  [undefined, ['en', 'fr']],
])('asks for the languages %j as %j', (easLanguages, languages) => {
  configure({easLanguages});
  push('1');
  // No wait is needed: the request is made synchronously within push(), before the first await is
  // reached.
  expect(getCAPMessage).toHaveBeenCalledWith({id: '1', languages});
});

describe('the text', () => {
  const storm = {
    event: 'Storm Warning',
    areasDescriptions: ['North', 'South'],
    description: 'Strong winds.',
    instruction: 'Stay inside.',
  };
  const header = new Map([['EASHeader', 'ZCZC-WXR-TOR-039173']]);
  // Months count from 0, so the clock stands at 9 July 2026, 09:00. An expiry at 14:30 that day
  // shows the time alone, one at 00:05 the next day shows the date too.
  beforeEach(() => void vi.useFakeTimers({now: new Date(2026, 6, 9, 9)}));

  it.each([
    [new Date(2026, 6, 9, 14, 30), '02:30 PM'],
    [new Date(2026, 6, 10, 0, 5), '07/10/2026 12:05 AM'],
    [undefined, ''],
  ])('is composed for the United States (until %s)', (expires, until) => {
    expect(receive(createInfo({...storm, expires, params: header}))?.message).toBe(
      `A National Weather Service has issued a Storm Warning for North,South, effective until ${until}. ` +
        'Strong winds. Stay inside.',
    );
  });

  // The second row has an originator that is not in the table, and the gaps in the sentence are
  // the empty issuer, event and areas. The last row shows that a header is of no use outside the
  // USA.
  it.each([
    ['USA', new Map([...header, ['EASText', 'Take cover']]), 'Take cover'],
    ['USA', new Map([['EAS-ORG', 'XYZ']]), 'A  has issued a  for , effective until .  '],
    ['USA', new Map(), ''],
    ['Canada', new Map([['layer:SOREM:1.0:Broadcast_Text', 'Take cover']]), 'Take cover'],
    ['Canada', header, ''],
  ])('in %s comes from %j', (easType, params, message) => {
    configure({easType});
    expect(receive(createInfo({params}))?.message).toBe(message);
  });
});

it('puts the language of the user first and finds the nearest one for a regional variant', () => {
  configure({uiLanguage: 'fr'});
  // With 'en' and 'fr' as UI languages, 'fr-CA' is mapped to 'fr' and moves to the front; 'de' has
  // no near match and keeps its own code.
  const infos = ['de', 'en', 'fr-CA'].map(language => createInfo({language}));
  eas.processCAPMessage(createMessage('1', ...infos));
  expect(eas.easAlerts[0]?.infos.map(({uiLanguage}) => uiLanguage)).toEqual(['fr', 'de', 'en']);
});

it('brings its sounds: the attention signal and the broadcast at both addresses', () => {
  // Two decoys come before the usable resource: the first has no address, the second has the wrong
  // MIME type.
  const silent = new CAPResource('Broadcast Audio', 'audio/mpeg');
  const picture = Object.assign(new CAPResource('Broadcast Audio', 'image/png'), {uri: 'https://h/a.png'});
  const sound = Object.assign(new CAPResource('EAS Broadcast Content', 'audio/mpeg'), {
    uri: 'https://h/a.mp3',
    derefUri: 'data:audio/mpeg;base64,AA',
  });
  const info = receive(createInfo({resources: [silent, picture, sound]}));
  expect(info?.broadcastAudio.map(audio => audio.getUrl())).toEqual([sound.uri, sound.derefUri]);
  const [alert] = eas.easAlerts;
  // The expected address has no bundle directory, so the test runs through the branch for
  // platforms other than iOS.
  expect(alert?.preAttentionSignal?.getUrl()).toBe('file://alert.mp3');
  expect(alert?.postAttentionSignal).toBeUndefined();
});

it.each(['', 'https://h/a.mp3', 'data:audio/mpeg;base64,AA'])('plays %j from where it is', url => {
  expect(eas.getSoundAssetURL(url)).toBe(url);
});
