/*
 * Shows recordings in the big-screen focus grid. Inside a folder the tiles claim the first focus;
 * otherwise that is left to the screen around them.
 */
import {getRecordingTileProps, type RecordingsListProps} from '../RecordingTileProps';
import {MediaGridFocusHolder} from './MediaGridFocusHolder';
import {RecordingGridTile} from './RecordingGridTile';

export const RecordingsGrid = (props: RecordingsListProps) => (
  <MediaGridFocusHolder
    items={props.recordings}
    isLoading={props.isLoading}
    focusOnAppear={props.isInsideFolder}
    onEndReached={props.requestRecordings}
    onRetry={props.onRetry}
    renderTile={recording => <RecordingGridTile {...getRecordingTileProps(props, recording)} />}
  />
);
