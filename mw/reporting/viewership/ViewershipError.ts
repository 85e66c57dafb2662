import {Error, ErrorType} from '@/foundation/core/errors';

/** The codes of failed viewings; a failure has the code that is named like its type. */
export enum ViewershipError {
  PlayerNotSupportedSource = 101,
  PlaybackSessionError = 102,
  PlaybackSessionExpired = 103,
  PlaybackSourceNotPlayable = 104,
  PlaybackEntitlementIssue = 105,
  PlaybackLocationForbidden = 106,
  PlaybackVPNForbidden = 107,
  PlaybackTooManyConcurrentSessions = 108,
  PlaybackSessionInvalidContent = 109,
  PlaybackSessionGeneralError = 110,
  PlaybackSessionNoAsset = 111,
  PlaybackSessionContentNotPlayable = 113,
  PlaybackSessionNoContent = 114,
  PlaybackSessionMissing = 115,
  PlaybackSourceMissing = 200,
  PlaybackSourceError = 201,
  PlaybackSourceCorrupted = 202,
  BPKNoUrl = 210,
  NetworkNoConnection = 900,
  HttpTimeout = 901,
  NetworkRequestFailed = 902,
  Offline = 903,
  /** The viewing was still open when the application next signed in. */
  UnexpectedApplicationTermination = 950,
  PlayerSourceMissing = 998,
  UnexpectedError = 999,
}

const codes = new Map<string, ViewershipError>(
  Object.entries(ViewershipError).flatMap(([name, code]) => (typeof code === 'number' ? [[name, code]] : [])),
);

export const toViewershipError = (failure: unknown): ViewershipError => {
  const name = failure instanceof Error ? ErrorType[failure.type] : undefined;
  return (name && codes.get(name)) || ViewershipError.UnexpectedError;
};
