/*
 * Runs the application against a server set to its query back office, from playback sessions and
 * pushed messages to purchases and an older server. The local open adds that setting to whatever a
 * test prepares. Steps go through the screen or straight to the mw object in the page, and results
 * are read from there, from the screen or from the requests the server has recorded. Since those
 * records pile up, a test that cares about a fresh start clears them first.
 */
import {expect, it} from 'vitest';
import {SearchSource} from '@/foundation/domain';
import {PurchaseMethod} from '@/foundation/domain/PaymentMethod';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {obeyPolicy} from './support/obeyPolicy';
import {useApplication} from './support/useApplication';
import type {Preparation} from './support/Stage';
import type {Visit} from './support/Visit';

const application = useApplication();

/**
 * The settings are taken out and merged, since spreading the preparation alone would let a test's
 * own settings replace the back office. With a tokenLifetime of 120 the result is backOffice
 * "query" and tokenLifetime 120 together.
 */
const open = ({settings, ...preparation}: Preparation = {}) =>
  application.open({...preparation, settings: {backOffice: 'query', ...settings}});

const patiently = {timeout: 20_000};

/**
 * Gives the bodies of the recorded requests of one method, in the order the server lists them;
 * none gives an empty list.
 */
const sent = async (visit: Visit, method: string, path: string) =>
  (await visit.requests(path)).filter(request => request.method === method).map(({body}) => body);

/** Half a second of silence: what an alert brings along is within its message. */
const sound = `data:audio/wav;base64,UklGRsQPAABXQVZFZm10IBAAAAABAAEAQB8AAEAfAAABAAgAZGF0YaAPAACA${'gICA'.repeat(1333)}`;

it('plays a channel in a session that is kept alive and ended, and hears what is pushed, as the policy allows', async () => {
  const visit = await open({
    before: visit => obeyPolicy(visit),
    configuration: {
      Playback: {PlaybackSessionKeepAliveInterval: 1},
      NotificationService: {NotificationsRetryInterval: 100, NotificationsPingInterval: 100},
    },
  });
  await visit.signInAsAnna();
  await visit.openMenuItem('Live TV');
  await visit.frames(25);
  // The interval of 1 in the configuration makes a keep-alive come well within the twenty seconds.
  await expect.poll(() => sent(visit, 'PUT', '/KeepAlive'), patiently).not.toEqual([]);
  await visit.page.evaluate(() => mw.players.main.stop());
  // The list must hold exactly one entry: a session that is never ended fails here, and so does
  // one that is ended twice.
  await expect
    .poll(() => sent(visit, 'DELETE', '/Session'), patiently)
    .toEqual([expect.stringContaining('<SessionEndCode>2<')]);

  // Counts only sockets that have pinged, so a connection that was opened but is not kept up does
  // not pass.
  const listeners = async () =>
    (await visit.control<{pings: number}[]>('GET', 'sockets')).filter(({pings}) => pings > 0).length;
  await expect.poll(listeners, patiently).toBe(1);
  // Cuts the connection on the server's side; the next poll passes only when the application has
  // connected and pinged again.
  await visit.control('DELETE', 'sockets');
  await expect.poll(listeners, patiently).toBe(1);

  // The given fields are spread last, so a message could replace even the notification type.
  const push = (id: string, OSTV: object, capInfos?: object[]) =>
    visit.control('POST', 'push', {
      accountId: 'A1001',
      notification: {
        SourceId: 'operator',
        NotificationInstanceId: id,
        InterfaceContract: 'OSTV',
        ActionType: 'New',
        OSTV: {NotificationType: 'Message', ...OSTV},
      },
      capInfos,
    });
  // The payload is JSON by language, encoded in Base64. btoa takes only characters up to code 255,
  // so texts beyond that would throw here.
  await push('popup', {
    MessageType: 'Popup',
    Payload: btoa(JSON.stringify({en: {Title: 'News', Message: 'Two new channels'}})),
  });
  await visit.page.getByText('Two new channels').waitFor();
  // Not awaited yet: the listener has to be there before the alert is pushed, as the sound is over
  // in half a second. The event is passed in because imports from here do not exist inside the
  // page.
  const isHeard = visit.page.evaluate(
    atItsEnd => new Promise<true>(resolve => mw.players.audio.on(atItsEnd, () => resolve(true))),
    PlayerEvent.EndOfContent,
  );
  await push('alert', {MessageType: 'CAP'}, [
    {
      Language: 'en',
      Event: 'Flood warning',
      SenderName: 'The city',
      Instruction: 'The river is rising.',
      CAPResources: {
        CAPResource: [
          {ResourceDesc: 'Broadcast Audio', MimeType: 'audio/x-ipaws-audio-wav', DerefUri: sound},
        ],
      },
    },
  ]);
  await visit
    .at('eas_alert')
    .getByText(/river is rising/)
    .waitFor();
  expect(await isHeard).toBe(true);

  // Logging out must also close the connection for messages, so that no socket is left on the
  // server.
  await visit.page.evaluate(() => mw.bo.logout());
  await expect.poll(() => visit.control('GET', 'sockets'), patiently).toEqual([]);
});

it('plays a film on a television, keeps its position, and starts again from the stored description', async () => {
  const visit = await open({device: 'television'});
  const {page} = visit;
  await visit.signInAsAnna();
  await visit.activate(visit.shown('tile_the_last_harbour').first());
  await visit.activate(visit.shown('button_watch').first());
  await visit.activate(visit.shown('button_yes'));
  // A place is kept once the film has moved on by two seconds.
  await visit.frames(150);
  await page.evaluate(() => mw.players.main.stop());
  // Asks the catalogue for the film again at each poll, as the position is stored some time after
  // the stop.
  const bookmark = () => page.evaluate(async () => (await mw.catalog.getTitleById('movie-001')).bookmark);
  await expect.poll(bookmark, patiently).toBeGreaterThan(1800);

  // Forgets what was asked so far, so that only the requests of the new start are looked at below.
  await visit.control('DELETE', 'requests');
  await visit.enter();
  await visit.chooseProfile('Anna');
  await visit.at('swimlane_continue_watching').getByTestId('tile_the_last_harbour').waitFor();
  const requests = await visit.requests('/query/');
  // find stops at the first recorded request apart from those for the session, and that one has to
  // be a POST.
  expect(requests.find(({address}) => !address.includes('Session'))?.method).toBe('POST');
});

it('lets Ben rent a film and buy a plan on his bill', async () => {
  const visit = await open({device: 'tablet'});
  await visit.signIn('ben@kavrin.example', 'paperboat');
  await visit.reach('Consents');
  // Goes through the consents however many there are. A tap that finds no button within two
  // seconds is ignored, and the loop looks again whether Home has come.
  while (!(await visit.shown('screen_home').isVisible())) {
    await visit
      .shown('button_ok')
      .or(visit.shown('button_accept'))
      .first()
      .tap({timeout: 2000})
      .catch(() => {});
  }
  const lineup = () => visit.page.evaluate(() => mw.catalog.getSortedChannelsIds().length);
  const before = await lineup();
  // Buys directly through mw: first the film by the first offer of its first product, then the
  // plan. One after the other, so both are through when the lineup is counted.
  await visit.page.evaluate(async billing => {
    const media = await mw.catalog.getTitleById('movie-002');
    const product = media.contents[0]?.products[0];
    await mw.catalog.purchase(billing, {productId: product?.id, offerId: product?.offers[0]?.id});
    await mw.catalog.purchase(billing, {productId: '31', offerId: 'offer-31'});
  }, PurchaseMethod.Billing);
  // The plan has to add more than fifty channels: from 40 before, 90 would not be enough, but 91
  // would.
  expect(await lineup()).toBeGreaterThan(before + 50);
  await visit.goTo('/home/mediaDetail?mediaId=movie-002&mediaType=Title');
  await visit.shown('button_watch').waitFor();
  await visit.activate(visit.shown('button_watch').first());
  await visit.frames(25);
});

it('sells the running programme of a pay-per-view channel, and plays it then', async () => {
  // A programme has just begun.
  const visit = await open({brand: 'demonstration', now: new Date('2026-12-26T16:02:00Z')});
  const {page} = visit;
  await visit.signInAsAnna();
  await visit.openMenuItem('Live TV');
  await visit.frames(5);
  // Two digits typed one after the other, as on a remote control, choose channel 55.
  await visit.press('5', '5');
  await visit.shown('modal_pay_per_view').waitFor();
  await visit.press('Enter');
  await visit.activate(visit.shown('button_more_info'));
  await visit.activate(visit.shown('button_buy'));
  // Looked for inside the dialog, because the page beneath has a buy button of its own.
  await visit.activate(visit.at('modal').getByTestId(/^button_buy/));
  await visit.enterPin('0000');
  await visit.activate(visit.at('modal').getByTestId('button_watch'));
  // The dialog closing would not be enough; the main player has to have changed to the channel
  // that was paid for.
  await page.waitForFunction(() => mw.players.main.getCurrentMedia()?.name === 'Fight Night TV');
  await visit.frames(25);
  await visit.shown('modal_pay_per_view').waitFor({state: 'hidden'});
});

it('asks for the PIN of a profile, and goes on with short tokens at an older server', async () => {
  const visit = await open({
    settings: {
      tokenLifetime: 120,
      lacks: ['Root.Features', 'Root.RecordedTitles', 'Channel.IsPpv', 'Title.Recommendations'],
    },
  });
  await visit.control('PUT', 'configuration', {
    Environment: {SSOType: 'Ostreva', SSOURL: `${visit.url}/sso`},
  });
  // The configuration was changed after the application had opened, so it is entered again to
  // start with the new one.
  await visit.enter();
  await visit.signInAsAnna('Marek', '1234');
  // The server's clock jumps ahead by an hour, so the search below has to get by although the
  // short-lived tokens from the sign-in have run out.
  await visit.control('PATCH', 'settings', {clockOffset: 3_600_000});
  const found = await visit.page.evaluate(
    async sources => {
      // The search gives a promise for each source, and both have to be awaited inside the page
      // before plain values can be handed back.
      const {vod, channel} = mw.catalog.search({phrase: 'harbour', sources});
      return [(await vod)?.length, (await channel)?.map(({name}) => name)];
    },
    [SearchSource.Vod, SearchSource.Channel],
  );
  // Any number of films will do, but the channels must be exactly this one.
  expect(found).toEqual([expect.toSatisfy(count => count > 0), ['Harbour TV']]);
  await visit.activate(visit.shown('tile_colony_awake').first());
  await visit.shown('button_watch').waitFor();
});
