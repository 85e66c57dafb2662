/*
 * Draws one download as a wide tile: title, then size and duration, then an icon for its status.
 * The icon listens to the download manager by itself, so progress redraws that small part and not
 * the tile around it. Taps, playback and ticks are passed up with the download attached, which
 * lets one set of callbacks serve the whole list.
 */
import {memo} from 'react';
import {Icon, IconType} from '@/components/kit/icons';
import {DownloadingIconSvg} from '@/components/kit/icons/DownloadingIconSvg';
import {useDownloadProgressCallback} from '@/components/kit/icons/useDownloadProgressCallback';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {MediaTileWidePiccolo} from '@/components/library/piccolo/MediaTileWidePiccolo';
import {formatSize} from '@/foundation/core/text';
import {formatDuration} from '@/foundation/dates';
import {DownloadStatus} from '@/foundation/domain';
import {useDisposableState, useEventListener} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {DownloadEvent} from '@/mw/downloads/DownloadEvent';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import {mw} from '@/mw/mw';

const size = dimensions.icon.xxsmall;
const stylesUpdater = new StylesUpdater(({libraryScreen}) =>
  createStyles({text: {color: libraryScreen.title}, iconColor: libraryScreen.title}),
);

function StatusIcon({download}: {download: DownloadObject}) {
  const {iconColor} = useStyles(stylesUpdater);
  // Starts from the progress known at mount; later values come through the listener below, which
  // is set up with this download's id.
  const [progress, setProgress] = useDisposableState(download.progress);
  const onChange = useDownloadProgressCallback(download.id, setProgress);
  useEventListener(DownloadEvent.DownloadChanged, onChange, mw.downloadManager);
  switch (download.status) {
    case DownloadStatus.Complete:
      return <Icon type={IconType.Downloaded} size={size} color={iconColor} />;
    case DownloadStatus.Failed:
      return <Icon type={IconType.DownloadFailed} size={size} color={iconColor} />;
    // While it is being removed, neither a finished nor a running icon would be true, so the row
    // stays empty.
    case DownloadStatus.Removing:
      return null;
    // Covers InProgress and whatever status has no case above.
    default:
      return <DownloadingIconSvg width={size} height={size} progress={progress} />;
  }
}

interface Props {
  download: DownloadObject;
  selectable: boolean;
  selected: boolean;
  onSelectionCheckboxPress: (download: DownloadObject, checked: boolean) => void;
  onTilePress: (download: DownloadObject) => void;
  onStartPlayback: (download: DownloadObject) => void;
}

/**
 * The memo spares tiles whose props are unchanged. It helps only as long as the list passes the
 * same callbacks on each render, so an inline arrow there would undo it.
 */
export const DownloadTile = memo(function DownloadTile({download, selectable, selected, ...on}: Props) {
  const styles = useStyles(stylesUpdater);
  const {name, mediaSize, duration, isPlayable} = download;
  // An unknown duration of 0 leaves the size alone. With a size of 2e9 and a duration of 5400 both
  // parts show, parted by a comma.
  const sizeText = formatSize(mediaSize) + (duration > 0 ? `, ${formatDuration(duration)}` : '');
  return (
    <MediaTileWidePiccolo
      {...{selectable, selected, isPlayable}}
      media={download}
      config={{title: name, customPlaceholderIcon: IconType.PlaceholderVOD, hideProgress: true}}
      onPress={() => on.onTilePress(download)}
      onStartPlayback={() => on.onStartPlayback(download)}
      onSelectionCheckboxPress={checked => on.onSelectionCheckboxPress(download, checked)}
      firstRowItemsRenderer={() => (
        <ZelvoText textType={TextType.CalloutSmall} style={styles.text}>
          {sizeText}
        </ZelvoText>
      )}
      secondRowItemsRenderer={() => <StatusIcon download={download} />}
    />
  );
});
