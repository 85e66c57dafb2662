/*
 * Supplies the identity entries that requests carry, read anew on each call, so that a change of
 * customer identity or profile shows in the next request.
 */
import {DeviceManager} from '@/foundation/device';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import type {Entries} from '../language/QueryDescription';

export function customerIdentity(): Entries {
  const identity = boProxy.sso.getIdentity().get();
  // A plain string is taken as the customer id; an object is used with its own keys.
  return typeof identity === 'string' ? {CustomerId: identity} : identity;
}

export const profileIdentity = (id = mw.customer.getProfile().id): Entries => ({ProfileId: id});

export const deviceIdentity = (): Entries => ({CpeId: DeviceManager.getInstance().getId()});
