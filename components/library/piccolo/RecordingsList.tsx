import {getRecordingTileProps, type RecordingsListProps} from '../RecordingTileProps';
import {RecordingTile} from './RecordingTile';
import {RowList} from './RowList';

export const RecordingsList = (props: RecordingsListProps) => (
  <RowList
    items={props.recordings}
    isLoading={props.isLoading}
    onEndReached={props.requestRecordings}
    renderTile={recording => <RecordingTile {...getRecordingTileProps(props, recording)} />}
  />
);
