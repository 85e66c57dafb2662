/*
 * Checks which local picture a profile gets from the cache and how many requests that takes. The
 * mocked `getImages` answers with a `file:` path only for addresses in `available`, so each case
 * decides which pictures can be had. `create` installs the configuration and the back office
 * before it initializes the cache, which needs both by then.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import type {ImageRequest, ImagesCache} from '@/foundation/files';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {Avatar} from './Avatar';
import {AvatarsCache} from './AvatarsCache';

const fox = new Avatar('fox', 'http://fox');
const plain = new Avatar('default', 'http://default', true);

let available: string[];
const getImages = vi.fn(async (_namespace: string, requests: Record<string, ImageRequest>) =>
  Object.fromEntries(
    Object.entries(requests).flatMap(([key, {url}]) =>
      available.includes(url) ? [[key, `file:${url}`]] : [],
    ),
  ),
);

const create = async ({avatarsEnabled = true, getDefaultAvatar = async () => plain} = {}) => {
  installMw({configuration: {avatarsEnabled}});
  setBoProxy(fake<BOProxy>({bo: {getDefaultAvatar}}));
  const initialize = vi.fn(async () => {});
  const cache = new AvatarsCache(fake<ImagesCache>({initialize, getImages}));
  await cache.initialize();
  return {cache, initialize};
};

beforeEach(() => {
  vi.spyOn(Log, 'info').mockReturnValue();
  vi.spyOn(Log, 'warn').mockReturnValue();
  vi.spyOn(Log, 'error').mockReturnValue();
  getImages.mockClear();
});

// The last column counts requests: `fox` without a picture of its own costs two, one for itself
// and one for the default. An empty address is never asked for, and the default avatar is not
// tried a second time as its own substitute.
it.each([
  ['its own picture', fox, [fox.url, plain.url], `file:${fox.url}`, 1],
  ['the default one for lack of its own', fox, [plain.url], `file:${plain.url}`, 2],
  ['the default one without an avatar', undefined, [plain.url], `file:${plain.url}`, 1],
  ['the default one until it is loaded', new Avatar('new'), [plain.url], `file:${plain.url}`, 1],
  ['none, asked for once, when the default one is missing', plain, [], '', 1],
])('a profile gets %s', async (_case, avatar, pictures, url, requests) => {
  available = pictures;
  const {cache} = await create();
  expect(await cache.getPictureUrl(avatar, 40)).toBe(url);
  expect(getImages).toHaveBeenCalledTimes(requests);
});

it('starts without a default avatar', async () => {
  available = [plain.url];
  // The rejection must not come out of `initialize`; the picture then stays empty, since there is
  // no avatar to fall back on.
  const {cache} = await create({getDefaultAvatar: () => Promise.reject(new TypeError('offline'))});
  expect(await cache.getPictureUrl(fox, 40)).toBe('');
});

it('does nothing while avatars are switched off', async () => {
  available = [fox.url];
  const {cache, initialize} = await create({avatarsEnabled: false});
  expect(await cache.getPictureUrl(fox, 40)).toBe('');
  expect(initialize).not.toHaveBeenCalled();
});
