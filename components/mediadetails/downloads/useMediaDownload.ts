/*
 * Looks up the download of the given media and follows it through the manager's events. Each
 * result is stored with its media id, and only a result for the present title is handed out. The
 * id found is also written to the shared download context; a change of that context id can in turn
 * trigger another lookup.
 */
import {useContext, useState} from 'react';
import {DownloadContext} from '@/components/kit/icons/DownloadContext';
import type {DownloadStatus} from '@/foundation/domain';
import {
  useChangeEffect,
  useEventListener,
  useFunction,
  useLazyEffect,
  useSafeAwait,
} from '@/foundation/hooks';
import {DownloadEvent} from '@/mw/downloads/DownloadEvent';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import {isDownloadSupported} from '@/mw/downloads/isDownloadSupported';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {findDownload} from './findDownload';

interface Found {
  mediaId: string;
  download: DownloadObject | undefined;
  /** Kept apart: a download changes in place. */
  status: DownloadStatus | undefined;
}

/** The download of the shown title, kept current. It becomes the one that the application's icons follow. */
export function useMediaDownload(media: MediaObject | undefined) {
  const {downloadId, setDownloadId} = useContext(DownloadContext);
  const [found, setFound] = useState<Found | undefined>(undefined);
  const safeAwait = useSafeAwait();
  const title = isDownloadSupported(media) ? media : undefined;
  // A result left from an earlier title is ignored at once, without waiting for an effect to clear
  // it, and `isLoading` is true until the new lookup is stored.
  const current = title && found?.mediaId === title.id ? found : undefined;
  const isShown = useFunction((id: string) => id === title?.id || id === current?.download?.id);

  const lookUp = async (announcedStatus?: DownloadStatus) => {
    if (!title) return;
    const download = await safeAwait(findDownload(title));
    // The title may have changed during the wait; a result for one no longer shown must overwrite
    // neither the state nor the context.
    if (!isShown(title.id)) return;
    // A status announced by an event wins over the one read from the download object.
    setFound({mediaId: title.id, download, status: announcedStatus ?? download?.status});
    setDownloadId(download?.id);
  };
  useLazyEffect(() => void lookUp(), [title]);
  // A download that has just been scheduled.
  useChangeEffect(() => {
    // The check for a known download keeps the hook from answering its own `setDownloadId` with
    // another lookup.
    if (downloadId !== undefined && downloadId === title?.id && !current?.download) void lookUp();
  }, [downloadId]);

  const manager = title && mw.downloadManager;
  useEventListener(
    DownloadEvent.DownloadChanged,
    ({id, status}) => {
      // Events without a status, or repeating the current one, cause no lookup.
      if (isShown(id) && status !== undefined && status !== current?.status) void lookUp(status);
    },
    manager,
  );
  useEventListener(
    DownloadEvent.DownloadRemoved,
    ({id}) => {
      if (!title || !isShown(id)) return;
      // An entry without a download is stored, not undefined, so the title counts as looked up and
      // `isLoading` stays false.
      setFound({mediaId: title.id, download: undefined, status: undefined});
      setDownloadId(undefined);
    },
    manager,
  );

  return {download: current?.download, status: current?.status, isLoading: !!title && !current};
}
