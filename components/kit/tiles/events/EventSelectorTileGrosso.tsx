/*
 * Draws one showing of the row as a column: channel logo, hours, date and icons. The logo is the
 * only part that reacts to a press, and the ref goes straight to it, so a row that holds the focus
 * can trigger the same press. Its heights come from the shared sizes, from which the height of the
 * row is also added up.
 */
import type {Ref} from 'react';
import {View} from 'react-native';
import {withOnMountCallback} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import type {TileHandle} from '@/components/kit/swimlanes';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import type {EventObject} from '@/mw/model/media/EventObject';
import {ChannelIconSizeType, ChannelIconType} from '../channels/channelIconSizes';
import {TileIconsRow} from '../tags/TileIconsRow';
import type {EventItem} from './EventItem';
import {dateHeight, itemMargin, timeHeight} from './eventItemSize';
import {EventSelectorChannelButton} from './EventSelectorChannelButton';

const {large} = dimensions.margins;

/**
 * The line height is half the block's height, 52 / 2 = 26, so the hours may wrap onto a second
 * line without pushing the date down. The padding at the end is the gap to the next tile and is
 * already counted in the slot's width.
 */
const stylesUpdater = new StylesUpdater(({popup, tile}) =>
  createStyles({
    item: {alignItems: 'center', paddingEnd: itemMargin},
    time: {
      marginTop: large,
      height: timeHeight,
      lineHeight: timeHeight / 2,
      textAlign: 'center',
      color: popup.text,
    },
    date: {height: dateHeight},
    dateText: {textAlign: 'center', color: tile.description.color},
    icons: {marginTop: large, marginStart: 0},
  }),
);

interface Props {
  ref?: Ref<TileHandle> | undefined;
  item: EventItem;
  focused: boolean;
  onChoose: (event: EventObject) => void;
}

/**
 * The box around the date stays even when the date is empty, as it is for today, so the icons keep
 * the same height as in neighbouring tiles. Empty hours, by contrast, drop their block together
 * with its margin.
 */
const Tile = ({ref, item: {event, date, hours, mediaIcons}, focused, onChoose}: Props) => {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.item}>
      <EventSelectorChannelButton
        ref={ref}
        event={event}
        channelId={event.channelId}
        type={ChannelIconType.Primary}
        size={ChannelIconSizeType.XL}
        focused={focused}
        onPress={onChoose}
      />
      {hours ? (
        <ZelvoText textType={TextType.EventSelectorTitle} style={styles.time}>
          {hours}
        </ZelvoText>
      ) : null}
      <View style={styles.date}>
        {date ? (
          <ZelvoText numberOfLines={1} textType={TextType.EventSelectorSubtitle} style={styles.dateText}>
            {date}
          </ZelvoText>
        ) : null}
      </View>
      <TileIconsRow mediaIcons={mediaIcons} style={styles.icons} />
    </View>
  );
};
Tile.displayName = 'EventSelectorTileGrosso';

/**
 * The wrapper takes the onMount that the row's content passes, which is why Props doesn't list it.
 */
export const EventSelectorTileGrosso = withOnMountCallback(Tile);
