/*
 * Checks how credentials left by an earlier application are read and cleared, with a mocked host
 * module. enable switches the brand's feature for a test, and afterEach puts the shared
 * brandBuildConfig back.
 */
import {afterEach, describe, expect, it, vi} from 'vitest';
import {brandBuildConfig} from '@/packages/brand/current';
import {LegacyCredentialsStorageImpl} from './LegacyCredentialsStorage';

/**
 * Taken before a test changes it, so that there is something to put back.
 */
const {web} = brandBuildConfig.platforms;
/**
 * Replaces the whole web entry, so its other features are absent during the test.
 */
const enable = (RestoreLegacyCredentials: boolean) => {
  brandBuildConfig.platforms.web = {features: {RestoreLegacyCredentials}};
};
afterEach(() => {
  brandBuildConfig.platforms.web = web ?? {};
});

const createHost = () => ({getCredentials: vi.fn(), clearCredentials: vi.fn()});

describe('credentials of an earlier application', () => {
  // An empty password is kept as it is, whereas an empty email counts as no credentials.
  it.each([
    [
      {email: 'a@b', password: 'p'},
      {username: 'a@b', password: 'p'},
    ],
    [{email: 'a@b'}, {username: 'a@b'}],
    [
      {email: 'a@b', password: ''},
      {username: 'a@b', password: ''},
    ],
    [{email: ''}, null],
    [undefined, null],
  ])('%j are taken as %j', async (answer, expected) => {
    enable(true);
    const host = createHost();
    host.getCredentials.mockResolvedValue(answer);
    expect(await new LegacyCredentialsStorageImpl(host).getSavedCredentials()).toEqual(expected);
  });

  it('never fail', async () => {
    enable(true);
    const host = createHost();
    // Rejects with a plain text and not an Error, which the storage has to cope with too.
    host.getCredentials.mockRejectedValue('no');
    host.clearCredentials.mockRejectedValue('no');
    // The second storage has no host at all, and must behave the same.
    for (const storage of [
      new LegacyCredentialsStorageImpl(host),
      new LegacyCredentialsStorageImpl(undefined),
    ]) {
      expect(await storage.getSavedCredentials()).toBeNull();
      await storage.clearSavedCredentials();
    }
  });

  it('are not asked for where the brand does not want them, but cleared all the same', async () => {
    enable(false);
    const host = createHost();
    const storage = new LegacyCredentialsStorageImpl(host);
    expect(await storage.getSavedCredentials()).toBeNull();
    await storage.clearSavedCredentials();
    expect(host.getCredentials).not.toHaveBeenCalled();
    expect(host.clearCredentials).toHaveBeenCalled();
  });
});
