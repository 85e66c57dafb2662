/*
 * Draws the progress of the download named by the context. The stored progress is loaded once for
 * each id, and the change events of the download manager are given the same setter, so both
 * sources end in one state that the ring draws.
 */
import {memo, useContext, useEffect, useState} from 'react';
import {Log} from '@/foundation/core/log';
import {useEventListener} from '@/foundation/hooks';
import {DownloadEvent} from '@/mw/downloads/DownloadEvent';
import {mw} from '@/mw/mw';
import {DownloadContext} from './DownloadContext';
import {DownloadingIconSvg} from './DownloadingIconSvg';
import {useDownloadProgressCallback} from './useDownloadProgressCallback';

interface Props {
  width: number;
  height: number;
}

/** Follows the download of the title on the screen. */
export const DownloadingIcon = memo(function DownloadingIcon({width, height}: Props) {
  const [progress, setProgress] = useState(0);
  const {downloadId} = useContext(DownloadContext);

  useEffect(() => {
    if (!downloadId) return undefined;
    // Cleared when the id changes or the icon goes away, so a late answer for an earlier download
    // cannot overwrite the progress.
    let current = true;
    const load = async () => {
      try {
        const download = await mw.downloadManager.getDownloadById(downloadId);
        if (current) setProgress(download.progress);
      } catch (error) {
        // A failed load leaves the progress as it was.
        Log.error('DownloadingIcon', `Error getting download for id ${downloadId}:`, error);
      }
    };
    void load();
    return () => {
      current = false;
    };
  }, [downloadId]);

  const onDownloadChanged = useDownloadProgressCallback(downloadId, setProgress);
  useEventListener(DownloadEvent.DownloadChanged, onDownloadChanged, mw.downloadManager);
  return <DownloadingIconSvg width={width} height={height} progress={progress} />;
});
DownloadingIcon.displayName = 'DownloadingIcon';
