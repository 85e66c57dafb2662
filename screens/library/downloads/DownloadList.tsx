/*
 * Lists the downloads and decides what a tap does by their status: a finished one opens its
 * details, a failed or running one opens a popup. The popup's state holds the type and id of the
 * tapped download; accepting it restarts or removes that download and then tells the owner through
 * onChanged. Starting playback goes another way, through the player launcher, whose component must
 * be rendered here as well. The selection belongs to the delete mode passed in.
 */
import {useContext, useState} from 'react';
import {DownloadContext} from '@/components/kit/icons/DownloadContext';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {RowList} from '@/components/library/piccolo/RowList';
import {DownloadPopup, DownloadPopupType} from '@/components/mediadetails/downloads/DownloadPopup';
import {usePlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import type {DeleteMode} from '@/components/selection/useDeleteSelectionMenu';
import {Log} from '@/foundation/core/log';
import {DownloadStatus, MediaType} from '@/foundation/domain';
import {useFunction, useNavigation} from '@/foundation/hooks';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import {getDownloadedTitle} from '@/mw/downloads/getDownloadedTitle';
import {restartDownload} from '@/mw/downloads/restartDownload';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {DownloadTile} from './DownloadTile';

const TAG = 'DownloadLibrarySection.piccolo';

/**
 * A status with no entry, such as Removing, opens no popup. Complete has none either, because the
 * tap handler deals with it before looking here.
 */
const popupByStatus: Partial<Record<DownloadStatus, DownloadPopupType>> = {
  [DownloadStatus.Failed]: DownloadPopupType.Restart,
  [DownloadStatus.InProgress]: DownloadPopupType.Cancel,
};

interface Props {
  data: readonly DownloadObject[];
  deleteMode: DeleteMode<DownloadObject>;
  /** A download has been cancelled or started anew. */
  onChanged: () => void;
}

export function DownloadList({data, deleteMode, onChanged}: Props) {
  const navigation = useNavigation();
  const {setDownloadId} = useContext(DownloadContext);
  const {startPlayback, renderPlayerLauncherComponent} = usePlayerLauncher();
  const [popup, setPopup] = useState<{type: DownloadPopupType; id: string}>();

  const onTilePress = useFunction(({id, mediaId, name, status}: DownloadObject) => {
    Log.debug(TAG, 'onTilePress', status, name);
    if (status === DownloadStatus.Complete) {
      openMediaDetails(navigation, mediaId, MediaType.Download, ContentLocation.PVR);
      return;
    }
    // Set for every unfinished download, even when no popup follows, so readers of the context
    // know which one was tapped.
    setDownloadId(id);
    const type = popupByStatus[status];
    if (type) setPopup({type, id});
  });
  const onStartPlayback = useFunction(
    (download: DownloadObject) =>
      void startPlayback({source: getDownloadedTitle(download), contentLocation: ContentLocation.PVR}),
  );
  // Gets the popup's type and id as an argument, so clearing the state first does not take them
  // away. A running download is cancelled by removing it.
  const act = async ({type, id}: NonNullable<typeof popup>) => {
    const isRestart = type === DownloadPopupType.Restart;
    setPopup(undefined);
    // The catch turns a failure into a log entry, so onChanged below runs in either case and the
    // list is read again to show what really happened.
    await (isRestart ? restartDownload(id) : mw.downloadManager.removeDownloads([id])).catch(
      (error: unknown) => Log.error(TAG, isRestart ? 'restartDownload' : 'cancelDownload', error),
    );
    onChanged();
  };

  return (
    <>
      <RowList
        items={data}
        isLoading={false}
        renderTile={download => (
          <DownloadTile
            {...{download, onTilePress, onStartPlayback}}
            selectable={deleteMode.selectionMenuActive}
            selected={deleteMode.selection.isSelected(download)}
            onSelectionCheckboxPress={deleteMode.onSelectItem}
          />
        )}
      />
      {popup && (
        <DownloadPopup
          visible
          type={popup.type}
          onAction={() => void act(popup)}
          onClose={() => setPopup(undefined)}
        />
      )}
      {renderPlayerLauncherComponent()}
    </>
  );
}
