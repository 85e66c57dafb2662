/*
 * Fits a recording to the common tile of the big-screen grid, with its texts from
 * getRecordingTileConfig and its owner in the second row. Selection is held by the parent, which
 * gets the recording back with each press or tick.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {MediaTileBase} from '@/components/kit/tiles';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {getRecordingTileConfig} from '../getRecordingTileConfig';
import {getOwnerRenderer} from '../RecordingOwner';
import type {RecordingTileProps} from '../RecordingTileProps';

/** One recording, or a series of them. */
export const RecordingGridTile = memo(function RecordingGridTile(props: RecordingTileProps) {
  // Props are compared shallowly, so changing a recording in place does not by itself redraw its
  // tile.
  const {recording, isFolderTile, selectable, selected} = props;
  const {t} = useTranslation();
  return (
    <MediaTileBase
      focusFrameAlwaysVisible
      media={recording}
      config={getRecordingTileConfig(recording, t, isFolderTile)}
      secondRowItemsRenderer={getOwnerRenderer(recording)}
      contentLocation={ContentLocation.PVR}
      checkboxVisible={selectable}
      checkboxChecked={selected}
      onCheckboxToggle={checked => props.onSelectionCheckboxPress(recording, checked)}
      onPress={() => props.onPress(recording)}
    />
  );
});
