import {expect, it} from 'vitest';
import type {Profile} from '@/mw/customer/Profile';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {areAdultProfilesPinProtected} from './areAdultProfilesPinProtected';
import {getProfilePCSettingChanged, isProfilePCChanged, PCChangeStatus} from './PCChangeStatus';

it.each([
  ['isPCEnabled', false, PCChangeStatus.NeedChange],
  ['blockUnratedEvents', true, PCChangeStatus.NeedRefresh],
  ['blockUnratedMovies', false, undefined],
  ['showAdultContent', true, PCChangeStatus.NeedChange],
  ['showAdultContent', false, undefined],
  ['name', true, undefined],
])('a change of %s with parental control %s', (key, isPCEnabled, status) => {
  expect(getProfilePCSettingChanged({key, to: {isPCEnabled}})).toBe(status);
});

const profile = (isPCEnabled: boolean, showAdultContent = false) => ({isPCEnabled, showAdultContent});

it.each([
  [profile(false), undefined, true],
  [null, profile(false), true],
  [undefined, null, false],
  [profile(true), profile(false), true],
  [profile(true, false), profile(true, true), true],
  [profile(false, false), profile(false, true), false],
])('from %j to %j parental control changes: %s', (from, to, changed) => {
  expect(isProfilePCChanged({from, to})).toBe(changed);
});

it.each([
  [[], true],
  [[{isMain: true, isPCEnabled: true, isPinRequired: false}], false],
  [[{isMain: false, isPCEnabled: true, isPinRequired: false}], true],
  [[{isMain: false, isPCEnabled: false, isPinRequired: false}], false],
  [[{isMain: true, isPCEnabled: false, isPinRequired: true}], true],
])('profiles %j protect adult content: %s', (profiles, isProtected) => {
  installMw({customer: {profiles: profiles.map(members => fake<Profile>(members))}});
  expect(areAdultProfilesPinProtected()).toBe(isProtected);
});
