/*
 * Draws the strip below a tile's poster: a column with title, info line, tags and progress bar,
 * and beside it a row of icons. Everything shown comes in through props, and the component keeps
 * no state of its own. The info line, the tags and the bar each drop out when they have nothing to
 * show, while the title and the icon row are rendered in every case. Focus changes colours and
 * background, whereas focus and selection both add room at the sides.
 */
import {memo} from 'react';
import {View} from 'react-native';
import {MiniProgressBar} from '@/components/kit/media';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useRtl} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {InfoSection} from '../info/useMediaInfoSection';
import type {MediaIcons} from '../tags/mediaIcons';
import type {Tag} from '../tags/Tags';
import {TileIconsRow} from '../tags/TileIconsRow';
import {borderRadius, titleBottomMargin} from '../tileDimensions';

const {icon, margins, opacity, tile: tileSizes} = dimensions;

/**
 * `texts` takes the width that the icons leave. `oneOfTwoLines` belongs with a numberOfLines of 2:
 * the text is laid out as one of several lines, and the clamp then cuts it back to one. Used
 * without the other, neither gives the intended single line cut between words.
 */
const stylesUpdater = new StylesUpdater(({tile}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      paddingVertical: margins.xsmall,
      borderBottomStartRadius: borderRadius,
      borderBottomEndRadius: borderRadius,
    },
    focused: {backgroundColor: tile.background.selected},
    startRoom: {paddingStart: tileSizes.descriptionHorizontalPadding},
    endRoom: {paddingEnd: tileSizes.descriptionHorizontalPadding},
    texts: {flex: 1},
    titleAlone: {marginBottom: titleBottomMargin},
    // Clear of the tails of the letters above.
    info: {marginTop: 3, opacity: opacity.xxhigh},
    oneOfTwoLines: {overflow: 'hidden', ...(isWeb && {WebkitLineClamp: 1})},
    titleTags: {marginTop: margins.xsmall},
    progress: {marginTop: margins.xsmall, marginEnd: tileSizes.descriptionHorizontalPadding},
    icons: {
      minWidth: icon.small,
      marginStart: margins.medium,
      marginEnd: margins.small,
      alignSelf: 'flex-start',
    },
    focusedText: {color: tile.contentText.focused},
    text: {color: tile.contentText.unfocused},
  }),
);

interface Props {
  /**
   * Gets two lines on a vertical tile and one on a horizontal tile.
   */
  title: string;
  /** Whether the item itself has a line of metadata. */
  hasOwnInfo: boolean;
  /**
   * An empty section draws no line. It may be filled while hasOwnInfo is false, and the title then
   * keeps its bottom margin although a line follows.
   */
  infoSection: InfoSection;
  titleTags: readonly Tag[];
  mediaIcons: MediaIcons;
  /**
   * Adds padding at the end of a focused or selected strip; it does not decide whether the icons
   * are drawn.
   */
  hasIcons: boolean;
  /** 0 shows no bar. */
  progress: number;
  vertical: boolean;
  forceLTR: boolean;
  focused: boolean;
  /**
   * Affects the padding alone; background and text colours follow `focused`.
   */
  selected: boolean;
}

/** What stands under the poster of a touch tile. */
export const DescriptionPiccolo = memo(function DescriptionPiccolo(props: Props) {
  const {infoSection, titleTags, progress, focused, selected} = props;
  const styles = useStyles(stylesUpdater);
  // From right to left, browsers cut a single line in the beginning of a date or a Latin name, but two between words.
  const cutsByWords = useRtl() && isWeb;
  const color = focused ? styles.focusedText : styles.text;
  // Either state moves the text in from the edge, so that it does not touch the side of a
  // highlighted strip.
  const isMarked = focused || selected;
  return (
    <View
      style={[
        styles.row,
        focused && styles.focused,
        isMarked && styles.startRoom,
        isMarked && props.hasIcons && styles.endRoom,
      ]}
    >
      <View style={styles.texts}>
        <ZelvoText
          numberOfLines={props.vertical ? 2 : 1}
          ellipsizeMode="tail"
          textType={TextType.TileTitle}
          forceLTR={props.forceLTR}
          style={[color, !props.hasOwnInfo && styles.titleAlone]}
          testID="title"
        >
          {props.title}
        </ZelvoText>
        {infoSection.length > 0 && (
          <ZelvoText
            numberOfLines={cutsByWords ? 2 : 1}
            ellipsizeMode="tail"
            textType={TextType.CalloutSmallExtraCondensed}
            style={[color, styles.info, cutsByWords && styles.oneOfTwoLines]}
          >
            {infoSection}
          </ZelvoText>
        )}
        {titleTags.length > 0 && (
          <TileIconsRow mediaIcons={{tags: [...titleTags], icons: []}} style={styles.titleTags} />
        )}
        {progress > 0 && <MiniProgressBar progress={progress} style={styles.progress} />}
      </View>
      <TileIconsRow mediaIcons={props.mediaIcons} focused={focused} style={styles.icons} />
    </View>
  );
});
