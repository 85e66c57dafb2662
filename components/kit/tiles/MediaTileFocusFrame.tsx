import {memo, type ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {ZelvoAnimated} from '@/components/kit/animation';
import {
  useEnlargementInterpolation,
  useEnlargementStyle,
  type EnlargementValue,
} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useRtlSign} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {
  enlargedFrame,
  focusFrameHeight,
  focusFrameThickness,
  focusFrameWidth,
  verticalFocusFrameHeight,
  verticalFocusFrameWidth,
} from './focusFrame';
import {borderPadding, borderRadius, borderWidth} from './tileDimensions';

const stylesUpdater = new StylesUpdater(({tile}) =>
  createStyles({
    container: {
      width: focusFrameWidth,
      height: focusFrameHeight,
      ...(isBigScreen && {
        borderWidth,
        borderColor: 'transparent',
        borderRadius: borderRadius + focusFrameThickness,
        padding: borderPadding,
      }),
    },
    vertical: {width: verticalFocusFrameWidth, height: verticalFocusFrameHeight},
    frame: {
      position: 'absolute',
      top: 0,
      start: 0,
      pointerEvents: 'none',
    },
    // An opacity would make each of a page's frames a group that the browser keeps apart.
    shown: {borderColor: tile.background.selected},
  }),
);

interface Props {
  /** The poster and what the tile draws on it. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  focused?: boolean | undefined;
  /** Another frame, drawn elsewhere, shows the focus of this tile. */
  staticallyFocused?: boolean | undefined;
  hovered?: boolean | undefined;
  visible?: boolean | undefined;
  /** Both layers grow with it. */
  enlargementValue?: EnlargementValue | undefined;
  enlargement?: boolean | undefined;
  vertical?: boolean | undefined;
}

type FrameStyles = {contentStyle: StyleProp<ViewStyle>[]; frameStyle: StyleProp<ViewStyle>[] | undefined};

const getStyles = (
  styles: ReturnType<typeof stylesUpdater.getStyles>,
  {style, focused, staticallyFocused, hovered, visible = true, vertical = false}: Props,
): FrameStyles => {
  const isShown = (focused && !staticallyFocused) || hovered;
  const size = vertical && styles.vertical;
  return {
    contentStyle: [style, size],
    frameStyle: visible ? [style, size, styles.frame, isShown && styles.shown] : undefined,
  };
};

const GrowingFrame = ({value, ...props}: Props & {value: EnlargementValue}) => {
  const styles = useStyles(stylesUpdater);
  const {horizontally, vertically} = enlargedFrame;
  const growth = useEnlargementStyle(
    {
      width: useEnlargementInterpolation(value, [focusFrameWidth, horizontally.length]),
      height: useEnlargementInterpolation(value, [focusFrameHeight, vertically.length]),
      transform: [
        {translateX: useEnlargementInterpolation(value, [0, useRtlSign() * horizontally.shift])},
        {translateY: useEnlargementInterpolation(value, [0, vertically.shift])},
      ],
    },
    styles.container,
  );
  const {contentStyle, frameStyle} = getStyles(styles, props);
  return (
    <>
      <ZelvoAnimated.View style={[growth, contentStyle]}>{props.children}</ZelvoAnimated.View>
      {frameStyle && <ZelvoAnimated.View style={[growth, frameStyle]} />}
    </>
  );
};

/** The border around the poster of the focused tile. It stays in place: the focus changes only its colour. */
const MediaTileFocusFrame = memo(function MediaTileFocusFrame(props: Props) {
  const styles = useStyles(stylesUpdater);
  const {children, enlargement = true, enlargementValue} = props;
  if (enlargement && enlargementValue) return <GrowingFrame {...props} value={enlargementValue} />;
  const {contentStyle, frameStyle} = getStyles(styles, props);
  return (
    <>
      <View style={[styles.container, contentStyle]}>{children}</View>
      {frameStyle && <View style={[styles.container, frameStyle]} />}
    </>
  );
});
MediaTileFocusFrame.displayName = 'MediaTileFocusFrame';

export default MediaTileFocusFrame;

/** For grids and rows that draw one frame over whichever tile is focused. */
export const StaticFocusFrame = (props: Props) => <MediaTileFocusFrame focused {...props} />;
StaticFocusFrame.displayName = 'StaticFocusFrame';
