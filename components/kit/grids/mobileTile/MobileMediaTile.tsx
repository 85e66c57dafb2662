/*
 * Draws one media item as a row: a poster, a column of labels, and, where they apply, a play mark,
 * a button for more, a channel icon and a progress bar. `useRowContent` works out the texts, icons
 * and state, and this component decides which of them get a place and what a tap does. A tap on
 * the row opens the item, while the play mark goes through the parental lock before it starts
 * anything. A row whose content is finished tells its list so and draws nothing.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';
import {Interactive, useEffectOnceWhen} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {ZelvoImage} from '@/components/kit/images';
import {MiniProgressBar, progressBarHeight} from '@/components/kit/media';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {ViewMode} from '@/components/kit/navigation/ViewMode';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {
  ChannelIcon,
  channelIconOffset,
  ChannelIconSizeType,
  ChannelIconType,
  MediaPicture,
  TileIconsRow,
  type MediaTileProps,
} from '@/components/kit/tiles';
import {isChannel, isLiveEvent, isRecording, isReel, RecordingStatus} from '@/foundation/domain';
import {useFunction, useNavigation, useRoute} from '@/foundation/hooks';
import {getPlaybackProgress} from '@/foundation/media';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {AppRoutes} from '@/foundation/ui/routes';
import {StringUtils} from '@/foundation/utils';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {logoSize, mobileMediaTileMarginHorizontal, posterSize, rowHeight} from './mobileTileSizes';
import {PlayIcon} from './PlayIcon';
import {MobileMediaTileType, useRowContent} from './useRowContent';

const {icon, margins, opacity} = dimensions;

/**
 * Several of these sizes hang together. The progress bar starts at the poster's width plus
 * `margins.small`, which is where the text starts too, and the labels add `progressBarHeight` to
 * their bottom padding. The channel icon is placed absolutely, so its `top` has to include the
 * row's vertical padding. `moreColor` is a plain colour for the `Icon`, not a style.
 */
const stylesUpdater = new StylesUpdater(({columnTile}) =>
  createStyles({
    row: {
      height: rowHeight,
      flexDirection: 'row',
      alignItems: 'center',
      paddingVertical: margins.medium,
      marginHorizontal: mobileMediaTileMarginHorizontal,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: columnTile.border,
    },
    episode: {alignItems: 'flex-start'},
    poster: {
      ...posterSize,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: RADIUS,
      overflow: 'hidden',
      backgroundColor: columnTile.poster.placeholder.background,
    },
    labels: {
      flex: 1,
      height: '100%',
      justifyContent: 'center',
      paddingStart: margins.small,
      paddingBottom: margins.xsmall + progressBarHeight,
    },
    eventLabels: {justifyContent: 'flex-start'},
    compactLabels: {paddingBottom: 0, paddingTop: 4},
    liveEventLabels: {paddingBottom: 0},
    title: {color: columnTile.title},
    subtitle: {color: columnTile.subtitle},
    liveEventLine: {color: columnTile.subtitle, opacity: opacity.xxhigh},
    lastLine: {flexDirection: 'row', alignItems: 'center'},
    startTime: {color: columnTile.subtitle, marginEnd: margins.small},
    icons: {paddingVertical: 2},
    liveEventIcons: {alignSelf: 'flex-end'},
    more: {
      width: icon.small,
      height: icon.small,
      marginStart: margins.small,
      alignItems: 'center',
      justifyContent: 'center',
    },
    moreColor: columnTile.moreActionsIcon,
    channelIcon: {position: 'absolute', top: margins.medium + channelIconOffset, start: channelIconOffset},
    progress: {position: 'absolute', bottom: 0, start: posterSize.width + margins.small, end: 0},
  }),
);

/**
 * Just `media` is required. The callbacks decide what the row offers: it can be opened without any
 * of them, but playing and further actions are left to the owner of the list.
 */
export interface MobileMediaTileProps {
  media: MediaObject;
  /**
   * `Episode` aligns the row to the top and drops the button for more; `useRowContent` reads it
   * too.
   */
  tileType?: MobileMediaTileType | undefined;
  contentLocation?: MediaTileProps['contentLocation'];
  showEpisodeTitle?: boolean | undefined;
  maxTags?: number | undefined;
  /** With another value the tags and icons are looked up again. */
  extraData?: unknown;
  /**
   * Receives the item when the button for more is pressed. Channels never get here, as their
   * button opens them instead.
   */
  onMoreActionsPress?: ((media: MediaObject) => void) | undefined;
  /** Without it the row has no play button. */
  onStartPlayback?: ((media: MediaObject) => void) | undefined;
  /** With false once a live event is over: its list is to leave it out. */
  onVisibilityChangeRequest?: ((visible: boolean) => void) | undefined;
}

/** On phones, lists show their items as rows over the whole width. */
export const MobileMediaTile = memo(function MobileMediaTile({
  media,
  tileType = MobileMediaTileType.Default,
  contentLocation,
  showEpisodeTitle,
  maxTags,
  extraData,
  onMoreActionsPress,
  onStartPlayback,
  onVisibilityChangeRequest,
}: MobileMediaTileProps) {
  // All hooks have to run before the early return further down, since React needs them in the same
  // order at every render.
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  const route = useRoute();
  const {isLocked, unlock} = useLock();
  // Blocking affects what is shown, through `useRowContent` and the picture. Playing does not rely
  // on this value but asks `unlock` at the moment of the press.
  const isBlocked = isLocked(media);
  const content = useRowContent({media, tileType, showEpisodeTitle, isBlocked, maxTags, extraData});
  const {event, title, subtitle, startTime, liveEventLine, mediaIcons} = content;

  // There are three ways to open an item: a channel goes to the zapper with its own programme
  // list, a reel to its own screen, and the rest to the details page. Without a `navigation` a tap
  // does nothing.
  const open = useFunction(() => {
    if (isChannel(media)) {
      navigation?.navigate(AppRoutes.Zapper, {
        screen: AppRoutes.Zapper,
        params: {
          viewMode: ViewMode.OneChannelEpg,
          channelId: media.id,
          requestedByRoute: route?.name,
          contentLocation,
        },
      });
    } else if (isReel(media)) {
      navigation?.navigate(AppRoutes.Reel, {id: media.id});
    } else {
      // A recording opens the details of its event if it has one. A recording without an event, or
      // any other item, opens its own, and the id and type are taken from the same object so that
      // they match.
      const shown = (isRecording(media) && media.event) || media;
      openMediaDetails(navigation, shown.id, shown.getType(), contentLocation);
    }
  });
  // Playback waits for `unlock`, which may ask the viewer for a PIN. If it gives false or fails,
  // `onStartPlayback` is not called.
  const play = useFunction(async () => {
    if (await unlock(media)) onStartPlayback?.(media);
  });
  // Must stand before the return below, or a finished row would never tell its list to leave it
  // out. Until the list does so, the row draws nothing.
  useEffectOnceWhen(() => onVisibilityChangeRequest?.(false), content.isFinished);
  if (content.isFinished) return null;

  const isLive = isLiveEvent(media);
  // With a title but no subtitle, start time, icons or tags, the labels lose their bottom padding
  // and get 4 at the top. A live event has a padding of its own, which goes first, so this value
  // does not matter there.
  const isCompact =
    !subtitle.length && !startTime && mediaIcons.icons.length === 0 && mediaIcons.tags.length === 0;
  // Episodes, live events and reels have no such button. Channels keep it, but with an arrow that
  // does the same as a tap on the row.
  const hasMoreButton = tileType === MobileMediaTileType.Default && !isLive && !isReel(media);
  // Without an event the progress is 0, and the bar is drawn just for values above 0, so an event
  // that has not begun shows no empty bar.
  const progress = event ? getPlaybackProgress(event) : 0;
  // The `testID` comes from the title, as in `tile_the_last_orchard`, so rows with equal titles
  // share one. The poster depends on the item: a failed recording shows an icon in place of its
  // picture, a channel its logo fitted into `logoSize`, and the others a `MediaPicture` that knows
  // whether the item is blocked. The play mark needs both playable content and `onStartPlayback`.
  // The channel icon needs an event, and is left out where `oneChannelUIEnabled` is set.
  return (
    <Interactive testID={`tile_${StringUtils.humanCaseToSnakeCase(title)}`} onPress={open}>
      <View style={[styles.row, tileType === MobileMediaTileType.Episode && styles.episode]}>
        <View style={styles.poster}>
          {isRecording(media) && media.status === RecordingStatus.Failed ? (
            <Icon type={IconType.FailedRecording} size={icon.small} />
          ) : isChannel(media) ? (
            content.poster && <ZelvoImage source={content.poster} resizeMode="contain" style={logoSize} />
          ) : (
            <MediaPicture
              source={content.poster}
              mediaType={media.getType()}
              isBlocked={isBlocked}
              iconSize={icon.medium}
            />
          )}
          {content.isPlayable && onStartPlayback && <PlayIcon iconSize={icon.small} onPress={play} />}
        </View>
        <View
          style={[
            styles.labels,
            (event || isLive) && styles.eventLabels,
            isLive ? styles.liveEventLabels : isCompact && styles.compactLabels,
          ]}
        >
          <ZelvoText
            numberOfLines={content.titleLines}
            ellipsizeMode="tail"
            textType={TextType.TileTitle}
            style={styles.title}
            testID="title"
          >
            {title}
          </ZelvoText>
          {subtitle.length > 0 && (
            <ZelvoText
              numberOfLines={1}
              ellipsizeMode="tail"
              textType={TextType.CalloutSmall}
              style={styles.subtitle}
            >
              {subtitle}
            </ZelvoText>
          )}
          {liveEventLine.length > 0 && (
            <ZelvoText
              numberOfLines={1}
              ellipsizeMode="tail"
              textType={TextType.TileInfo}
              style={styles.liveEventLine}
            >
              {liveEventLine}
            </ZelvoText>
          )}
          <View style={styles.lastLine}>
            {startTime !== '' && (
              <ZelvoText numberOfLines={1} textType={TextType.CalloutBold} style={styles.startTime}>
                {startTime}
              </ZelvoText>
            )}
            <TileIconsRow mediaIcons={mediaIcons} style={isLive ? styles.liveEventIcons : styles.icons} />
          </View>
        </View>
        {hasMoreButton && (
          <Interactive
            testID="button_more_actions"
            style={styles.more}
            onPress={() => (isChannel(media) ? open() : onMoreActionsPress?.(media))}
          >
            <Icon
              type={isChannel(media) ? IconType.ArrowRight : IconType.MoreActions}
              size={icon.xxsmall}
              color={styles.moreColor}
            />
          </Interactive>
        )}
        {event && !mw.configuration.oneChannelUIEnabled && (
          <ChannelIcon
            isSelected
            type={ChannelIconType.Primary}
            size={ChannelIconSizeType.S}
            channelId={event.channelId}
            style={styles.channelIcon}
          />
        )}
        {progress > 0 && <MiniProgressBar progress={progress} style={styles.progress} />}
      </View>
    </Interactive>
  );
});
MobileMediaTile.displayName = 'MobileMediaTile';
