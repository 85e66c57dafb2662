/*
 * Builds addresses for an image service out of a picture's address, a wanted size, a mode and
 * filters. The settings live in the instance and are read anew for each address, so a setter
 * affects only addresses built afterwards. The path is put together first, in the order size,
 * smart, filters, picture, and is then signed as a whole.
 */
import {hmac} from '@noble/hashes/hmac.js';
import {sha1} from '@noble/hashes/legacy.js';
import {utf8ToBytes} from '@noble/hashes/utils.js';
import {fromUint8Array} from 'js-base64';
import {Log} from '@/foundation/core/log';
import {PictureMode} from '@/foundation/domain/pictures';
import {ImageFormats} from './ImageFormats';
import {type PictureFilter, PictureFilterName} from './PictureFilter';

const TAG = 'DynamicImageService';

interface DynamicImageServiceOptions {
  securityKey?: string;
  imageFormat?: string;
  smartEnabled?: boolean;
  ignoreLocalResources?: boolean;
}

const isImageFormat = (format: string): format is ImageFormats =>
  Object.values<string>(ImageFormats).includes(format);

/**
 * A filter without arguments keeps its brackets: 'upscale()' beside 'format(webp)'.
 */
const writeFilter = ({filterName, arguments: values = []}: PictureFilter) =>
  `${filterName}(${values.join(',')})`;

/** Half a surrogate pair cannot be encoded; a broken address must not take its tile down. */
const encodeAddress = (address: string) => encodeURI(address.replace(/[\ud800-\udfff]/gu, '\ufffd'));

/** Turns a picture's address into that of the image service, which resizes, filters and re-encodes it. */
export class DynamicImageService {
  private serverUrl = '';
  private securityKey: string;
  /**
   * Empty means that no format filter is written.
   */
  private imageFormat: ImageFormats | '' = '';
  private smartEnabled: boolean;
  private ignoreLocalResources: boolean;
  /**
   * Stays true once set, even if the server address is changed later.
   */
  private missingServerLogged = false;

  constructor(
    serverUrl = '',
    {
      securityKey = '',
      imageFormat = '',
      smartEnabled = false,
      ignoreLocalResources = true,
    }: DynamicImageServiceOptions = {},
  ) {
    // Going through the setters applies the slash removal and the format check to the
    // constructor's values too.
    this.setServerUrl(serverUrl);
    this.securityKey = securityKey;
    this.setImageFormat(imageFormat);
    this.smartEnabled = smartEnabled;
    this.ignoreLocalResources = ignoreLocalResources;
  }

  setServerUrl(serverUrl: string): void {
    this.serverUrl = serverUrl.replace(/\/$/, '');
  }

  setSecurityKey(securityKey: string): void {
    this.securityKey = securityKey;
  }

  /** An empty text changes nothing. */
  setImageFormat(format: string): void {
    if (!format) return;
    if (isImageFormat(format)) {
      Log.info(TAG, `Image format set to '${format}'`);
      this.imageFormat = format;
    } else {
      Log.warn(TAG, `Unsupported image format '${format}' - using default!`);
      this.imageFormat = '';
    }
  }

  setSmartEnabled(enabled: boolean): void {
    this.smartEnabled = enabled;
  }

  setIgnoreLocalResources(ignore: boolean): void {
    this.ignoreLocalResources = ignore;
  }

  /** The address without its scheme and the slash before its path. */
  filterUrl(url: string): string {
    // A file scheme with three slashes loses two in the first step and the third in the second.
    return url.replace(/^(?:\w+:\/\/|file:\/(?:\/\/)?)/, '').replace(/^\//, '');
  }

  getPictureUrl(
    url: string,
    width: number,
    height: number,
    mode = PictureMode.CROP,
    filters: PictureFilter[] = [],
  ): string {
    // This comes before the server check, so a local resource is returned without an error being
    // logged.
    if (this.ignoreLocalResources && !/^https?:\/\//.test(url)) return url;
    if (!this.serverUrl) {
      if (!this.missingServerLogged) Log.error(TAG, 'Server URL is not defined!');
      this.missingServerLogged = true;
      return url;
    }

    const segments: string[] = [];
    // A copy, because the lines below add to the list and the caller's array must stay as it is.
    const allFilters = [...filters];
    if (width > 0 || height > 0) {
      if (mode === PictureMode.FIT || mode === PictureMode.BOX) segments.push('fit-in');
      // Upscale goes before the caller's filters, stretch after them and format last:
      // 'upscale():fill(blur):format(webp)'.
      if (mode === PictureMode.FIT) allFilters.unshift({filterName: PictureFilterName.Upscale});
      if (mode === PictureMode.STRETCH) allFilters.push({filterName: PictureFilterName.Stretch});
      segments.push(`${width}x${height}`);
    }
    if (this.smartEnabled) segments.push('smart');
    if (this.imageFormat) {
      allFilters.push({filterName: PictureFilterName.Format, arguments: [this.imageFormat]});
    }
    if (allFilters.length) segments.push(`filters:${allFilters.map(writeFilter).join(':')}`);
    // Encoding must precede signing, since the signature covers the path exactly as it is sent.
    segments.push(encodeAddress(this.filterUrl(url)));

    const path = segments.join('/');
    return `${this.serverUrl}/${this.thumborSign(path)}/${path}`;
  }

  /** The signature by which the service knows that the address was made with the key. */
  thumborSign(path: string): string {
    if (!this.securityKey) return 'unsafe';
    const signature = hmac(sha1, utf8ToBytes(this.securityKey), utf8ToBytes(path));
    // A '/' would split the signature into two path segments. The '=' padding stays.
    return fromUint8Array(signature).replaceAll('+', '-').replaceAll('/', '_');
  }
}
