/*
 * Runs the operations of both back offices again and again, each time with another of their
 * requests failing. A trial travels with the asynchronous calls of one operation, and the stubbed
 * fetch counts that operation's requests in it and breaks the chosen one. Readings must fail when
 * a request is refused, unless it is listed as an extra; changes must succeed and show once
 * although an answer is lost. Each loop goes on to the next request until the operation sends
 * fewer, so no count of requests is written down. The scene must be entered before the requests
 * are watched.
 */
import {AsyncLocalStorage} from 'node:async_hooks';
import {describe, expect, it, vi} from 'vitest';
import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {stringify} from '@/foundation/core/log';
import {RecordingStatus, RecordingType} from '@/foundation/domain';
import type {BackOfficeOperations, BOAdapter} from '@/mw/bo-proxy/bo/BOAdapter';
import {BODownloadStatus} from '@/mw/bo-proxy/bo/BODownloadStatus';
import {RecordingMapper} from '@/mw/bo-proxy/bo/vorlis/mappers/RecordingMapper';
import {Avatar} from '@/mw/customer/Avatar';
import {Device} from '@/mw/customer/Device';
import type {Profile} from '@/mw/customer/Profile';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import type {OperatorSession} from '@/testing/OperatorSession';
import {
  readings,
  the,
  useScene,
  type Elsewhere,
  type Read,
  type Reading,
  type Scene,
} from './testing/readings';

// What becomes of each operation of both back offices when one of its requests fails.

vi.setConfig({testTimeout: 60_000});
vi.mock('@/foundation/http/retryPolicies', async importOriginal => ({
  ...(await importOriginal<object>()),
  // Retries follow without a pause; with real waiting times the many trials would take far too
  // long.
  randomizedRetryPeriod: () => 0,
}));

/**
 * A refused request does not reach the back office; a lost one does its work there, and only its
 * answer goes missing.
 */
type Failure = 'refused' | 'lost';

interface Trial {
  failure: Failure;
  /** Which request of the operation fails, counted from 1. */
  at: number;
  /**
   * Counts the requests so far, retries among them; fetch raises it before it compares.
   */
  sent: number;
  /**
   * Address and body of the request that was broken. It stays undefined when the operation ends
   * before request number `at`, which is how the loops know when to stop.
   */
  failed?: string;
}

/**
 * Bound to the chain of asynchronous calls, not to a global variable, so requests that start
 * outside the operation find no trial and pass.
 */
const trials = new AsyncLocalStorage<Trial>();

/** Only what the operation itself sends fails: the application goes on beside it. */
function watchRequests(): void {
  const {fetch} = globalThis;
  vi.stubGlobal('fetch', async (...request: Parameters<typeof fetch>) => {
    const trial = trials.getStore();
    // Exactly one request fails: with `at` 2 the first passes, the second breaks and the third
    // passes again, so a retry can get through.
    if (!trial || ++trial.sent !== trial.at) return fetch(...request);
    trial.failed = `${String(request[0])} ${String(request[1]?.body ?? '')}`;
    if (trial.failure === 'refused') return new Response('', {status: 503});
    // The answer is read to its end before the cut, so the back office has finished the work by
    // the time the operation sees the failure.
    await (await fetch(...request)).text();
    // The real fetch also reports a broken connection as a TypeError.
    throw new TypeError('The connection was cut');
  });
}

/** How the operation ends when its request number `at` fails, and which one that was; none when it sends fewer. */
async function run(failure: Failure, at: number, operation: () => Promise<unknown>) {
  const trial: Trial = {failure, at, sent: 0};
  // A rejection is a result to be judged here, not a failure of the test, so it is collected and
  // not thrown.
  const [outcome] = await Promise.allSettled([trials.run(trial, operation)]);
  return {outcome, failed: trial.failed};
}

const enter = useScene();
let session: OperatorSession;

const isFulfilled = (request: Promise<unknown>) =>
  request.then(
    () => true,
    () => false,
  );

/**
 * A second reading of the same operation, with a title whose prices and products are no extras:
 * without them it has to fail.
 */
const variants: Record<string, Read> = {
  'getTitleById for sale': ({bo}) => bo.getTitleById('movie-010'),
};

interface Change {
  make: () => Promise<unknown>;
  /** Whether it shows, and only once. */
  isDone: () => Promise<boolean>;
}

/**
 * Preparing happens outside the trial, so its requests are neither counted nor broken. `at` goes
 * into names and values to keep the trials apart.
 */
type Prepare = (scene: Scene, at: number) => Promise<Change>;

/** What only compares a code or a PIN changes nothing. */
type Checking = 'validateAccount' | `verify${string}Pin` | 'verifyChangeEmailCode';

/** Letters have tests of their own: only a reader knows whether a letter has come. */
type ByLetter =
  'sendAccountActivationNotification' | 'resetPassword' | 'requestEmailChange' | 'requestAccountDelete';

/** The sign-on keeps the one; after the other there is no session to go on with. */
type Gone = 'setPurchasePin' | 'deleteAccount';

type NotChanging = Elsewhere | Reading | Checking | ByLetter | Gone | `get${string}`;

/**
 * Keeps the names of operations that return a promise; the others become never and drop out of the
 * union.
 */
type Promising<Names extends keyof BackOfficeOperations> = {
  [Name in Names]: BackOfficeOperations[Name] extends (...args: never[]) => Promise<unknown> ? Name : never;
}[Names];

/**
 * The table of changes is a record over this type, so an operation that belongs here but has no
 * entry there does not compile.
 */
type Changing = 'deleteCustomerPaymentMethods' | Promising<Exclude<keyof BackOfficeOperations, NotChanging>>;

const lettersTo = async (address: string) =>
  (await session.control<{to: string; accountId: string; code: string}[]>('GET', 'messages')).filter(
    ({to}) => to === address,
  );

const register = (bo: BOAdapter, email: string) =>
  bo.registerAccount({
    accountData: {email, username: email, password: 'windmill'},
    userConsents: {'zelvo-eula': true},
  });

async function findProfile({bo}: Scene, name: string): Promise<Profile | undefined> {
  const found = (await bo.getProfiles()).filter(profile => profile.name === name);
  // Two profiles of one name mean that a creation was carried out twice, which must not pass as
  // done.
  if (found.length > 1) throw new TypeError(`There are ${found.length} profiles ${name}`);
  return found[0];
}

async function createProfile({bo}: Scene, name: string): Promise<void> {
  // A failure can come back inside the result; it is thrown here so that the trial sees a
  // rejection.
  const {profileCreated, error} = await bo.createProfile({name, isPCEnabled: true});
  if (!profileCreated || error) throw error ?? new TypeError('Not created');
}

async function planSeries({bo, coming: event}: Scene): Promise<RecordingObject> {
  // Clears what an earlier trial has left for this event, so that the series starts afresh.
  await bo.deleteRecordings(await bo.getRecordings({media: event}));
  return bo.scheduleRecording({type: RecordingType.Series, event});
}
/**
 * A recording that is no longer listed counts as not planned, just like one with another status.
 */
const isPlanned = async ({bo, coming}: Scene, {id}: RecordingObject) =>
  (await bo.getRecordings({media: coming})).find(recording => recording.id === id)?.status ===
  RecordingStatus.Active;

/** Each trial makes a change of its own. */
const changes: Record<Changing, Prepare> = {
  async setNameForProfile(scene, at) {
    await createProfile(scene, `Name ${at}`);
    const profile = the(await findProfile(scene, `Name ${at}`));
    return {
      make: () => scene.bo.setNameForProfile(profile, `New name ${at}`),
      isDone: async () => !!(await findProfile(scene, `New name ${at}`)),
    };
  },
  async setPinForProfile(scene, at) {
    const {bo} = scene;
    await createProfile(scene, `Pin ${at}`);
    const profile = the(await findProfile(scene, `Pin ${at}`));
    return {
      // The PIN has four digits as long as `at` has one: 4321 in the first trial, 4322 in the
      // second.
      make: () => bo.setPinForProfile(profile, `432${at}`),
      isDone: () => isFulfilled(bo.verifyProfilePin(profile, `432${at}`)),
    };
  },
  setDataForProfile: async ({bo, profile}, at) => ({
    // Another year in each trial, 1981 and then 1982, so a value left by the one before cannot
    // pass for the change.
    make: () => bo.setDataForProfile(profile, 'yearOfBirth', 1980 + at),
    isDone: async () => (await bo.getProfile(profile.id)).yearOfBirth === 1980 + at,
  }),
  setAvatar: async ({bo, profile}, at) => ({
    make: () => bo.setAvatar(profile, new Avatar(`avatar-${at}`)),
    isDone: async () => (await bo.getProfile(profile.id)).avatar?.id === `avatar-${at}`,
  }),
  createProfile: async (scene, at) => ({
    make: () => createProfile(scene, `Kid ${at}`),
    // Existing is not enough: the profile must also have the setting it was created with. A double
    // makes findProfile throw.
    isDone: async () => !!(await findProfile(scene, `Kid ${at}`))?.isPCEnabled,
  }),
  async deleteProfile(scene, at) {
    await createProfile(scene, `Guest ${at}`);
    const profile = the(await findProfile(scene, `Guest ${at}`));
    return {
      make: () => scene.bo.deleteProfile(profile),
      isDone: async () => !(await findProfile(scene, profile.name)),
    };
  },
  registerAccount: async ({bo}, at) => ({
    make: () => register(bo, `new${at}@kavrin.example`),
    // A second letter would give away a second registration.
    isDone: async () => (await lettersTo(`new${at}@kavrin.example`)).length === 1,
  }),
  async activateAccount({bo}, at) {
    const email = `inactive${at}@kavrin.example`;
    await register(bo, email);
    const {accountId, code} = the((await lettersTo(email))[0]);
    return {
      make: () => bo.activateAccount(accountId, code),
      // Asks for another activation letter: only the refusal that the account is already confirmed
      // proves the activation. Success or any other error counts as not done.
      isDone: () =>
        bo.sendAccountActivationNotification(email).then(
          () => false,
          ({type}) => type === ErrorType.AccountAlreadyConfirmed,
        ),
    };
  },
  finishAccountRegistration: async ({bo}) => ({
    make: () => bo.finishAccountRegistration(),
    // Nothing is looked up afterwards; for this operation only the outcome of the call is judged.
    isDone: async () => true,
  }),
  updateAccount: async ({bo}, at) => ({
    make: () => bo.updateAccount({firstName: `Anna ${at}`}),
    isDone: async () => (await bo.getAccount()).firstName === `Anna ${at}`,
  }),
  async verifyNewEmail({bo}, at) {
    await bo.requestEmailChange();
    const [code, email] = [await session.readCode(), `anna${at}@kavrin.example`];
    return {
      make: () => bo.verifyNewEmail(email, code),
      isDone: async () => (await lettersTo(email)).length === 1,
    };
  },
  async confirmChangeEmail({bo}, at) {
    await bo.requestEmailChange();
    const email = `changed${at}@kavrin.example`;
    // Spends the first code. The next one read is the token that confirms the new address, so
    // these steps cannot change places.
    await bo.verifyNewEmail(email, await session.readCode());
    const token = await session.readCode();
    return {
      make: () => bo.confirmChangeEmail(token),
      isDone: async () => (await bo.getAccount()).email === email,
    };
  },
  async setPassword({bo}, at) {
    const email = `forgetful${at}@kavrin.example`;
    await register(bo, email);
    await bo.resetPassword(email);
    const token = await session.readCode();
    return {
      // A token works once, so a further attempt with it has to fail if this one went through.
      make: () => bo.setPassword(`sunrise-${at}`, token),
      // Its code has been spent.
      isDone: async () => !(await isFulfilled(bo.setPassword('another', token))),
    };
  },
  async registerDevice({bo}, at) {
    // Leaves room for exactly one more device, however many earlier trials have added.
    await session.set({deviceLimit: (await bo.getDevices()).length + 1});
    return {
      make: () => bo.registerDevice(new Device(`new-${at}`, 'New')),
      isDone: async () => (await bo.getDevices()).filter(({id}) => id === `new-${at}`).length === 1,
    };
  },
  async unregisterDevices({bo}, at) {
    // Wide limits, so that neither adding the two devices nor removing them is refused for their
    // number.
    await session.set({deviceLimit: 99, deviceRemovalLimit: 99});
    const devices = [1, 2].map(number => new Device(`old-${at}-${number}`, 'Old'));
    for (const device of devices) await bo.registerDevice(device);
    return {
      // The unknown device comes first: it must not keep the two known ones behind it from being
      // removed.
      make: () => bo.unregisterDevices([new Device('gone', ''), ...devices]),
      isDone: async () => !(await bo.getDevices()).some(({id}) => id.startsWith(`old-${at}-`)),
    };
  },
  async setConsent({bo}, at) {
    // Turns with each trial, false for 1 and true for 2, so the value always differs from the one
    // the trial before has set.
    const accepted = at % 2 === 0;
    return {
      make: () => bo.setConsent('consent-marketing', '1', accepted),
      isDone: async () =>
        (await bo.getConsentInfoList()).find(({name}) => name === 'consent-marketing')?.accepted === accepted,
    };
  },
  async deleteCustomerPaymentMethods({bo}) {
    const [card] = await bo.getRemovableCards(PaymentSystem.Stripe);
    return {
      make: async () => {
        // Failures are returned, not thrown, so the first of them is thrown here for the trial to
        // see.
        const failures = await bo.deleteCustomerPaymentMethods([card?.id ?? 0]);
        if (failures) throw failures.failedPaymentMethods[0]?.error;
      },
      isDone: async () => (await bo.getRemovableCards(PaymentSystem.Stripe)).length === 0,
    };
  },
  addMediaToWatchList: async ({bo, profile, programme}) => ({
    make: () => bo.addMediaToWatchList(profile, programme),
    isDone: async () => (await bo.getWatchList(profile)).length > 0,
  }),
  async removeMediaFromWatchList({bo, profile, film, series}) {
    await bo.addMediaToWatchList(profile, film);
    await bo.addMediaToWatchList(profile, series);
    return {
      // Here too an unknown title leads the list, and the two known ones must go all the same.
      make: () => bo.removeMediaFromWatchList(profile, [new TitleObject('movie-099'), film, series]),
      isDone: async () =>
        !(await bo.getWatchList(profile)).some(({id}) => id === film.id || id === series.id),
    };
  },
  setBookmark: async ({bo, film}, at) => ({
    // A position of its own for each trial: 60 for the first, 120 for the second.
    make: () => bo.setBookmark(film, 60 * at),
    isDone: async () => (await bo.getTitleById(film.id)).bookmark === 60 * at,
  }),
  async deleteBookmark({bo, film}) {
    await bo.setBookmark(film, 600);
    return {
      make: () => bo.deleteBookmark(film),
      // Zero and negative values both count as having no bookmark.
      isDone: async () => (await bo.getTitleById(film.id)).bookmark <= 0,
    };
  },
  startDownload: async ({bo, device, film}) => ({
    make: () => bo.startDownload(film.id),
    isDone: async () => (await bo.getDownloadsList(device)).length === 1,
  }),
  async approveDownload({bo, device, film}) {
    await bo.startDownload(film.id);
    return {
      make: () => bo.approveDownload(film.id),
      isDone: async () => (await bo.getDownloadsList(device))[0]?.status === BODownloadStatus.Approved,
    };
  },
  async deleteDownloads({bo, device, film}) {
    await bo.startDownload(film.id);
    return {
      make: () => bo.deleteDownloads(device, ['gone', film.id]),
      isDone: async () => (await bo.getDownloadsList(device)).length === 0,
    };
  },
  async deleteAllDownloads({bo, device, film}) {
    await bo.startDownload(film.id);
    return {
      make: () => bo.deleteAllDownloads(device),
      isDone: async () => (await bo.getDownloadsList(device)).length === 0,
    };
  },
  addChannelToFavorites: async ({bo, profile}, at) => ({
    make: () => bo.addChannelToFavorites(profile, `station-000${at}`),
    isDone: async () => (await bo.getFavoriteChannels(profile)).includes(`station-000${at}`),
  }),
  async removeChannelFromFavorites({bo, profile}) {
    await bo.addChannelToFavorites(profile, 'station-0009');
    return {
      make: () => bo.removeChannelFromFavorites(profile, 'station-0009'),
      isDone: async () => !(await bo.getFavoriteChannels(profile)).includes('station-0009'),
    };
  },
  async scheduleRecording({bo, programme: event}) {
    // Without this the recording of an earlier trial would still be there, and the count of one
    // below could not tell a single recording from a double.
    await bo.deleteRecordings(await bo.getRecordings({media: [event]}));
    return {
      make: () => bo.scheduleRecording({type: RecordingType.Single, event}),
      isDone: async () => (await bo.getRecordings({media: [event]})).length === 1,
    };
  },
  async deleteRecordings({bo, programme: event}) {
    const recording = await bo.scheduleRecording({type: RecordingType.Single, event});
    return {
      // A recording that the back office does not know goes along, and the real one has to
      // disappear nevertheless.
      make: () => bo.deleteRecordings([RecordingMapper.fromJSON({id: 'gone'}), recording]),
      isDone: async () => (await bo.getRecordings({media: [event]})).length === 0,
    };
  },
  async updateRecording({bo, coming: event}) {
    const recording = await bo.scheduleRecording({type: RecordingType.Single, event});
    // The opposite of what the recording starts with, so an update that did nothing is noticed.
    const isDeleteProtected = !recording.isDeleteProtected;
    return {
      make: () => bo.updateRecording(recording, {isDeleteProtected}),
      isDone: async () =>
        (await bo.getRecordings({media: [event]}))[0]?.isDeleteProtected === isDeleteProtected,
    };
  },
  async cancelRecordings(scene) {
    const {bo, coming: event} = scene;
    const series = await planSeries(scene);
    const recording = await bo.scheduleRecording({type: RecordingType.Single, event});
    return {
      make: () => bo.cancelRecordings([recording, series]),
      // Both kinds are checked: the series must no longer be active, and the event must have no
      // recording left.
      isDone: async () =>
        !(await isPlanned(scene, series)) && (await bo.getRecordings({media: [event]})).length === 0,
    };
  },
  async resumeRecordings(scene) {
    const series = await planSeries(scene);
    // Only a cancelled series can show that resuming works; an active one would look done from the
    // start.
    await scene.bo.cancelRecordings([series]);
    return {
      make: () => scene.bo.resumeRecordings([series]),
      isDone: () => isPlanned(scene, series),
    };
  },
  async removeAssetFromContinueWatching({bo, film}) {
    await bo.setBookmark(film, 600);
    return {
      make: () => bo.removeAssetFromContinueWatching(film),
      isDone: async () =>
        !(await bo.getContinueWatching({vods: 9, series: 9, events: 9, pvr: 9, maxRequested: 50})).some(
          ({id}) => id === film.id,
        ),
    };
  },
};

/** The requests that an operation can do without. */
const extras: Record<string, RegExp> = {
  getCustomer: /consent/,
  getTitleById: /progress|trailer|pricing|products/,
  'getTitleById for sale': /progress|trailer/,
  getEpisodeById: /progress|pricing|products/,
  getRecommendedEpisode: /progress/,
  getEventById: /progress/,
  getLiveEventById: /live-event-status/,
  // The built-in one stands in, marked as such.
  getMainMenu: /menu/,
};

/**
 * The two back offices need not offer the same operations; one that answers with these errors is
 * passed over.
 */
const notOffered = new Set([ErrorType.NotSupported, ErrorType.NotImplemented]);

describe.each(['rest', 'query'] as const)('the %s back office', backOffice => {
  it('lets each reading operation fail with any of its requests, but leaves out what is an extra', async () => {
    const scene = await enter(backOffice);
    ({session} = scene);
    watchRequests();
    // Collects every mismatch, so that one run names them all instead of stopping at the first.
    const wrong: string[] = [];
    for (const [name, read] of Object.entries({...readings, ...variants})) {
      const extra = extras[name];
      // Has no upper bound: an operation with two requests is judged for 1 and 2, and the third
      // round breaks nothing and ends the loop.
      for (let at = 1; ; at += 1) {
        const {outcome, failed} = await run('refused', at, () => read(scene));
        if (!failed) break;
        // The pattern is tried on address and body together. An operation without a pattern must
        // be rejected each time, so a retry that saved it would be reported as well.
        if (outcome.status !== (extra?.test(failed) ? 'fulfilled' : 'rejected'))
          wrong.push(`${name} is ${outcome.status} without ${failed.slice(0, 300)}`);
      }
    }
    expect(wrong).toEqual([]);
  });

  it('makes each change once, and says so, whichever answer is lost', async () => {
    const scene = await enter(backOffice);
    ({session} = scene);
    watchRequests();
    const wrong: string[] = [];
    for (const [name, prepare] of Object.entries(changes)) {
      for (let at = 1; ; at += 1) {
        // Prepared anew for each round, since a change that has been made cannot show a second
        // time. A failure becomes a value, to be told apart below.
        const change = await prepare(scene, at).catch(toError);
        if (change instanceof Error) {
          // An operation that is not offered is skipped in silence; any other failure to prepare
          // is reported. Either way its remaining rounds are dropped.
          if (!notOffered.has(change.type)) wrong.push(`${name} cannot be prepared: ${stringify(change)}`);
          break;
        }
        // Only the change itself runs inside the trial; the check afterwards sends its requests
        // undisturbed.
        const {outcome, failed} = await run('lost', at, change.make);
        if (!failed) break;
        const reason = outcome.status === 'rejected' ? stringify(outcome.reason) : '';
        // An operation that reports a failure is wrong even if the change was made, so isDone is
        // asked only after a success.
        if (reason || !(await change.isDone()))
          wrong.push(`${name} is ${reason || 'not done'} after losing ${failed.slice(0, 300)}`);
      }
    }
    expect(wrong).toEqual([]);
  });
});
