/*
 * Checks that joining two areas with an operation of the same name throws and names it.
 */
import {expect, it} from 'vitest';
import {joinOperations} from './composeAdapter';

it('refuses two areas that define the same operation', () => {
  const profiles = {getCustomer: () => 'guest'};
  const account = {getCustomer: () => 'customer'};
  expect(() => joinOperations(profiles, account)).toThrow('getCustomer');
});
