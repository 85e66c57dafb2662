import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {Icon, IconType} from '@/components/kit/icons';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {Tags, ZelvoTag} from '@/components/kit/tiles';
import {isSeriesRecording, isSingleRecording} from '@/foundation/domain';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {getRecordingTileConfig} from '../getRecordingTileConfig';
import {getOwnerRenderer, recordingIconSize} from '../RecordingOwner';
import type {RecordingTileProps} from '../RecordingTileProps';
import {MediaTileWidePiccolo} from './MediaTileWidePiccolo';

const colorUpdater = new StylesUpdater(({libraryScreen}) => libraryScreen.title);

function Marks({recording}: {recording: RecordingObject}) {
  const color = useStyles(colorUpdater);
  const {event, isDeleteProtected} = recording;
  const renderIcon = (type: IconType) => <Icon {...{type, color}} size={recordingIconSize} />;
  return (
    <>
      {isSeriesRecording(recording) && renderIcon(IconType.Series)}
      {isSingleRecording(recording) && isDeleteProtected && renderIcon(IconType.IsDeleteProtected)}
      {event?.isNow && <ZelvoTag tag={event.isLiveBroadcast ? Tags.liveBroadcastNow : Tags.now} />}
      {event?.isFuture && event.isLiveBroadcast && <ZelvoTag tag={Tags.liveBroadcastFuture} />}
    </>
  );
}

/** One recording, or a series of them. */
export const RecordingTile = memo(function RecordingTile(props: RecordingTileProps) {
  const {recording, isFolderTile, selectable, selected} = props;
  const {t} = useTranslation();
  const {isLocked} = useLock();
  const {channelId} = recording;
  return (
    <MediaTileWidePiccolo
      {...{channelId, selectable, selected}}
      media={recording}
      config={getRecordingTileConfig(recording, t, isFolderTile)}
      isBlocked={isLocked(recording)}
      firstRowItemsRenderer={() => <Marks recording={recording} />}
      secondRowItemsRenderer={getOwnerRenderer(recording)}
      onSelectionCheckboxPress={checked => props.onSelectionCheckboxPress(recording, checked)}
      onPress={() => props.onPress(recording)}
    />
  );
});
