/*
 * Checks the profile mapper in both directions: reading profiles from JSON with their defaults,
 * and writing the extra details back under their wire names. Profile is replaced by a plain holder
 * of its init values, so the expectations see exactly what the mapper passed in.
 */
import {expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {PinState} from '@/mw/customer/PinState';
import {ProfileType} from '@/mw/customer/ProfileType';
import {profileMapper} from './profileMapper';

vi.mock('@/mw/customer/Profile', () => ({
  Profile: class {
    constructor(init: object) {
      Object.assign(this, init);
    }
  },
}));

/**
 * Supplies the id without which the mapper refuses a profile, and throws the error of a failed
 * result so that the tests can work with the bare value.
 */
const profile = (json: object) => {
  const result = profileMapper.profileFromJson({id: 1, ...json});
  if (!result.ok) throw result.error;
  return result.value;
};

it('reads a profile with the details that the back office only keeps', () => {
  expect(
    profile({
      username: '',
      name: 'Anna',
      main: true,
      avatarId: 7,
      requiresPin: true,
      attributes: {UILanguage: 'en', IsChildProfile: true, YearOfBirth: '1984', PCRatings: {MPAA: 'PG'}},
    }),
  ).toMatchObject({
    id: '1',
    name: 'Anna',
    type: ProfileType.Main,
    avatarId: '7',
    pinState: PinState.ProfilePinRequired,
    uiLanguage: 'en',
    isPCEnabled: true,
    yearOfBirth: 1984,
    pcRatings: {MPAA: 'PG'},
    audioLanguage: '',
    ccEnabled: false,
  });
  expect(profile({})).toMatchObject({name: '', avatarId: '', yearOfBirth: -1, type: ProfileType.Normal});
});

// The empty language and the year -1 stand for nothing and are dropped, while false is a value and
// stays. The name is no extra detail, so it is ignored.
it('writes only what is set', () => {
  expect(
    profileMapper.extraDetailsFromProfileProperties({
      name: 'Anna',
      uiLanguage: '',
      audioLanguage: 'de',
      ccEnabled: false,
      isPCEnabled: true,
      yearOfBirth: -1,
    }),
  ).toEqual({IsChildProfile: true, AudioLanguage: 'de', CCEnabled: false});
  expect(profileMapper.isStoredInExtraDetails('pcRatings')).toBe(true);
  expect(profileMapper.isStoredInExtraDetails('name')).toBe(false);
});

it('leaves out profiles that cannot be read, but not a whole answer', () => {
  const result = profileMapper.profilesFromJson([{id: 1}, {name: 'no id'}, null, {id: 2}]);
  expect(result.ok && result.value.map(({id}) => id)).toEqual(['1', '2']);
  expect(profileMapper.profilesFromJson({})).toMatchObject({
    ok: false,
    error: {type: ErrorType.ParsingError},
  });
});
