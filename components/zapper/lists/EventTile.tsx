/*
 * Draws one event as a pressable row: a slot for the favourite mark, a square box with the channel
 * logo or the start time, and a body with texts, icons, a button for more actions and an optional
 * progress bar. It keeps no state of its own; the look follows from the props, the channel's
 * availability and the configuration. `use` picks the content of the box, while `type` sets the
 * heights and the text sizes. The heights come from useEventTileSize, which the separator and the
 * lists also use, so rows and lines keep matching.
 */
import {View, type ViewProps} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {MiniProgressBar} from '@/components/kit/media/MiniProgressBar';
import {useChannelAvailability} from '@/components/kit/mwHooks/useChannelAvailability';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {
  ChannelIcon,
  ChannelIconSizeType,
  ChannelIconType,
  TileIconsRow,
  type MediaIcons,
} from '@/components/kit/tiles';
import {DateTimeFormats} from '@/foundation/core/dates';
import {getTime} from '@/foundation/dates';
import {useRtl} from '@/foundation/hooks';
import {useTimeFormat} from '@/foundation/hooks/configuredFormats';
import {isAndroidMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {useEventTileSize, type EventTileType} from './eventTileSize';
import {eventTileStylesUpdater} from './eventTileStyles';

export interface EventTileProps {
  type?: EventTileType | undefined;
  /** What stands in the box before the texts: the channel's logo, or the start. */
  use: 'picture' | 'time';
  /**
   * Read only when `use` is 'time'; without a value the box shows the placeholder for an empty
   * time.
   */
  time?: Date | undefined;
  /**
   * Needed for the logo, and also asked for availability, which can dim the row in either use.
   */
  channelId?: string | undefined;
  title: string;
  /**
   * Undefined or an empty string leaves the second line out altogether, so the title stands alone.
   */
  subtitle?: string | undefined;
  mediaIcons?: MediaIcons | undefined;
  /**
   * Has an effect only together with `showProgress`; it counts as 0 when left out.
   */
  progress?: number | undefined;
  showProgress?: boolean | undefined;
  progressBarTextBasedDirectionEnabled?: boolean | undefined;
  isSelected?: boolean | undefined;
  /**
   * The slot for the mark is laid out in any case, so favourites and other rows start their boxes
   * at the same place.
   */
  isFavorite?: boolean | undefined;
  onActionsPress?: (() => void) | undefined;
  /**
   * Belongs to the button nested inside the pressable row, apart from `onActionsPress`, which
   * belongs to the row itself.
   */
  onMoreActionsPress?: (() => void) | undefined;
  onLayout?: ViewProps['onLayout'];
}

/** A row of the event lists of phones and tablets. */
export function EventTile({
  type = 'default',
  use,
  time,
  channelId,
  title,
  subtitle,
  mediaIcons,
  progress = 0,
  showProgress,
  progressBarTextBasedDirectionEnabled,
  isSelected,
  isFavorite,
  onActionsPress,
  onMoreActionsPress,
  onLayout,
}: EventTileProps) {
  const styles = useStyles(eventTileStylesUpdater);
  // `tileHeight` is the side of the square box and the height of the body; `totalHeight` is that
  // of the whole pressable row.
  const {tileHeight, totalHeight} = useEventTileSize(type);
  const timeFormat = useTimeFormat();
  // Used with the platform check below: the title handles its own ellipsis only for right-to-left
  // text on Android phones.
  const isRtl = useRtl();
  // Either a style or `false`, which React Native skips in a style array. It goes to the time and
  // to the content of the body, not to the logo or the progress bar.
  const dimming = !useChannelAvailability(channelId) && styles.unavailable;
  const isSmall = type === 'small';
  // When this is false for a 'picture' tile, as in the one-channel UI or without a channel id, the
  // box stays in place but empty, and the body does not shift.
  const showsLogo = use === 'picture' && Boolean(channelId) && !mw.configuration.oneChannelUIEnabled;
  const logoBackground = isSelected ? styles.activeChannel : styles.channel;
  // Takes effect only where no logo is shown. A selected 'picture' tile without a logo gets
  // `false` here, so its empty box has no highlight although its body has one.
  const timeBackground = use === 'time' && isSelected && styles.selected;
  return (
    <Interactive
      onPress={onActionsPress}
      onLayout={onLayout}
      style={[styles.tile, {height: totalHeight}]}
      testID="event_tile"
    >
      <View style={styles.row} testID={isSelected ? 'selected_tile' : undefined}>
        <View style={styles.favorite}>
          {isFavorite && (
            <Icon
              type={IconType.FavoriteChannelSolid}
              size={dimensions.margins.small}
              color={styles.favoriteColor}
            />
          )}
        </View>
        <View
          style={[
            styles.timeBox,
            {width: tileHeight, height: tileHeight},
            showsLogo ? logoBackground : timeBackground,
          ]}
        >
          {showsLogo && (
            <ChannelIcon
              channelId={channelId}
              type={ChannelIconType.Secondary}
              size={ChannelIconSizeType.M}
              isSelected={isSelected}
            />
          )}
          {use === 'time' && (
            <ZelvoText
              textType={isSelected ? TextType.SubheadBold : TextType.Body}
              style={[styles.time, dimming]}
            >
              {(time && getTime(time, timeFormat)) || DateTimeFormats.EmptyTime}
            </ZelvoText>
          )}
        </View>
        <View style={[styles.body, {height: tileHeight}, isSelected && styles.selected]}>
          <View style={[styles.content, dimming]}>
            <View style={styles.texts}>
              <ZelvoText
                textType={isSmall ? TextType.SubheadBold : TextType.Title1}
                numberOfLines={1}
                handleEllipsize={isRtl && isAndroidMobile}
                style={styles.title}
                testID="event_tile_title"
              >
                {title}
              </ZelvoText>
              {subtitle ? (
                <ZelvoText
                  textType={isSmall ? TextType.CalloutSmall : TextType.CalloutSmallRegular}
                  numberOfLines={1}
                  style={styles.subtitle}
                  testID="event_tile_subtitle"
                >
                  {subtitle}
                </ZelvoText>
              ) : null}
            </View>
            <TileIconsRow mediaIcons={mediaIcons} />
            <Interactive onPress={onMoreActionsPress} style={styles.moreActions} testID="button_more_actions">
              <Icon
                type={IconType.MoreActions}
                size={dimensions.icon.xxsmall}
                color={styles.moreActionsColor}
              />
            </Interactive>
          </View>
          {showProgress && (
            <MiniProgressBar
              progress={progress}
              textBasedDirectionEnabled={progressBarTextBasedDirectionEnabled}
              style={styles.progress}
            />
          )}
        </View>
      </View>
    </Interactive>
  );
}
