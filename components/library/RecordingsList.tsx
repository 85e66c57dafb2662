/*
 * Binds a list of recordings to the general tile list and draws each one as a RecordingTile. The
 * delete mode supplies the selection state and the toggle handler, and reaching the end asks for
 * more recordings.
 */
import type {DeleteMode} from '@/components/selection/useDeleteSelectionMenu';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {RecordingTile} from './RecordingTile';
import {TileList} from './TileList';

interface Props {
  recordings: readonly RecordingObject[];
  deleteMode: DeleteMode<RecordingObject>;
  onTilePress: (recording: RecordingObject) => void;
  requestRecordings?: () => void;
  isLoading: boolean;
  isInsideFolder?: boolean;
}

/**
 * The handlers go to the tiles unwrapped, so a tile whose recording and flags are unchanged need
 * not render again.
 */
export const RecordingsList = ({recordings, deleteMode, onTilePress, isInsideFolder, ...props}: Props) => (
  <TileList
    items={recordings}
    isLoading={props.isLoading}
    onEndReached={props.requestRecordings}
    renderTile={recording => (
      <RecordingTile
        recording={recording}
        isFolderTile={isInsideFolder}
        onPress={onTilePress}
        selectable={deleteMode.selectionMenuActive}
        selected={deleteMode.selection.isSelected(recording)}
        onSelectionCheckboxPress={deleteMode.onSelectItem}
      />
    )}
  />
);
