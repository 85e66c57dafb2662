import {expect, it, vi} from 'vitest';
import type {ConsentInfo} from '@/mw/bo-proxy/bo/BOAdapter';
import {UXManager} from '@/mw/cms/UXManager';
import type {ExternalCookiesHandler} from '@/mw/network/ExternalCookiesHandler';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {Customer} from './Customer';
import type {Profile} from './Profile';

const name = 'zelvo-eula';
const decision = (version?: string): ConsentInfo => ({name, version, accepted: true});

it.each([
  ['never decided on', {version: '3'}, [], true],
  ['of another version', {version: '3'}, [decision('2')], true],
  ['whose version is a number', {version: 3}, [decision('3')], false],
  ['without a version', {}, [], true],
  ['without a version, but with an answer', {}, [decision()], false],
])('a licence %s', async (_case, members, decisions, isAsked) => {
  const server = new UXManager({sendRequest: vi.fn().mockResolvedValue({licence: {name, ...members}})});
  installMw({
    cms: {getConsentList: () => server.getConsentList(), getConsentInfoList: async () => decisions},
  });
  const customer = new Customer(fake<ExternalCookiesHandler>({}));
  customer.mainProfile = customer.currentProfile = fake<Profile>({isMain: true});
  expect(await customer.getNewConsents()).toMatchObject(isAsked ? [{name}] : []);
});
