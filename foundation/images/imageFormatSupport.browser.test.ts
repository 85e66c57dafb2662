/*
 * Runs the format probes in a browser and expects both to succeed.
 */
import {expect, it} from 'vitest';
import {imageFormatsSupported} from './imageFormatSupport';

it('finds both formats where the browser reads them', async () => {
  await expect(imageFormatsSupported).resolves.toEqual({webp: true, avif: true});
});
