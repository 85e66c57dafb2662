/*
 * Decides whether a change of a download deserves a notification and builds it, or answers
 * undefined. It compares the change with the state before it, so the caller must pass the previous
 * values, not ones already updated.
 */
import {int32Hash} from '@/foundation/core/encoding';
import {DownloadStatus} from '@/foundation/domain';
import {isAndroid} from '@/foundation/platform';
import {i18n} from '@/i18n';
import type {LocalNotification} from '@/platform/notifications';
import type {NativeDownloadChange} from '@/platform/downloads';
import {isDownloadingState} from './isDownloadingState';

/** Percent. */
const FIRST_SIGN_OF_PROGRESS = 0.5;

export interface DownloadState {
  progress: number;
  status: DownloadStatus;
  errorCode: number;
}

/** Android shows how far a download is; other systems only that it has begun, and all that it is complete. */
export const getDownloadNotification = (
  previous: DownloadState,
  {id, progress = 0, status}: NativeDownloadChange,
  name: string,
): LocalNotification | undefined => {
  // The id is derived from the download's id, so successive notifications of one download carry
  // the same number.
  const common = {
    channelId: 'download-manager-channel-id',
    ...(!isAndroid && {threadId: id}),
    id: int32Hash(id),
    title: name,
    ongoing: false,
    autoCancel: false,
    playSound: false,
    vibrate: false,
    onlyAlertOnce: true,
    largeIcon: '',
  };
  // Only the step into Complete counts, not a repeated report of it.
  if (status === DownloadStatus.Complete && previous.status !== DownloadStatus.Complete) {
    return {...common, message: i18n.t('download.notifications.downloadComplete')};
  }
  // True once, on crossing the threshold: from 0.2 to 0.7 it has begun, from 0.7 to 3 it has not.
  const hasBegun = previous.progress < FIRST_SIGN_OF_PROGRESS && progress >= FIRST_SIGN_OF_PROGRESS;
  if (isAndroid ? !isDownloadingState(status) : !hasBegun) return undefined;
  return {
    ...common,
    showProgress: true,
    progress,
    message: i18n.t('download.notifications.downloadInProgress', {progress: Math.round(progress)}),
  };
};
