import {memo, useImperativeHandle, useRef, type Ref} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {TileContainer, type ContainerProps, type InteractiveHandle} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import type {TileHandle} from '@/components/kit/swimlanes';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useFunction, useStaticallyFocused} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import {focusFrameHeight} from './focusFrame';
import MediaTileFocusFrame from './MediaTileFocusFrame';
import {
  borderRadius,
  frameThickness,
  height,
  posterSize,
  verticalHeight,
  verticalPosterSize,
  verticalWidth,
  width,
} from './tileDimensions';

const {margins, opacity, tile: tileSizes} = dimensions;

const stylesUpdater = new StylesUpdater(({tile}) =>
  createStyles({
    tile: {
      ...defaultStyles.noOutline,
      width,
      height,
      marginTop: isMobile ? margins.small : 0,
      marginHorizontal: isMobile ? margins.small : 0,
    },
    vertical: {width: verticalWidth, height: verticalHeight},
    panel: {
      width: '100%',
      height: '100%',
      borderRadius,
      opacity: opacity.xxlow,
      backgroundColor: tile.poster.placeholder.background,
    },
    icon: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
    label: {marginTop: margins.xsmall, paddingStart: frameThickness, color: tile.contentText.unfocused},
    bar: {
      width: '60%',
      height: 0.3 * (height - focusFrameHeight),
      marginTop: margins.xsmall,
      marginStart: frameThickness,
      borderRadius,
      opacity: opacity.xxlow,
      backgroundColor: tile.poster.placeholder.background,
    },
  }),
);

type Props = Pick<ContainerProps, 'focusable' | 'scrollOnFocus' | 'focusPriority' | 'onFocus' | 'onPress'> & {
  ref?: Ref<(InteractiveHandle & TileHandle) | null> | undefined;
  label?: string | undefined;
  /** Holds the place of a tile. */
  empty?: boolean | undefined;
  vertical?: boolean | undefined;
  staticallyFocused?: boolean | undefined;
  onMount?: (() => void) | undefined;
  style?: StyleProp<ViewStyle>;
};

/** Among the tiles of a row, one that stands for no item: the way to all of them, or a placeholder. */
export const StaticTile = memo(function StaticTile({
  ref,
  label,
  empty = false,
  vertical = false,
  focusable: mayTakeFocus = true,
  staticallyFocused,
  onPress,
  style,
  ...containerProps
}: Props) {
  const styles = useStyles(stylesUpdater);
  const container = useRef<InteractiveHandle>(null);
  const {focusable, focused, onFocusStateChanged} = useStaticallyFocused(mayTakeFocus, staticallyFocused);
  const pressFromParent = useFunction(() => {
    if (!focusable && focused) onPress?.();
  });
  useImperativeHandle(
    ref,
    () => container.current && Object.assign(Object.create(container.current), {onPress: pressFromParent}),
    [pressFromParent],
  );
  return (
    <TileContainer
      {...containerProps}
      {...{ref: container, focusable, onFocusStateChanged, onPress}}
      style={[styles.tile, style, vertical && styles.vertical]}
      testID={`tile_${label ? StringUtils.humanCaseToSnakeCase(label) : 'empty'}`}
    >
      <MediaTileFocusFrame {...{focused, staticallyFocused, vertical}}>
        <View style={vertical ? verticalPosterSize : posterSize}>
          <View style={styles.panel} />
          {!empty && (
            <View style={styles.icon}>
              <Icon type={IconType.ShowAll} size={tileSizes.iconHeight} />
            </View>
          )}
        </View>
      </MediaTileFocusFrame>
      {empty ? (
        <View style={styles.bar} />
      ) : (
        <ZelvoText numberOfLines={1} ellipsizeMode="tail" textType={TextType.TileTitle} style={styles.label}>
          {label}
        </ZelvoText>
      )}
    </TileContainer>
  );
});
StaticTile.displayName = 'StaticTile';
