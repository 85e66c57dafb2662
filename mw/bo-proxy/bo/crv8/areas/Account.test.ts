/*
 * Runs customers, profiles, account forms, downloads and menus against an operator that is started
 * once for the file. Each test opens its own session on it, signs in where it needs to, and then
 * checks both what the adapter returns and what the operator has logged or sent. Through the
 * session a test can also change the operator's settings, spoil its next answers and read the
 * codes from its letters. The spies on Log stay in place throughout, and one test reads their
 * calls.
 */
import {afterAll, beforeAll, beforeEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {Picture, PictureMode} from '@/foundation/domain';
import {BOEvent} from '@/mw/bo-proxy/bo/BOEvent';
import {OwnedSource} from '@/mw/bo-proxy/bo/OwnedSource';
import {LinkType} from '@/mw/cms/model/CMSLink';
import {Menu} from '@/mw/cms/model/Menu';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {findUndecided} from '@/mw/customer/consents';
import {PinState} from '@/mw/customer/PinState';
import {consents} from '@/operator/cms/consents';
import type {Operator} from '@/operator/startOperator';
import {OperatorSession} from '@/testing/OperatorSession';
import {ShopSession} from '@/testing/ShopSession';
import {CRV8CatalogAdapter} from '../CRV8CatalogAdapter';
import {toObject, toText} from '@/foundation/utils/json';

// Vitest hoists this call above the imports, so the modules under test load the stub and no test
// needs a player to stop.
vi.mock('@/mw/customer/stopPlayback', () => ({stopPlayback: async () => {}}));

let operator: Operator;
let session: OperatorSession;

beforeAll(async () => {
  // Mocked without a value, the loggers stay silent but still record their calls, which the
  // registration test reads later.
  vi.spyOn(Log, 'info').mockReturnValue();
  vi.spyOn(Log, 'warn').mockReturnValue();
  vi.spyOn(Log, 'error').mockReturnValue();
  operator = await OperatorSession.startOperator();
});
afterAll(() => operator.close());
// The session is new for each test but the operator is shared, so every test has to set the limits
// and switches it depends on itself.
beforeEach(async () => {
  session = await OperatorSession.open(operator);
});

describe('the customer', () => {
  it('is asked about a new licence until he has answered, however often he starts', async () => {
    const licence = consents.find(({name}) => name === 'zelvo-eula');
    if (!licence) throw new TypeError('There is no licence');
    // The list of consents is a shared module object. Its version is kept here so that the finally
    // block can put it back even when an expectation fails.
    const {version} = licence;
    // The first entry happens under the old version; only then does the licence change, which
    // makes the earlier answer out of date.
    await session.enter();
    licence.version = '2';
    try {
      // Three starts without an answer in between: the question has to come back each time, not
      // only after the first.
      for (let start = 0; start < 3; start++) {
        await session.enter();
        const {adapter} = session;
        const [offered, decided] = await Promise.all([
          adapter.getConsentList(),
          adapter.getConsentInfoList(),
        ]);
        // Exactly one name is expected. The other consents must not be asked about again just
        // because this one has a new version.
        expect(findUndecided(offered, decided).map(({name}) => name)).toEqual(['zelvo-eula']);
      }
    } finally {
      licence.version = version;
    }
  });

  it('comes with profiles and a device that is registered once', async () => {
    const events: string[] = [];
    await session.signIn('anna@kavrin.example', 'sunflower');
    // The listeners are attached before initialize, otherwise the first event would be missed.
    for (const event of [CustomerEvent.CustomerDataLoaded, CustomerEvent.DeviceRegistered] as const) {
      session.customer.on(event, () => events.push(event));
    }
    await session.customer.initialize();
    await session.customer.registerDevice();

    expect(session.customer).toMatchObject({
      externalId: 'A1001',
      isAnonymous: false,
    });
    expect(session.customer.mainProfile?.isMain).toBe(true);
    expect(session.customer.profiles).toHaveLength(4);
    // The device is found again by the id that the adapter generates, so this id has to come out
    // the same on each call.
    expect((await session.customer.getCurrentDevice())?.id).toBe(session.adapter.generateCpeId());
    // The pattern is that of a version 5 UUID: the third group starts with 5 and the fourth with
    // 8, 9, a or b. Such ids are derived from a name by hashing, not drawn at random.
    expect(session.adapter.generateCpeId()).toMatch(
      /^[\da-f]{8}-[\da-f]{4}-5[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/,
    );
    // Compared as a whole list, so a second registration would show up as a third entry, and a
    // wrong order would fail too.
    expect(events).toEqual(['CustomerDataLoaded', 'DeviceRegistered']);
  });

  it('is told when too many devices are registered', async () => {
    // With a limit of 0 the very first device is already one too many, so no others need to be
    // registered beforehand.
    await session.set({deviceLimit: 0});
    await session.signIn('ben@kavrin.example', 'paperboat');
    const tooMany = vi.fn();
    session.customer.on(CustomerEvent.TooManyDevices, tooMany);
    await session.customer.initialize();
    await expect(session.customer.registerDevice()).rejects.toMatchObject({type: ErrorType.TooManyDevices});
    // The event and the rejection are separate signals: the caller gets the error, and listeners
    // are told exactly once.
    expect(tooMany).toHaveBeenCalledOnce();
  });

  it('answers consents, and a refused one is not asked about again', async () => {
    await session.enter();
    await session.customer.setConsent('consent-marketing', '1', false);
    // Loading the customer again must not lose the refusal or turn it back into an open question.
    await session.customer.initialize();
    expect(await session.adapter.getConsentInfoList()).toContainEqual(
      expect.objectContaining({name: 'consent-marketing', accepted: false}),
    );
    // An unknown consent is no failure: it comes back as not accepted, with neither version nor
    // timestamp.
    expect(await session.adapter.getConsent('unheard-of', '1')).toEqual({
      name: 'unheard-of',
      accepted: false,
    });
  });

  it('cannot delete the account here, and the shop refuses everything', async () => {
    await session.enter();
    const refusal = {type: ErrorType.NotSupported};
    await expect(session.adapter.requestAccountDelete()).rejects.toMatchObject(refusal);
    await expect(session.adapter.getOrderList()).rejects.toMatchObject(refusal);
    // Calling getOwned does not fail by itself; the refusal appears only when the first page is
    // requested with next.
    const owned = session.adapter.getOwned({pageSize: 5, source: OwnedSource.All});
    await expect(owned.next()).rejects.toMatchObject(refusal);
    await expect(session.adapter.getRecordings({})).rejects.toMatchObject({type: ErrorType.NotImplemented});
  });
});

describe('profiles', () => {
  it('are made, changed and deleted', async () => {
    await session.enter();
    const pinState = PinState.ProfilePinRequired;
    // The new profile carries more than the creation request can hold, as the two expectations
    // below show.
    await session.customer.addProfile({name: 'Guest room', pinState, uiLanguage: 'de', yearOfBirth: 1990});
    const [creation] = await session
      .requests('accounts/profiles')
      .then(log => log.filter(({method}) => method === 'POST'));
    // The body is compared in full: the PIN state has become the flag requiresPin, and neither the
    // language nor the year of birth is sent here.
    expect(JSON.parse(creation?.body ?? '')).toEqual({
      name: 'Guest room',
      requiresPin: true,
      avatarUri: null,
      parentalRatingLevels: {},
    });
    // Language and year of birth are present all the same, so they must have been written apart
    // from the POST above.
    expect(session.profile('Guest room')).toMatchObject({
      uiLanguage: 'de',
      yearOfBirth: 1990,
      isPinRequired: true,
    });

    await session.profile('Guest room').setName('Attic');
    // The profiles are read again after the renaming, so that the lookup by the new name works on
    // fresh data.
    await session.customer.refreshProfiles();
    await session.customer.deleteProfile(session.profile('Attic'));
    expect((await session.adapter.getProfiles()).map(({name}) => name)).not.toContain('Attic');
  });

  it('keep every one of several settings that are changed at once', async () => {
    const profile = await session.enter();
    // The three changes start without waiting for each other. If each wrote back the settings as
    // it had first read them, the last would wipe out the other two.
    await Promise.all([
      profile.setAudioLanguage('fr'),
      profile.setCCEnabled(true),
      profile.setUIColor('teal'),
    ]);
    expect(await session.adapter.getProfile(profile.id)).toMatchObject({
      audioLanguage: 'fr',
      ccEnabled: true,
      uiColor: 'teal',
    });
  });

  it('keep what another device has changed since they were read here', async () => {
    const profile = await session.enter();
    // A second object for the same profile plays the other device; what is set on it does not
    // reach the first object.
    const elsewhere = await session.adapter.getProfile(profile.id);
    await elsewhere.setIsPCEnabled(true);
    await elsewhere.setPCRating('MPAA', 'PG');
    await profile.setCCEnabled(true);
    // The ratings share one map. Writing 'TV Guidelines' from an object that never saw the MPAA
    // entry must add to that map, not replace it.
    await profile.setPCRating('TV Guidelines', 'TV-G');
    expect(await session.adapter.getProfile(profile.id)).toMatchObject({
      isPCEnabled: true,
      ccEnabled: true,
      pcRatings: {MPAA: 'PG', 'TV Guidelines': 'TV-G'},
    });
  });

  it('are not written where nothing changes', async () => {
    const profile = await session.enter();
    await profile.setCCEnabled(true);
    // The same value a second time: the log must hold one PATCH, not two.
    await profile.setCCEnabled(true);
    const log = await session.requests(`accounts/profiles/${profile.id}`);
    expect(log.filter(({method}) => method === 'PATCH')).toHaveLength(1);
  });

  it('share the PIN of the account, which only the main one may set', async () => {
    const profile = await session.enter();
    await profile.checkPin('1234');
    // A wrong PIN has its own error type, so that it can be told from a failed request.
    await expect(profile.checkPin('4321')).rejects.toMatchObject({type: ErrorType.IncorrectPin});
    await profile.setPin('4321');
    // The new PIN has to be valid at once, without another login.
    await profile.checkPin('4321');
    const other = session.customer.profiles.find(({isMain}) => !isMain);
    // The expected type is that of a failed update, not that of a wrong PIN. Were there no second
    // profile, the optional call would give undefined and the expectation would fail.
    await expect(other?.setPin('1111')).rejects.toMatchObject({type: ErrorType.ProfileUpdateFailure});
  });

  it('fail by their own types', async () => {
    const profile = await session.enter();
    await expect(session.adapter.getProfile('none')).rejects.toMatchObject({type: ErrorType.ProfileNotFound});
    await expect(session.adapter.setDataForProfile(profile, 'shoeSize', 43)).rejects.toMatchObject({
      type: ErrorType.NotImplemented,
    });
    // Two answers are spoilt, so that a second attempt at the same PATCH would fail like the
    // first.
    await session.nextAnswer({
      path: `*/accounts/profiles/${profile.id}`,
      method: 'PATCH',
      status: 500,
      times: 2,
    });
    await expect(profile.setName('X')).rejects.toMatchObject({type: ErrorType.ProfileUpdateFailure});
    // The object keeps its old name when the write fails, so the screen never shows a name that
    // was not stored.
    expect(profile.name).toBe('Anna');
    // Creation reports its failure in the result and does not reject, unlike the changes above.
    expect(await session.adapter.createProfile({})).toMatchObject({
      profileCreated: false,
      error: {type: ErrorType.ProfileCreationFailure},
    });
  });
});

describe('an account', () => {
  const email = 'new@kavrin.example';

  it('is registered and activated before any login, and renewed by letter', async () => {
    // Without automatic activation the account stays closed until the code from the letter is
    // used, which is the path tested here.
    await session.set({autoActivation: false});
    await session.prepare();
    const {adapter} = session;
    expect((await adapter.getRegistrationConfiguration()).steps[0]?.action).toBe('create-account');
    // The surname of blanks serves two checks: the operator refuses a registration without
    // consents, and the log must count blanks as not filled.
    const accountData = {email, password: 'first-secret', firstName: 'Nora', surname: '   '};
    await expect(adapter.registerAccount({accountData, userConsents: {}})).rejects.toMatchObject({
      type: ErrorType.ValidationError,
    });
    // Forgets the calls of the refused attempt, so that the checks below see only those of the
    // second.
    vi.mocked(Log.info).mockClear();
    const userConsents = {'zelvo-eula': true, 'consent-marketing': false};
    const {id} = toObject(await adapter.registerAccount({accountData, userConsents}));
    expect(JSON.stringify(vi.mocked(Log.info).mock.calls)).toContain(
      'password: filled, firstName: filled, surname: not filled',
    );
    // The log may say that a password was given, but never which one.
    expect(JSON.stringify(vi.mocked(Log.info).mock.calls)).not.toContain('first-secret');

    const code = await session.readCode();
    await expect(adapter.activateAccount(toText(id), 'wrong')).rejects.toMatchObject({
      type: ErrorType.AccountActivationTokenInvalid,
    });
    await adapter.activateAccount(toText(id), code);

    await expect(adapter.resetPassword('nobody')).rejects.toMatchObject({type: ErrorType.HttpNotFound});
    await adapter.resetPassword(email);
    const token = await session.readCode();
    // The next answer to this path gets lost. The call below must still succeed, although its
    // token may have been spent by then.
    await session.nextAnswer({path: '*/forgot-password/*', broken: true});
    await adapter.setPassword('second-secret', token);
    // Here no answer was lost, so the same token is reported as used up.
    await expect(adapter.setPassword('third-secret', token)).rejects.toMatchObject({
      type: ErrorType.HttpUnauthorized,
    });
    await session.signIn(email, 'second-secret');
    await session.adapter.finishAccountRegistration();
    await session.customer.initialize();
    // The consents given in the form, before any login, must be found on the account after the
    // first one.
    expect(await session.adapter.getConsentInfoList()).toContainEqual(
      expect.objectContaining({name: 'zelvo-eula', accepted: true}),
    );
  });

  it('moves to another address by two codes', async () => {
    await session.enter();
    const {adapter} = session;
    await adapter.requestEmailChange();
    const code = await session.readCode();
    await expect(adapter.verifyChangeEmailCode('0')).rejects.toMatchObject({
      type: ErrorType.VerificationCodeInvalid,
    });
    // The first code proves the old address and is needed again for naming the new one; the letter
    // that follows brings a second code, which completes the change.
    await adapter.verifyChangeEmailCode(code);
    await adapter.verifyNewEmail(email, code);
    await adapter.confirmChangeEmail(await session.readCode());
    expect(await adapter.getAccount()).toMatchObject({email});
    // A token refused at this last step has another type than a wrong code at the first step.
    await expect(adapter.confirmChangeEmail('used')).rejects.toMatchObject({type: ErrorType.TokenInvalid});
  });

  it('is sent one letter, though the answer is lost', async () => {
    const {adapter} = await ShopSession.enterAsBen(session);
    const letters = async () => (await session.control<unknown[]>('GET', 'messages')).length;
    const before = await letters();
    // Both requests reject when the answer is lost, because sending them again would produce a
    // second letter.
    await session.nextAnswer({path: '*/email/request-change', broken: true});
    await expect(adapter.requestEmailChange()).rejects.toThrow();
    await session.nextAnswer({path: '*/accounts/request-delete', broken: true});
    await expect(adapter.requestAccountDelete()).rejects.toThrow();
    // One letter for each of the two requests; a repeated sending would make it more than two.
    expect(await letters()).toBe(before + 2);
  });

  it('is deleted though the answer is lost', async () => {
    const {adapter} = await ShopSession.enterAsBen(session);
    await adapter.requestAccountDelete();
    await session.nextAnswer({path: '*/accounts/delete', broken: true});
    // It would ask him to sign in again.
    const onUnauthorized = vi.fn();
    adapter.on(BOEvent.BOUnauthorized, onUnauthorized);
    await adapter.deleteAccount(await session.readCode());
    expect(onUnauthorized).not.toHaveBeenCalled();
    // The failing login proves that the account is really gone, not merely that the call resolved.
    await expect(session.signIn('ben@kavrin.example', 'paperboat')).rejects.toThrow();
  });
});

it('keeps the register of downloads', async () => {
  await session.enter();
  const {adapter, customer} = session;
  const device = customer.currentDevice;
  if (!device) throw new TypeError('No device');
  const filter = {value: 'free-films', isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0};
  const {value: films} = await adapter.getContent([filter], {pageSize: 12}).next();
  const titles = await Promise.all(films.map(({id}) => adapter.getTitleById(id)));
  // Whether a film can be downloaded is asked of its full title, so all of the first page are
  // loaded before one is picked.
  const id = titles.find(title => title.isDownloadable)?.id ?? '';
  expect(await adapter.startDownload(id)).toMatch(/^\d+$/);
  await adapter.approveDownload(id);
  // The download is listed under the title's id, although startDownload has answered with a number
  // of its own.
  expect(await adapter.getDownloadsList(device)).toMatchObject([{assetId: id, status: 'APPROVED'}]);
  await adapter.deleteDownloads(device, [id]);
  expect(await adapter.getDownloadsList(device)).toEqual([]);

  // A limit of 0 refuses even the first download, now that the list is empty again.
  await session.set({downloadLimit: 0});
  await expect(adapter.startDownload(id)).rejects.toMatchObject({type: ErrorType.DownloadDeviceLimit});
  // Without a current device the failure is one of configuration, although the limit of 0 still
  // applies.
  customer.currentDevice = undefined;
  await expect(adapter.startDownload(id)).rejects.toMatchObject({type: ErrorType.ImproperConfiguration});
});

it('gives menus without the catalogue’s root, with pictures of the image service', async () => {
  await session.enter();
  const {adapter} = session;
  // Two entries are enough: one that has to stay and the root that has to go.
  const all = new Menu({
    title: '',
    slug: 'all',
    screen: '',
    items: ['films', 'vod-root'].map(
      slug => new Menu({title: slug, slug, screen: '', link: {type: LinkType.PAGE, slug}}),
    ),
  });
  expect(CRV8CatalogAdapter.filterdefaultMainMenuFromVodRoot(all).items.map(({slug}) => slug)).toEqual([
    'films',
  ]);
  expect((await adapter.getMainMenu()).items.length).toBeGreaterThan(0);
  const [avatar] = await adapter.getAvatars();
  expect(await adapter.getAvatarById(avatar?.id ?? '')).toEqual(avatar);
  const picture = new Picture('vertical', avatar?.url ?? '');
  // The address is really fetched, so a wrongly built one fails here even if it looks plausible.
  expect((await fetch(adapter.getPictureUrl(picture, 60, 60, PictureMode.FIT))).status).toBe(200);
  // A picture without an address gives an empty text, not the address of a picture that does not
  // exist.
  expect(adapter.getPictureUrl(new Picture('vertical', ''), 60, 60, PictureMode.FIT)).toBe('');
});
