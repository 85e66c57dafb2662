/*
 * Checks the addresses that DynamicImageService builds, with whole strings in the tables so that
 * the order of segments and filters is pinned down too. Signatures are worked out a second time
 * with Node's own crypto, independently of the library the service uses. Where a message matters,
 * Log is spied on, and the spies are restored after each test.
 */
import {createHmac} from 'node:crypto';
import {afterEach, describe, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {pictureFilters, PictureMode} from '@/foundation/domain/pictures';
import {DynamicImageService} from './DynamicImageService';

const server = 'https://images.example';
const picture = 'https://cdn.example/a/b.jpg';

afterEach(() => void vi.restoreAllMocks());

describe('getPictureUrl', () => {
  const {fillBlur, grayscale} = pictureFilters;

  // The columns are width, height, mode, filters, image format and the expected path between
  // 'unsafe/' and the picture. With 0 × 0 the mode adds nothing, but 300 × 0 still counts as a
  // size.
  it.each([
    [
      300,
      200,
      PictureMode.FIT,
      [fillBlur],
      'webp',
      'fit-in/300x200/filters:upscale():fill(blur):format(webp)/',
    ],
    [300, 200, PictureMode.BOX, [], '', 'fit-in/300x200/'],
    [300, 200, PictureMode.CROP, [], 'webp', '300x200/filters:format(webp)/'],
    [0, 0, PictureMode.FIT, [], 'webp', 'filters:format(webp)/'],
    [300, 0, PictureMode.CROP, [], '', '300x0/'],
    [300, 200, PictureMode.STRETCH, [grayscale], '', '300x200/filters:grayscale():stretch()/'],
  ])('%d × %d, %s', (width, height, mode, filters, imageFormat, path) => {
    // The slash at the end of the server address must vanish, or the result would contain two in a
    // row.
    const service = new DynamicImageService(`${server}/`, {imageFormat});
    const expected = `${server}/unsafe/${path}cdn.example/a/b.jpg`;
    expect(service.getPictureUrl(picture, width, height, mode, filters)).toBe(expected);
  });

  it('asks for smart cropping also without a size', () => {
    const service = new DynamicImageService(server, {smartEnabled: true});
    expect(service.getPictureUrl(picture, 0, 0)).toBe(`${server}/unsafe/smart/cdn.example/a/b.jpg`);
  });

  it('leaves local resources alone unless told otherwise', () => {
    const service = new DynamicImageService(server);
    expect(service.getPictureUrl('file:///data/img.png', 10, 10)).toBe('file:///data/img.png');
    expect(service.getPictureUrl('assets/img.png', 10, 10)).toBe('assets/img.png');
    service.setIgnoreLocalResources(false);
    expect(service.getPictureUrl('file:///data/img.png', 0, 0)).toBe(`${server}/unsafe/data/img.png`);
  });

  // A '%' that is already there is encoded again, so '%20' becomes '%2520'. Half a surrogate pair
  // turns into U+FFFD, which is '%EF%BF%BD' in UTF-8.
  it.each([
    ['https://h/a b.jpg', 'h/a%20b.jpg'],
    ['https://h/a%20b.jpg', 'h/a%2520b.jpg'],
    ['https://h/é.jpg?x=1&y=(2)', 'h/%C3%A9.jpg?x=1&y=(2)'],
    ['https://h/\ud83d.jpg', 'h/%EF%BF%BD.jpg'],
  ])('encodes %j and signs what it encoded', (url, encoded) => {
    // The umlaut makes the signature depend on the key being read as UTF-8, as createHmac does
    // with a string.
    const securityKey = 'schlüssel';
    const signature = createHmac('sha1', securityKey).update(encoded).digest('base64');
    const segment = signature.replace(/\+/g, '-').replace(/\//g, '_');
    const service = new DynamicImageService(server, {securityKey});
    expect(service.getPictureUrl(url, 0, 0)).toBe(`${server}/${segment}/${encoded}`);
  });

  it('gives the address back without a server and says so once', () => {
    const error = vi.spyOn(Log, 'error').mockReturnValue();
    const service = new DynamicImageService();
    expect([1, 2].map(() => service.getPictureUrl(picture, 10, 10))).toEqual([picture, picture]);
    expect(error).toHaveBeenCalledExactlyOnceWith('DynamicImageService', 'Server URL is not defined!');
  });
});

it('falls back to the default format for one it does not know and keeps the old one for an empty text', () => {
  const warn = vi.spyOn(Log, 'warn').mockReturnValue();
  const service = new DynamicImageService(server, {imageFormat: 'avif'});
  // The empty text must leave 'avif' in place; the unknown 'jpeg' after it clears the format, so
  // that no format filter is written.
  service.setImageFormat('');
  expect(service.getPictureUrl(picture, 0, 0)).toContain('filters:format(avif)');
  service.setImageFormat('jpeg');
  expect(warn).toHaveBeenCalledWith(
    'DynamicImageService',
    "Unsupported image format 'jpeg' - using default!",
  );
  expect(service.getPictureUrl(picture, 0, 0)).not.toContain('format');
});
