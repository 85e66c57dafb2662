/*
 * Turns picture requests into addresses ready for display. Callers first make a key per request
 * with `generateImageRequest`, then pass the requests by key to `getImages`, which asks the back
 * office for remote addresses and leaves fetching and bookkeeping to `FilesCache`. The same keys
 * come back in the result.
 */
import {encode} from '@/foundation/core/encoding';
import {Log} from '@/foundation/core/log';
import {Picture, type PictureMode} from '@/foundation/domain/pictures';
import {isTVOS, isWeb} from '@/foundation/platform';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {FilesCache} from './FilesCache';
import type {Files, FilesSource} from './FilesSource';
import {FilesStorage} from './FilesStorage';
import {PrefetchImages} from './PrefetchImages';

const TAG = 'ImagesCache';
const cacheTag = 'images';
/**
 * Changing it makes the next `initialize` discard the pictures kept so far.
 */
const minorRevision = 1;
const maxKeyLength = 250;

export interface ImageRequest {
  url: string;
  width: number;
  height: number;
  mode: PictureMode;
}

/** The request with the key under which its picture is kept. */
export function generateImageRequest(
  url: string,
  width: number,
  height: number,
  mode: PictureMode,
): {imageKey: string; imageRequest: ImageRequest} {
  // Keeps the end of a long key: 300 characters lose their first 50. Size and mode are placed last
  // in the text to be encoded, after the address.
  const imageKey = encode(`${url}${width}${height}${mode}`).slice(-maxKeyLength);
  return {imageKey, imageRequest: {url, width, height, mode}};
}

const createSource = () => (isTVOS || isWeb ? new PrefetchImages() : new FilesStorage(cacheTag));

/** Keeps pictures at hand in the size in which the image service delivers them. */
export class ImagesCache {
  private readonly files: FilesCache;

  constructor(source: FilesSource = createSource()) {
    this.files = new FilesCache(cacheTag, minorRevision, source);
  }

  initialize(): Promise<void> {
    return this.files.initialize();
  }

  uninitialize(): Promise<void> {
    return this.files.uninitialize();
  }

  /** Local addresses by image key; a picture that could not be had is absent. */
  async getImages(namespace: string, requests: Record<string, ImageRequest>): Promise<Files> {
    const entries = Object.entries(requests);
    if (!entries.length) return {};
    try {
      // A request without a remote address yields an empty list, which `flatMap` drops, so the
      // other pictures are still fetched.
      const remoteUrls = entries.flatMap(([key, {url, width, height, mode}]) => {
        const remoteUrl = boProxy.bo.getPictureUrl(new Picture(namespace, url), width, height, mode);
        if (remoteUrl) return [[key, remoteUrl] as const];
        Log.warn(TAG, `Failed to get remote URL from DIS service for image ${key} using URL "${url}"`);
        return [];
      });
      const localUrls = await this.files.getFiles(namespace, Object.fromEntries(remoteUrls));
      Log.info(TAG, `Got ${Object.keys(localUrls).length} local URLs for images`);
      return localUrls;
    } catch (error) {
      // Also reached when the cache cannot save its revision; the caller then gets an empty
      // result, not a rejection.
      Log.error(TAG, 'Failed to get local files for images', error);
      return {};
    }
  }
}
