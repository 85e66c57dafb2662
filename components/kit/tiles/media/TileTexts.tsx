/*
 * Sets the title, an info text and a progress bar in a column under the poster, with a row of
 * icons beside them. The whole area is one layer that widens and moves up onto the poster while
 * the tile grows. Info, bar and icons are each left out when their props hold nothing to show.
 */
import {memo} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import type {EnlargementValue} from '@/components/kit/focus';
import {MiniProgressBar} from '@/components/kit/media';
import {createStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import type {InfoSection} from '../info/useMediaInfoSection';
import type {MediaIcons} from '../tags/mediaIcons';
import {TagPosition} from '../tags/Tags';
import {TileIconsRow} from '../tags/TileIconsRow';
import {frameThickness, titleBottomMargin} from '../tileDimensions';
import {textAreaHeight} from './tileGrowth';
import {TileLayer} from './TileLayer';

const {margins, opacity, tile: tileSizes} = dimensions;

/**
 * The texts take the width that the icons leave. Title and info may not shrink, so they keep their
 * line height when the fixed height of the area gets tight.
 */
const stylesUpdater = new StylesUpdater(({progressBar, tile: {contentText}}) =>
  createStyles({
    area: {
      flexDirection: 'row',
      height: textAreaHeight,
      // Else labels would touch the frame.
      paddingTop: margins.xsmall,
      marginHorizontal: frameThickness,
    },
    texts: {flex: 1},
    title: {flexShrink: 0, color: contentText.unfocused},
    titleAlone: {marginBottom: titleBottomMargin},
    info: {flexShrink: 0, color: transparent(contentText.unfocused, opacity.xxhigh)},
    progress: {...tileSizes.progress, marginTop: margins.xsmall},
    icons: {alignSelf: 'flex-start', marginStart: margins.medium},
    future: progressBar.segment.seekableFuture,
  }),
);

interface Props {
  title: string;
  infoSection: InfoSection;
  /**
   * An upper limit: longer info is cut with an ellipsis at its end.
   */
  infoLines: number;
  /** 0 shows no bar. */
  progress: number;
  /**
   * Undefined drops the whole row, and the texts then use the full width.
   */
  mediaIcons: MediaIcons | undefined;
  /**
   * Applies to the title alone; the info keeps the direction of the interface.
   */
  forceLTR: boolean;
  vertical: boolean;
  enlargementValue: EnlargementValue | undefined;
  style?: StyleProp<ViewStyle>;
}

/** What stands under the poster. */
export const TileTexts = memo(function TileTexts(props: Props) {
  const {title, infoSection, infoLines, progress, mediaIcons, forceLTR, vertical, enlargementValue} = props;
  const styles = useStyles(stylesUpdater);
  // Without info the title gets a bottom margin of its own, and no empty text is mounted beneath
  // it.
  const hasInfo = infoSection.length > 0;
  // The layer needs vertical because the width it starts from differs between portrait and
  // landscape posters. The caller's style comes after the area's and can override it, but the
  // animated width and shifts still win on a tile that can grow.
  return (
    <TileLayer
      kind="texts"
      value={enlargementValue}
      vertical={vertical}
      pointerEvents="none"
      style={[styles.area, props.style]}
    >
      <View style={styles.texts}>
        <ZelvoText
          handleEllipsize
          numberOfLines={1}
          textType={TextType.TileTitle}
          forceLTR={forceLTR}
          style={[styles.title, !hasInfo && styles.titleAlone]}
          testID="title"
        >
          {title}
        </ZelvoText>
        {hasInfo && (
          <ZelvoText
            numberOfLines={infoLines}
            ellipsizeMode="tail"
            textType={TextType.TileInfo}
            style={styles.info}
          >
            {infoSection}
          </ZelvoText>
        )}
        {progress > 0 && (
          <MiniProgressBar progress={progress} backgroundColor={styles.future} style={styles.progress} />
        )}
      </View>
      {mediaIcons && (
        <TileIconsRow mediaIcons={mediaIcons} tagsPosition={TagPosition.Title} style={styles.icons} />
      )}
    </TileLayer>
  );
});
