import {StyleSheet, View} from 'react-native';
import {PlayIcon} from '@/components/kit/grids/mobileTile/PlayIcon';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {
  ChannelIcon,
  channelIconOffset,
  ChannelIconSizeType,
  ChannelIconType,
  MediaPicture,
  type TileConfig,
} from '@/components/kit/tiles';
import {usePosterSource} from '@/components/kit/tiles/media/usePosterSource';
import {isDownload, isRecording, RecordingStatus} from '@/foundation/domain';
import {isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

export const widePosterSize = isTablet ? {width: 192, height: 108} : {width: 128, height: 72};

const stylesUpdater = new StylesUpdater(({tile, libraryScreen}) =>
  createStyles({
    poster: {
      ...widePosterSize,
      marginStart: channelIconOffset,
      marginTop: channelIconOffset,
      borderRadius: 12,
      overflow: 'hidden',
      backgroundColor: tile.poster.placeholder.background,
    },
    centered: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
    mask: {...StyleSheet.absoluteFill, backgroundColor: tile.poster.mask.background},
    channelIcon: {position: 'absolute', top: 0, start: 0},
    iconColor: libraryScreen.title,
  }),
);

export interface WidePosterProps {
  media: MediaObject | DownloadObject;
  config?: TileConfig | undefined;
  channelId?: string | undefined;
  isBlocked?: boolean | undefined;
  isPlayable?: boolean | undefined;
  onStartPlayback?: (() => void) | undefined;
  posterMaskVisible?: boolean | undefined;
}

export function WidePoster(props: WidePosterProps) {
  const {media, config, channelId, isBlocked, isPlayable, onStartPlayback, posterMaskVisible} = props;
  const styles = useStyles(stylesUpdater);
  const hasFailed = !isDownload(media) && isRecording(media) && media.status === RecordingStatus.Failed;
  const source = usePosterSource(media, widePosterSize.width, widePosterSize.height, undefined, !hasFailed);
  return (
    <View>
      <View style={styles.poster}>
        {hasFailed ? (
          <View style={styles.centered}>
            <Icon type={IconType.FailedRecording} size={dimensions.icon.small} color={styles.iconColor} />
          </View>
        ) : (
          <MediaPicture
            {...{source, isBlocked}}
            mediaType={media.getType()}
            iconSize={Math.floor(widePosterSize.height / 2)}
            customPlaceholderIcon={config?.customPlaceholderIcon}
          />
        )}
        {isPlayable && onStartPlayback && (
          <View style={styles.centered}>
            <PlayIcon iconSize={dimensions.icon.small} onPress={onStartPlayback} />
          </View>
        )}
        {posterMaskVisible && <View style={styles.mask} />}
      </View>
      {channelId && !mw.configuration.oneChannelUIEnabled ? (
        <ChannelIcon
          isSelected
          channelId={channelId}
          type={ChannelIconType.Primary}
          size={ChannelIconSizeType.S}
          style={styles.channelIcon}
        />
      ) : null}
    </View>
  );
}
