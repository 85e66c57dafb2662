/*
 * Wraps a control so that a bubble with its explanation appears while the control has the focus or
 * the pointer is over it. Focus entering and leaving the FocusParent sets the same hover state,
 * and onLayout supplies the width from which the bubble's centre is worked out. A child that
 * registers no focus node of its own is wrapped in an Interactive so that the focus can land on
 * it. Without children the bubble is returned alone and follows `visible` instead.
 */
import {useMemo, useState, type ReactNode} from 'react';
import {View, type LayoutChangeEvent, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';
import {FocusParent, Interactive, useHover} from '@/components/kit/focus';
import {
  FocusLayerContext,
  useFocusLayer,
  type FocusLayerInterface,
} from '@/components/kit/focus/layerContexts';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {insertHardSpaces} from '@/foundation/core/text';
import {useRtlSign} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {FloatingBubble} from './FloatingBubble';
import {
  FloatingBubblePlacement,
  FloatingBubbleType,
  FloatingBubbleTypes,
  getTipHeight,
} from './FloatingBubbleTypes';

const {medium, xsmall} = dimensions.margins;

const stylesUpdater = new StylesUpdater(({playerScreen: {playerButton}}) =>
  createStyles({
    // Over what stands next to the control.
    shown: {zIndex: 1},
    place: {position: 'absolute', start: 0, pointerEvents: 'none'},
    text: {color: playerButton.tooltip.textColor, marginHorizontal: medium},
    background: playerButton.tooltip.background,
  }),
);

/** Beside the control, with room for the tip. */
function getPlace(type: FloatingBubbleType, placement: FloatingBubblePlacement): ViewStyle {
  // The tip's overhang plus a small gap. A Secondary bubble has no pointer, so its tip height is 0
  // and the gap is just xsmall.
  const gap = getTipHeight(type, placement) + xsmall;
  // Above the control the gap is part of the height: a Secondary bubble gets 20 + xsmall, so the
  // box at the top leaves xsmall free beneath it. Below the control a margin does the same.
  return placement === FloatingBubblePlacement.Top
    ? {bottom: '100%', height: FloatingBubbleTypes[type].boxHeight + gap}
    : {top: '100%', marginTop: gap};
}

/** Takes the focus in place of a child that has nothing to take it. */
function Focusable({enabled, children}: {enabled: boolean; children: ReactNode}) {
  const layer = useFocusLayer();
  const [hasControl, setHasControl] = useState(false);
  // Memoised because a new context value would make every consumer below render again.
  const watchedLayer = useMemo<FocusLayerInterface>(
    () => ({
      ...layer,
      // A descendant that registers a node proves that the child can take the focus itself. The
      // call must still reach the real layer, or that node would be unknown to it.
      registerNode: node => {
        setHasControl(true);
        layer.registerNode(node);
      },
    }),
    [layer],
  );
  const content = <FocusLayerContext value={watchedLayer}>{children}</FocusLayerContext>;
  // The Interactive stands outside the provider, so its own registration is not taken for a
  // control. Dropping it changes the root element, which makes React mount the children anew; the
  // flag never goes back, so this happens at most once.
  return hasControl ? (
    content
  ) : (
    <Interactive disabled={!enabled} activeOpacity={1}>
      {content}
    </Interactive>
  );
}

interface Props {
  text: string;
  enabled?: boolean | undefined;
  /** Counts where there is no control. */
  visible?: boolean | undefined;
  placement?: FloatingBubblePlacement | undefined;
  type?: FloatingBubbleType | undefined;
  textStyle?: StyleProp<TextStyle>;
  backgroundColor?: string | undefined;
  containerStyle?: StyleProp<ViewStyle>;
  /** In place of the middle of the control. */
  initialPositionX?: number | undefined;
  /** Part of the control's width that does not count. */
  childrenOffset?: number | undefined;
  /** The control that is explained. */
  children?: ReactNode;
}

/** Explains a control while that has the focus or the pointer is over it. */
export function Tooltip({
  text,
  enabled = true,
  visible = false,
  placement = FloatingBubblePlacement.Top,
  type = FloatingBubbleType.Primary,
  textStyle,
  backgroundColor,
  containerStyle,
  initialPositionX = 0,
  childrenOffset = 0,
  children,
}: Props) {
  const styles = useStyles(stylesUpdater);
  const sign = useRtlSign();
  const {hovered, onHoverStateChanged} = useHover();
  const [width, setWidth] = useState(0);
  // Until onLayout has reported a width the middle would be 0, and the bubble would be created at
  // the control's edge.
  const isPlaced = !children || initialPositionX !== 0 || width > 0;
  const isShown = enabled && isPlaced && (children ? hovered : visible);
  // With a width of 200 and an offset of 40 the middle is 80; an offset beyond the width gives 0.
  const middle = children ? Math.max(0, width - childrenOffset) / 2 : 0;
  // An initialPositionX of 0 counts as not given and falls back to the middle.
  const x = sign * (initialPositionX || middle);

  const bubble = (
    <View style={[children ? [styles.place, getPlace(type, placement)] : undefined, containerStyle]}>
      {isShown && (
        <FloatingBubble
          // It takes its place when it is created.
          key={x}
          label={insertHardSpaces(text)}
          type={type}
          placement={placement}
          textStyle={textStyle ?? styles.text}
          backgroundColor={backgroundColor ?? styles.background}
          initialPositionX={x}
        />
      )}
    </View>
  );
  if (!children) return bubble;
  return (
    <FocusParent
      onFocusEnter={() => onHoverStateChanged(true)}
      onFocusEscape={() => onHoverStateChanged(false)}
      onLayout={({nativeEvent}: LayoutChangeEvent) => setWidth(nativeEvent.layout.width)}
      style={isShown && styles.shown}
    >
      <Focusable enabled={enabled}>{children}</Focusable>
      {bubble}
    </FocusParent>
  );
}
Tooltip.displayName = 'Tooltip';
