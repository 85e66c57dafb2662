import {getRecordingTileProps, type RecordingsListProps} from '../RecordingTileProps';
import {MediaGridFocusHolder} from './MediaGridFocusHolder';
import {RecordingGridTile} from './RecordingGridTile';

export const RecordingsGrid = (props: RecordingsListProps) => (
  <MediaGridFocusHolder
    items={props.recordings}
    isLoading={props.isLoading}
    focusOnAppear={props.isInsideFolder}
    onEndReached={props.requestRecordings}
    renderTile={recording => <RecordingGridTile {...getRecordingTileProps(props, recording)} />}
  />
);
