/*
 * Draws one row of the channel column: a box with the number and, for a favourite, its mark, then
 * a box with the logo. The row is positioned absolutely, so its place depends on its index and not
 * on its siblings, and its parent has to be as high as the whole list.
 */
import {memo} from 'react';
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ChannelIcon, ChannelIconSizeType, ChannelIconType} from '@/components/kit/tiles';
import {isBigScreen, isTablet, isWeb} from '@/foundation/platform';
import {epgItemHeight, RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {channelNameMarginLeft} from './channelColumnSizes';

const {margins, opacity} = dimensions;
/**
 * Shared by the number and logo boxes, so their gaps stay equal. "as const" keeps the values as
 * literals, which the style types ask for.
 */
const box = {
  alignItems: 'center',
  justifyContent: 'center',
  marginVertical: margins.xsmall,
  marginEnd: margins.xsmall,
} as const;
/**
 * On a big screen the box and the margin after it add up to channelNameMarginLeft, so the logo box
 * starts exactly there.
 */
const numberWidth = isBigScreen ? channelNameMarginLeft - margins.xsmall : 40;

/**
 * The styles for the current channel hold just a background and come later in the style arrays,
 * where they override the normal one.
 */
const stylesUpdater = new StylesUpdater(({columnTile, epgScreen: {grid, favoriteIcon}}) =>
  createStyles({
    row: {position: 'absolute', start: 0, end: 0, height: epgItemHeight, flexDirection: 'row'},
    numberBox: {
      ...box,
      width: numberWidth,
      borderTopEndRadius: RADIUS,
      borderBottomEndRadius: RADIUS,
      backgroundColor: grid.tile.unfocused,
    },
    currentNumberBox: {backgroundColor: grid.tile.active},
    logoBox: {...box, flex: 1, borderRadius: RADIUS, backgroundColor: grid.channelTile.unfocused},
    currentLogoBox: {backgroundColor: grid.channelTile.active},
    number: {color: columnTile.title},
    unavailable: {opacity: opacity.xxlow},
    favorite: {position: 'absolute', bottom: isBigScreen ? margins.small : margins.medium},
    favoriteColor: favoriteIcon,
  }),
);

interface Props {
  channel: ChannelObject;
  /**
   * Counted in the whole list, not among the drawn rows: index 3 puts the row three row heights
   * from the top.
   */
  index: number;
  isCurrent: boolean;
  /**
   * Passed apart from the channel because memo compares by identity: a flag changed on the same
   * channel object would go unnoticed.
   */
  isFavorite: boolean;
  onClick?: ((channel: ChannelObject) => void) | undefined;
}

/** The head of a row: the channel's number and logo. */
export const ChannelView = memo(function ChannelView({
  channel,
  index,
  isCurrent,
  isFavorite,
  onClick,
}: Props) {
  const styles = useStyles(stylesUpdater);
  // The click handler is attached on the web only, and only when there is one; elsewhere this view
  // handles no press. A channel number that is missing or 0 leaves the box blank, and a channel
  // not available by policy has its number dimmed but not its logo box.
  return (
    <View
      style={[styles.row, {top: index * epgItemHeight}]}
      {...(isWeb && onClick && {onClick: () => onClick(channel)})}
    >
      <View style={[styles.numberBox, isCurrent && styles.currentNumberBox]}>
        <ZelvoText
          textType={TextType.EpgChannelNumber}
          selectable={false}
          style={[styles.number, !channel.isAvailableByPolicy && styles.unavailable]}
        >
          {channel.lcn || ''}
        </ZelvoText>
        {isFavorite && (
          <View style={styles.favorite}>
            <Icon
              type={IconType.FavoriteChannelSolid}
              size={isTablet ? margins.medium : margins.large}
              color={styles.favoriteColor}
            />
          </View>
        )}
      </View>
      <View style={[styles.logoBox, isCurrent && styles.currentLogoBox]}>
        <ChannelIcon
          channelId={channel.id}
          type={ChannelIconType.Secondary}
          size={ChannelIconSizeType.XL}
          isSelected={isCurrent}
          withInteractionSuspense={isBigScreen && !isWeb}
        />
      </View>
    </View>
  );
});
