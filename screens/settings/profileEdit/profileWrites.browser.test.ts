import {act} from 'react';
import {describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {EventEmitter} from '@/foundation/events';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {CustomerEvent, type CustomerEvents} from '@/mw/customer/CustomerEvent';
import {PinState} from '@/mw/customer/PinState';
import {Profile, type ProfileInit} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {PCType} from '@/mw/parentalControl/PCType';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {useProfileParentalControl} from './parentalControl/useProfileParentalControl';
import {useProfilePin} from './pin/useProfilePin';

/** A current profile whose back office refuses the named property. */
function installProfile(settings: Partial<ProfileInit>, refused?: string) {
  const customer = new EventEmitter<CustomerEvents>();
  const configuration = {
    pcPolicy: {type: PCType.AgeBased},
    availableDateFormats: [],
    availableTimeFormats: [],
    defaultDateFormat: '',
    defaultTimeFormat: '',
    defaultUILanguage: 'en',
    defaultAudioLanguage: 'auto',
    defaultSubtitlesLanguage: 'off',
    enabledProtectAdultContentByDefault: false,
    enabledProtectAdultContentToggle: true,
  };
  installMw({customer, configuration});
  const profile = new Profile({id: 'anna', ...settings});
  installMw({
    customer: Object.assign(customer, {currentProfile: profile, profiles: [profile]}),
    configuration,
  });
  let present = profile;
  const writes: string[] = [];
  const write = async (key: string, value: unknown) => {
    if (key === refused) throw new Error(ErrorType.ProfileUpdateFailure);
    writes.push(`${key}=${String(value)}`);
  };
  const bo = {
    getProfile: async () => present,
    setDataForProfile: ({id}: Profile, key: string, value: unknown) =>
      write(id === 'anna' ? key : `${id}: ${key}`, value),
    setPinForProfile: (_profile: Profile, pin: string) => write('pin', pin),
  };
  setBoProxy(fake<BOProxy>({bo}));
  const replace = (changes: Partial<ProfileInit>) => {
    present = new Profile({id: 'anna', ...settings, ...changes});
    Object.assign(customer, {currentProfile: present, profiles: [present]});
    const refreshedData = {watchlist: true, continueWatching: true, favoriteChannels: true};
    customer.notify(CustomerEvent.CurrentProfileRefreshed, {from: profile, to: present, refreshedData});
  };
  return {profile, writes, replace};
}

describe('parental control', () => {
  function open() {
    const showError = vi.fn();
    return {showError, screen: renderHook(useProfileParentalControl, showError)};
  }

  it('saves a switch of a profile that has no year of birth', async () => {
    const {writes} = installProfile({});
    const {screen} = open();
    await act(async () => screen.current.form.onSwitchChanged('protectAdultContent', true));
    expect(writes).toEqual(['protectAdultContent=true']);
  });

  it.each([
    ['isPCEnabled', 1800, undefined],
    ['isPCEnabled', 1985, 'isPCEnabled'],
    ['showAdultContent', 1985, 'showAdultContent'],
  ] as const)('puts %s back when it is not stored (year %s)', async (name, yearOfBirth, refused) => {
    installProfile({yearOfBirth, [name]: false}, refused);
    const {screen, showError} = open();
    await act(async () => screen.current.form.onSwitchChanged(name, true));
    expect(screen.current.form.values[name]).toBe(false);
    expect(showError).toHaveBeenCalledOnce();
  });

  it.each([
    ['isPCEnabled', true],
    ['pcRatings', {MPAA: 'G'}],
  ] as const)('shows the %s that another device has set', async (name, value) => {
    const {replace} = installProfile({pcRatings: {MPAA: 'PG'}});
    const {screen} = open();
    await act(async () => replace({[name]: value}));
    expect(screen.current.form.values[name]).toEqual(value);
  });

  it('keeps a rating that is being stored when another device has set that of another kind', async () => {
    const {replace, writes} = installProfile({pcRatings: {MPAA: 'PG', TV: '12'}});
    const {screen} = open();
    await act(async () => {
      screen.current.form.onPCRatingChanged('TV', '16');
      replace({pcRatings: {MPAA: 'G', TV: '12'}});
    });
    expect(writes).toHaveLength(1);
    expect(screen.current.form.values.pcRatings).toEqual({MPAA: 'G', TV: '16'});
  });

  it('stores what still waits for its turn in the profile that it was set for', async () => {
    const {writes, replace} = installProfile({yearOfBirth: 1985});
    const {screen} = open();
    await act(async () => {
      screen.current.form.onSwitchChanged('blockUnratedMovies', true);
      screen.current.form.onSwitchChanged('blockUnratedEvents', true);
      replace({});
      Object.assign(mw.customer, {currentProfile: new Profile({id: 'ben'})});
    });
    expect(writes).toEqual(['blockUnratedMovies=true', 'blockUnratedEvents=true']);
    expect(mw.customer.profiles).toMatchObject([{blockUnratedMovies: true, blockUnratedEvents: true}]);
  });

  it('stores the last position of a switch that is flipped back while it is being written', async () => {
    const {profile, writes} = installProfile({yearOfBirth: 1985});
    const {screen} = open();
    await act(async () => {
      screen.current.form.onSwitchChanged('isPCEnabled', true);
      await Promise.resolve();
      screen.current.form.onSwitchChanged('isPCEnabled', false);
    });
    expect(writes).toEqual(['isPCEnabled=true', 'isPCEnabled=false']);
    expect(profile.isPCEnabled).toBe(false);
  });
});

describe('a first PIN entered at the protection switch', () => {
  async function protectWithNewPin(refused?: string) {
    const {writes} = installProfile({pinState: PinState.DefaultPin}, refused);
    const screen = renderHook(useProfilePin, undefined);
    await act(async () => {
      screen.current.changePin('0070');
      screen.current.protect(true);
    });
    return {writes, shown: screen.current};
  }

  it('is stored before the protection', async () => {
    const {writes, shown} = await protectWithNewPin();
    expect([writes[0], writes.at(-1)]).toEqual(['pin=0070', `pinState=${PinState.ProfilePinRequired}`]);
    expect(shown).toMatchObject({outcome: 'changed', pinRequired: true});
  });

  it('protects nothing, and reports no success, when it is refused', async () => {
    const {writes, shown} = await protectWithNewPin('pin');
    expect(writes).toEqual([]);
    expect(shown).toMatchObject({outcome: 'failed', pinRequired: false, pinSet: false});
  });
});
