/*
 * Draws a recording or series as a tile, in a form chosen by the platform. Both forms share the
 * media, the tile configuration, the press handler and the owner's row; the smaller one also gets
 * the blocked state, the channel and a row of marks. Presses and checkbox changes go back to the
 * parent together with the recording, so one pair of handlers can serve a whole list.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {MediaTileBase, Tags, ZelvoTag} from '@/components/kit/tiles';
import {isSeriesRecording, isSingleRecording} from '@/foundation/domain';
import {isBigScreen} from '@/foundation/platform';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {getRecordingTileConfig} from './getRecordingTileConfig';
import {MediaTileWidePiccolo} from './MediaTileWidePiccolo';
import {useIsBlocked} from './useIsBlocked';

const iconSize = 15;
const stylesUpdater = new StylesUpdater(({libraryScreen}) =>
  createStyles({owner: {color: libraryScreen.title}, iconColor: libraryScreen.title}),
);

interface Props {
  recording: RecordingObject;
  isFolderTile?: boolean | undefined;
  /**
   * Takes the recording as an argument, so the parent can pass one stable function to all tiles. A
   * new function on each render would defeat the shallow comparison of memo.
   */
  onPress: (recording: RecordingObject) => void;
  selectable: boolean;
  selected: boolean;
  onSelectionCheckboxPress: (recording: RecordingObject, checked: boolean) => void;
}

function Owner({name}: {name: string}) {
  const styles = useStyles(stylesUpdater);
  return (
    <>
      <Icon type={IconType.UserAvatar} size={iconSize} color={styles.iconColor} />
      <ZelvoText textType={TextType.CalloutSmall} numberOfLines={1} style={styles.owner}>
        {name}
      </ZelvoText>
    </>
  );
}

/**
 * The tags depend on time: a running event gets the live tag or the plain "now" tag, and a coming
 * one gets a tag only if it is a live broadcast. A past event gets none.
 */
function Marks({recording}: {recording: RecordingObject}) {
  const {iconColor} = useStyles(stylesUpdater);
  // A recording may come without an event, hence the optional access below; the icons do not
  // depend on it.
  const {event, isDeleteProtected} = recording;
  const renderIcon = (type: IconType) => <Icon type={type} size={iconSize} color={iconColor} />;
  // The delete protection is marked on single recordings only; a protected series shows just the
  // series icon.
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
export const RecordingTile = memo(function RecordingTile(props: Props) {
  const {recording, isFolderTile, selectable, selected} = props;
  const {t} = useTranslation();
  // Used by the smaller tile alone, but a hook has to be called on every render, so it stands
  // before the choice of form.
  const isBlocked = useIsBlocked(recording.event);
  // Stays undefined when the profile is not among the customer's, and then no second row is
  // passed.
  const owner = mw.customer.profiles.find(({id}) => id === recording.profileId);
  const onToggle = (checked: boolean) => props.onSelectionCheckboxPress(recording, checked);
  const shared = {
    media: recording,
    config: getRecordingTileConfig(recording, t, isFolderTile),
    // Made anew on each render, which is why the memo sits around this component and not around
    // the inner tiles.
    onPress: () => props.onPress(recording),
    secondRowItemsRenderer: owner && (() => <Owner name={owner.name} />),
  };
  return isBigScreen ? (
    <MediaTileBase
      {...shared}
      focusFrameAlwaysVisible
      checkboxVisible={selectable}
      checkboxChecked={selected}
      onCheckboxToggle={onToggle}
      contentLocation={ContentLocation.PVR}
    />
  ) : (
    <MediaTileWidePiccolo
      {...{...shared, isBlocked, selectable, selected}}
      channelId={recording.channelId}
      onSelectionCheckboxPress={onToggle}
      firstRowItemsRenderer={() => <Marks recording={recording} />}
    />
  );
});
