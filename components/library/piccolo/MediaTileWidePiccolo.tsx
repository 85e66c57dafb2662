/*
 * Draws one list row from its props alone: an optional check box, the poster, a column of texts
 * and an optional button for more actions. Texts come ready-made in the config, and extra items
 * come as render functions that are called only where there is a place for them. The row keeps no
 * state and reports each press to its caller.
 */
import {memo, type ReactNode} from 'react';
import {Pressable, StyleSheet, View} from 'react-native';
import {Checkbox} from '@/components/kit/buttons';
import {Icon, IconType} from '@/components/kit/icons';
import {MiniProgressBar} from '@/components/kit/media/MiniProgressBar';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useEffectOnce} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {WidePoster, widePosterSize, type WidePosterProps} from './WidePoster';

const {margins, icon} = dimensions;

/**
 * The side boxes are as high as the poster, so that their icons are centred against it. The border
 * belongs to the body and so does not run under the check box. The last entry is a plain colour
 * for the icon, kept here because it comes from the theme too.
 */
const stylesUpdater = new StylesUpdater(({libraryScreen: {title, quota}}) =>
  createStyles({
    row: {flexDirection: 'row', alignItems: 'center', gap: margins.small, minHeight: widePosterSize.height},
    side: {width: icon.small, height: widePosterSize.height, alignItems: 'center', justifyContent: 'center'},
    body: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      gap: margins.medium,
      paddingVertical: margins.small,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: quota.bar.remaining,
    },
    texts: {flex: 1, gap: 2},
    title: {color: title},
    info: {color: quota.descriptionText},
    metadata: {flexDirection: 'row', alignItems: 'center', gap: margins.xsmall},
    iconColor: title,
  }),
);

/**
 * A function rather than an element, so the row can tell from its absence that a line is not
 * needed.
 */
type Renderer = (() => ReactNode) | undefined;

interface Props extends WidePosterProps {
  /** Also while selecting: only the check box selects. */
  onPress?: (() => void) | undefined;
  /**
   * Shows the check box in front of the poster; the rest of the row can still be pressed.
   */
  selectable?: boolean | undefined;
  selected?: boolean | undefined;
  onSelectionCheckboxPress?: ((checked: boolean) => void) | undefined;
  showMoreActionsButton?: boolean | undefined;
  onMoreActionsPress?: (() => void) | undefined;
  /**
   * Zero or a missing value hides the bar.
   */
  progress?: number | undefined;
  /**
   * Text that is already formatted. It stands at the head of the marks line.
   */
  startTime?: string | undefined;
  /**
   * Opens the marks line even without a start time, so leave it out when there is nothing to draw.
   */
  firstRowItemsRenderer?: Renderer;
  /**
   * Gets a line of its own below the first.
   */
  secondRowItemsRenderer?: Renderer;
  /**
   * Drawn at the end of the marks line, and so only if there is a start time or a first row
   * renderer.
   */
  additionalIconRenderer?: Renderer;
  onMount?: (() => void) | undefined;
}

/** A row of the lists of phones and tablets: a poster with texts beside it. */
export const MediaTileWidePiccolo = memo(function MediaTileWidePiccolo(props: Props) {
  const {config, progress = 0, startTime, firstRowItemsRenderer, secondRowItemsRenderer} = props;
  const styles = useStyles(stylesUpdater);
  // Tied to the mounting of the row, not to later changes of its props.
  useEffectOnce(() => props.onMount?.());
  // React Native cannot draw a bare string outside a text element, so the tests on text and length
  // end in null instead of passing their own value on. The check box stands outside the large
  // pressable, so ticking it does not open the item. The button for more actions lies inside it,
  // but the innermost pressable takes the touch, so the row's own press does not fire as well.
  return (
    <View style={styles.row} testID="wide_tile">
      {props.selectable && (
        <View style={styles.side}>
          <Checkbox testID="checkbox" selected={props.selected} onPress={props.onSelectionCheckboxPress} />
        </View>
      )}
      <Pressable style={styles.body} onPress={() => props.onPress?.()} testID="poster">
        <WidePoster {...props} />
        <View style={styles.texts}>
          <ZelvoText textType={TextType.TileTitle} numberOfLines={1} style={styles.title} testID="title">
            {config?.title}
          </ZelvoText>
          {config?.infoSection?.length ? (
            <ZelvoText textType={TextType.PinPadMessage} numberOfLines={2} style={styles.info}>
              {config.infoSection}
            </ZelvoText>
          ) : null}
          {startTime || firstRowItemsRenderer ? (
            <View style={styles.metadata}>
              {startTime ? (
                <ZelvoText textType={TextType.TileTitle} style={styles.title}>
                  {startTime}
                </ZelvoText>
              ) : null}
              {firstRowItemsRenderer?.()}
              {props.additionalIconRenderer?.()}
            </View>
          ) : null}
          {secondRowItemsRenderer && <View style={styles.metadata}>{secondRowItemsRenderer()}</View>}
          {progress > 0 && <MiniProgressBar progress={progress} />}
        </View>
        {props.showMoreActionsButton && (
          <Pressable
            style={styles.side}
            onPress={() => props.onMoreActionsPress?.()}
            testID="button_more_actions"
          >
            <Icon type={IconType.MoreActions} size={icon.xxsmall} color={styles.iconColor} />
          </Pressable>
        )}
      </Pressable>
    </View>
  );
});
