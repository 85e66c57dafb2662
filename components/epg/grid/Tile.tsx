import {memo} from 'react';
import {View} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {useParentalControl} from '@/components/kit/parentalControl/useParentalControl';
import {useStyles} from '@/components/kit/styling';
import {getFontSize, TextType, ZelvoText} from '@/components/kit/text';
import {excludeTileIcons, prepareEventIcons} from '@/components/kit/tiles';
import type {EventObject} from '@/mw/model/media/EventObject';
import {guideTags} from '../shared/useEpgIcons';
import {pointerProps} from './pointerProps';
import {TileIcons} from './TileIcons';
import {tileStylesUpdater, titleInset} from './tileStyles';

const includeIcons = excludeTileIcons([IconType.Check]);

interface Props {
  /** None for a cell of a gap. */
  event?: EventObject | undefined;
  title: string | undefined;
  left: number;
  width: number;
  /** So much of its start is out of sight: title and icons stand behind that. */
  hiddenWidth?: number | undefined;
  /** The title is repeated once in so many points. */
  windowSizeWidth?: number | undefined;
  focused: boolean;
  selected: boolean;
  isAvailable: boolean;
  /** Events change in place: with another value the tile reads its event again. */
  revision: string;
  row: number;
  /** The first moment of the tile that is in sight. */
  time: number;
  onPoint?: ((row: number, time: number) => void) | undefined;
}

export const Tile = memo(function Tile({
  event,
  title,
  left,
  width,
  hiddenWidth = 0,
  windowSizeWidth,
  focused,
  selected,
  isAvailable,
  row,
  time,
  onPoint,
}: Props) {
  const styles = useStyles(tileStylesUpdater);
  const {isMediaBlocked} = useParentalControl();
  const fontSize = getFontSize({textType: TextType.EpgTile});
  const start = hiddenWidth + titleInset;
  const innerWidth = width - start - titleInset;
  const repeats = windowSizeWidth
    ? Math.floor(Math.max(0, width - hiddenWidth - 6 * fontSize) / windowSizeWidth)
    : 0;
  const copies = title && innerWidth >= 2 * titleInset + fontSize ? 1 + repeats : 0;
  const icons =
    event &&
    prepareEventIcons(event, {includeTags: guideTags, includeIcons, isBlocked: isMediaBlocked(event)});
  const background = focused ? styles.focused : selected ? styles.selected : styles.unfocused;
  return (
    <View
      {...pointerProps(onPoint && (() => onPoint(row, time)))}
      style={[styles.tile, background, {start: left, width}]}
      testID={focused ? 'epg_tile_focused' : undefined}
    >
      {Array.from({length: copies}, (_, index) => (
        <ZelvoText
          key={index}
          textType={TextType.EpgTile}
          numberOfLines={1}
          selectable={false}
          style={[
            focused || selected ? styles.brightText : styles.text,
            !isAvailable && styles.unavailable,
            {width: Math.floor(innerWidth / copies), marginStart: index ? 0 : start},
          ]}
        >
          {title}
        </ZelvoText>
      ))}
      {icons && <TileIcons {...{icons, focused}} left={start} width={innerWidth} />}
    </View>
  );
});
