/*
 * Tells whether a status counts as downloading; Downloaded is in the set, and undefined yields
 * false.
 */
import {DownloadStatus} from '@/foundation/domain';

const downloadingStates: ReadonlySet<DownloadStatus | undefined> = new Set([
  DownloadStatus.InProgress,
  DownloadStatus.Registered,
  DownloadStatus.Downloaded,
]);

export const isDownloadingState = (status: DownloadStatus | undefined): boolean =>
  downloadingStates.has(status);
