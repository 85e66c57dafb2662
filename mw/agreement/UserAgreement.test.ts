/*
 * Checks which events the agreement raises and what it leaves in the storage. The three
 * secure-storage calls are redirected to a Map that is new for each test. Within one test the Map
 * outlives the `UserAgreement` objects, so a second object sees what the first has saved.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {asyncStorage} from '@/foundation/storage';
import {UserAgreement, UserAgreementEvent} from './UserAgreement';

const {uidUsageAgreementConfirmed: confirmed, uidUsageAgreementRequired: required} = UserAgreementEvent;
let saved: Map<string, string>;

beforeEach(() => {
  saved = new Map();
  // An unknown key gives null, as the return type of `getSavedUidUsageAgreement` expects.
  vi.spyOn(asyncStorage, 'getSecureItem').mockImplementation(async key => saved.get(key) ?? null);
  vi.spyOn(asyncStorage, 'setSecureItem').mockImplementation(
    async (key, value) => void saved.set(key, value),
  );
  vi.spyOn(asyncStorage, 'removeSecureItem').mockImplementation(async key => void saved.delete(key));
});
afterEach(() => void vi.restoreAllMocks());

const listen = (agreement: UserAgreement) => {
  const events: string[] = [];
  for (const event of [confirmed, required]) agreement.on(event, () => events.push(event));
  return events;
};

it('asks where the platform requires it, once for each login', async () => {
  const agreement = new UserAgreement(true);
  const events = listen(agreement);
  await agreement.checkUidUsageAgreement();
  await agreement.confirmUidUsageAgreement();
  await agreement.checkUidUsageAgreement();
  // The first check finds nothing saved, the confirmation reports itself, and the second check
  // finds the saved value.
  expect(events).toEqual([required, confirmed, confirmed]);
  await agreement.invalidateUidUsageAgreement();
  // A new object shows that the answer was removed from the storage, not just from memory.
  await new UserAgreement(true).checkUidUsageAgreement();
  expect(saved.size).toBe(0);
});

it('takes a yes that cannot be stored', async () => {
  const agreement = new UserAgreement(true);
  const events = listen(agreement);
  // Takes the place of the working write set up in `beforeEach`.
  vi.spyOn(asyncStorage, 'setSecureItem').mockRejectedValue(new TypeError('full'));
  await expect(agreement.confirmUidUsageAgreement()).rejects.toThrow('full');
  expect(events).toEqual([confirmed]);
});

it('confirms at once elsewhere, without a look into the storage', async () => {
  const agreement = new UserAgreement(false);
  const events = listen(agreement);
  await agreement.checkUidUsageAgreement();
  expect(events).toEqual([confirmed]);
  expect(asyncStorage.getSecureItem).not.toHaveBeenCalled();
});
