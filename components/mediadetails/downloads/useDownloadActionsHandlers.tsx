/*
 * Runs the download requests of one media item and owns the popups around them. Opening a popup
 * only sets its type; confirming it starts the request, which goes through `request` so that the
 * expected status can be shown before the download manager reports anything. An event for the same
 * id, or a failure, clears that expectation. A failed start can also raise an error popup, and
 * closing that may log the viewer out. The caller must render the result of `renderDownloadPopup`,
 * or neither popup appears.
 */
import {useContext, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {DownloadContext} from '@/components/kit/icons/DownloadContext';
import {ErrorPopup, type ErrorPopupData} from '@/components/kit/popups';
import {logout} from '@/components/kit/profiles/logout';
import {Error} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {DownloadStatus} from '@/foundation/domain';
import {useEventListener, useFunction} from '@/foundation/hooks';
import {DownloadEvent} from '@/mw/downloads/DownloadEvent';
import {restartDownload} from '@/mw/downloads/restartDownload';
import {scheduleDownload} from '@/mw/downloads/scheduleDownload';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {DownloadPopup, DownloadPopupType} from './DownloadPopup';
import {findDownload} from './findDownload';
import {getDownloadErrorPopupProps} from './getDownloadErrorPopupProps';

const TAG = 'useDownloadActionsHandlers';

/** Starts, cancels and restarts the download of an item; `onClose` hears that a question or an error is over. */
export function useDownloadActionsHandlers(media: MediaObject | undefined, onClose: () => void = doNothing) {
  const {t} = useTranslation();
  const {downloadId, setDownloadId} = useContext(DownloadContext);
  const [popupType, setPopupType] = useState(DownloadPopupType.None);
  // `logout` travels with the error, so that `closeError` can tell later whether closing has to
  // end the session.
  const [error, setError] = useState<(ErrorPopupData & {logout: boolean}) | undefined>(undefined);
  // Stored with the media id, so a request made for one item does not show up as the status of
  // another when the hook's media changes.
  const [requested, setRequested] = useState<{mediaId?: string | undefined; status: DownloadStatus}>();

  // What the manager says of the download takes the place of what was asked of it.
  const forget = ({id}: {id: string}) => setRequested(asked => (asked?.mediaId === id ? undefined : asked));
  useEventListener(DownloadEvent.DownloadChanged, forget, mw.downloadManager);
  useEventListener(DownloadEvent.DownloadRemoved, forget, mw.downloadManager);

  // Marks the expected status before running, so an event that arrives during the run can already
  // clear it. On success the mark stays until such an event; on failure it goes at once. Errors
  // are logged and returned, not thrown, so callers need no catch.
  const request = async (name: string, status: DownloadStatus, run: () => Promise<void>) => {
    setRequested({mediaId: media?.id, status});
    try {
      await run();
      return undefined;
    } catch (failure) {
      Log.error(TAG, name, failure);
      setRequested(undefined);
      return failure;
    }
  };

  const startDownload = useFunction(async (title: MediaObject) => {
    // Putting the new id into the context is what prompts `useMediaDownload` to look the download
    // up.
    const failure = await request('startDownload', DownloadStatus.InProgress, async () =>
      setDownloadId(await scheduleDownload(title)),
    );
    // `Error` is the class imported from core/errors, which has a `type` to choose the texts by.
    // Any other failure is logged by `request` but opens no popup.
    if (failure instanceof Error)
      setError({...getDownloadErrorPopupProps(failure.type, t), mwError: failure});
  });
  const cancel = () => {
    if (!media) return Log.error(TAG, 'cancelDownload: no media');
    void request('cancelDownload', DownloadStatus.Removing, () =>
      mw.downloadManager.removeDownloads([media.id]),
    );
  };
  // The media's own download comes first; the id in the context is used only when there is no
  // media or nothing was found for it.
  const restart = async () => {
    // A list of episodes may have pointed the context at another download meanwhile.
    const id = (media && (await findDownload(media))?.id) ?? downloadId;
    if (!id) return Log.error(TAG, 'Unable to restart download - there is no download id');
    await request('restartDownload', DownloadStatus.InProgress, () => restartDownload(id));
  };

  const close = () => {
    setPopupType(DownloadPopupType.None);
    setError(undefined);
    onClose();
  };
  // The open functions below set only Cancel or Restart, so the else branch stands for Restart.
  // The popup closes right away, without waiting for the request to finish.
  const confirm = () => {
    if (popupType === DownloadPopupType.Cancel) cancel();
    else void restart();
    close();
  };
  // An ordinary error just closes. When a logout is due, the error is cleared first and the
  // session is ended afterwards.
  const closeError = () => {
    if (!error?.logout) return close();
    Log.info(TAG, 'startDownload: logout on popup close requested. message:', error.message);
    setError(undefined);
    logout().catch(doNothing);
  };

  return {
    /** What a running request is about to bring about. */
    requestedStatus: requested?.mediaId === media?.id ? requested?.status : undefined,
    startDownload,
    openCancelDownloadPopup: useFunction(() => setPopupType(DownloadPopupType.Cancel)),
    openRestartDownloadPopup: useFunction(() => setPopupType(DownloadPopupType.Restart)),
    // The type alone decides whether the question is shown, since None renders nothing; hence the
    // constant `visible`.
    renderDownloadPopup: () => (
      <>
        <DownloadPopup visible type={popupType} onAction={confirm} onClose={close} />
        {error && <ErrorPopup error={error} onClose={closeError} />}
      </>
    ),
  };
}

export type DownloadActionsHandlers = ReturnType<typeof useDownloadActionsHandlers>;
