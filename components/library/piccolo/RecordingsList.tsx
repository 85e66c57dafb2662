import {getRecordingTileProps, type RecordingsListProps} from '../RecordingTileProps';
import {RecordingTile} from './RecordingTile';
import {RowList} from './RowList';

export const RecordingsList = (props: RecordingsListProps) => (
  <RowList
    items={props.recordings}
    isLoading={props.isLoading}
    onEndReached={props.requestRecordings}
    onRetry={props.onRetry}
    renderTile={recording => <RecordingTile {...getRecordingTileProps(props, recording)} />}
  />
);
