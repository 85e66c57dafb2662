/*
 * Describes what a recordings list and its tiles need, and derives the props of one tile from
 * those of the list. Selection state is read from the delete mode for each recording, while the
 * handlers are passed on unchanged.
 */
import type {DeleteMode} from '@/components/selection/useDeleteSelectionMenu';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';

export interface RecordingTileProps {
  recording: RecordingObject;
  isFolderTile?: boolean | undefined;
  onPress: (recording: RecordingObject) => void;
  selectable: boolean;
  selected: boolean;
  onSelectionCheckboxPress: (recording: RecordingObject, checked: boolean) => void;
}

export interface RecordingsListProps {
  recordings: readonly RecordingObject[];
  deleteMode: DeleteMode<RecordingObject>;
  onTilePress: (recording: RecordingObject) => void;
  requestRecordings?: (() => void) | undefined;
  isLoading: boolean;
  /** After a failure. */
  onRetry?: (() => void) | undefined;
  isInsideFolder?: boolean | undefined;
}

/**
 * The handlers keep their references, which lets a memoised tile skip a render. `selected` is read
 * even when the menu is inactive, so it does not imply `selectable`.
 */
export const getRecordingTileProps = (
  {deleteMode, onTilePress, isInsideFolder}: RecordingsListProps,
  recording: RecordingObject,
): RecordingTileProps => ({
  recording,
  isFolderTile: isInsideFolder,
  onPress: onTilePress,
  selectable: deleteMode.selectionMenuActive,
  selected: deleteMode.selection.isSelected(recording),
  onSelectionCheckboxPress: deleteMode.onSelectItem,
});
