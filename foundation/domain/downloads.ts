import {ErrorType} from '@/foundation/core/errors';

export enum DownloadStatus {
  Registered = 'Registered',
  InProgress = 'InProgress',
  Downloaded = 'Downloaded',
  Complete = 'Complete',
  Failed = 'Failed',
  Removing = 'Removing',
}

export enum DownloadsFilter {
  All = 'All',
  Completed = 'Completed',
  Failed = 'Failed',
}

export enum DownloadInternalErrorType {
  NoError = 0,
}

/** Stored with a download whose approval failed: only these codes make the next start try again. */
export enum RetryApprovalErrorType {
  HttpTimeout = ErrorType.HttpTimeout * 1000,
  NetworkNoConnection = ErrorType.NetworkNoConnection * 1000,
  NetworkRequestFailed = ErrorType.NetworkRequestFailed * 1000,
  BOInvalidAuthentication = ErrorType.BOInvalidAuthentication * 1000,
}
