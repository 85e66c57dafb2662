import {ErrorType} from '@/foundation/core/errors';
import type {NativePlayerFailure} from './NativePlayerModule';

/** The streaming library's own errors, as far as they are read here. */
export interface StreamError {
  code: number;
  category: number;
  /** 2 ends the playback, 1 the library mends by itself. */
  severity: number;
  data: unknown[];
}

const isStreamError = (error: unknown): error is StreamError =>
  typeof error === 'object' &&
  error !== null &&
  'code' in error &&
  'category' in error &&
  'severity' in error;

const badStatus = 1001;
const outOfTries = 1010;
const replacedLoad = 7;
const networkFailure = 1;
const unplayable = new Set([4000, 4012, 4032]);

const typeByCategory: Partial<Record<number, ErrorType>> = {
  [networkFailure]: ErrorType.PlaybackSourceError,
  3: ErrorType.PlaybackDecodingError,
  4: ErrorType.PlaybackSourceCorrupted,
};

const typeOf = ({code, data}: StreamError): ErrorType => {
  if (code === badStatus && data[1] === ErrorType.HttpNotFound) return ErrorType.PlaybackSourceMissing;
  if (unplayable.has(code)) return ErrorType.PlaybackFormatNotSupported;
  return typeByCategory[Math.floor(code / 1000)] ?? ErrorType.NativePlayerUnknownError;
};

/** The library's name for what an element has met after which it plays nothing more. */
export const unreadable: StreamError = {code: 3016, category: 3, severity: 2, data: []};
const unreadableFragments = new Set([3000, 3001, 3014, 3015, 3018]);

/** Whether the library could not give a fragment to its element. */
export const isUnreadable = ({code}: StreamError): boolean => unreadableFragments.has(code);

/** A newer order took the place of this one. */
export const isReplaced = (error: unknown): boolean =>
  isStreamError(error) && Math.floor(error.code / 1000) === replacedLoad;

export const isNetworkFailure = (error: StreamError): boolean =>
  Math.floor(error.code / 1000) === networkFailure;

/** What is told of a failure. The library's own words may hold addresses with keys in them and stay out. */
export const describeFailure = (error: unknown) =>
  isStreamError(error)
    ? {error: typeOf(error), message: `Stream error ${error.code}`, extra: {code: error.code}}
    : {
        error: ErrorType.NativePlayerUnknownError,
        message: error instanceof globalThis.Error ? error.message : 'The player failed',
        extra: undefined,
      };

export const playerFailure = (
  errorCode: ErrorType,
  message: string,
  extra?: unknown,
): NativePlayerFailure => ({
  userInfo: {errorCode, message, extra},
});

export const toPlayerFailure = (failure: unknown): NativePlayerFailure => {
  const {error, message, extra} = describeFailure(failure);
  return playerFailure(error, message, extra);
};

export interface FailedDownload {
  requestType?: number;
  error?: StreamError | null;
  httpResponseCode?: number;
  context?: FragmentContext;
}

/** Which fragment a request was for. */
export interface FragmentContext {
  stream?: {type: string};
  segment?: {getStartTime(): number; getEndTime(): number} | null;
}

const manifestRequest = 0;

export const isFailedManifest = <T extends FailedDownload>(
  download: T,
): download is T & {error: StreamError} =>
  download.requestType === manifestRequest && !!download.error && isNetworkFailure(download.error);

const goneStatuses = new Set([404, 410]);

/** Whether a try has failed: the library also tells that it has made enough of them. */
export const isFailedTry = ({error}: FailedDownload): boolean =>
  !!error && isNetworkFailure(error) && error.code !== outOfTries;

/** Whether asking again will not bring it. */
export const isGone = ({httpResponseCode = 0}: FailedDownload): boolean => goneStatuses.has(httpResponseCode);
