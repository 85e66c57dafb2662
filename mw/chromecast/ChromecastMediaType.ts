import {ContentType, MediaType} from '@/foundation/domain';

/** The kinds of media that the receiver knows. */
export enum ChromecastMediaType {
  LIVE = 'LIVE',
  VOD = 'VOD',
  NPVR = 'NPVR',
  TSTV = 'TSTV',
  UNKNOWN = 'UNKNOWN',
}

const castTypes: Partial<Record<MediaType, ChromecastMediaType>> = {
  [MediaType.Event]: ChromecastMediaType.TSTV,
  [MediaType.Title]: ChromecastMediaType.VOD,
  [MediaType.Recording]: ChromecastMediaType.NPVR,
  [MediaType.Channel]: ChromecastMediaType.LIVE,
};

const contentTypes: Partial<Record<MediaType, ContentType>> = {
  [MediaType.Event]: ContentType.TSTV,
  [MediaType.Recording]: ContentType.NPVR,
  [MediaType.Channel]: ContentType.LIVE,
};

export const mapMediaTypeToChromecastMediaType = (type: MediaType): ChromecastMediaType =>
  castTypes[type] ?? ChromecastMediaType.UNKNOWN;

export const mapMediaTypeToContentType = (type: MediaType): ContentType =>
  contentTypes[type] ?? ContentType.VOD;
