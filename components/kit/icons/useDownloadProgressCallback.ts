import {useCallback} from 'react';
import {isDownloadingState} from '@/mw/downloads/isDownloadingState';
import type {NativeDownloadChange} from '@/platform/downloads';

/** Hands on the progress of one download while it runs. */
export const useDownloadProgressCallback = (
  downloadId: string | undefined,
  onProgress: (progress: number) => void,
) =>
  useCallback(
    ({id, status, progress}: NativeDownloadChange) => {
      if (id === downloadId && isDownloadingState(status)) onProgress(progress ?? 0);
    },
    [downloadId, onProgress],
  );
