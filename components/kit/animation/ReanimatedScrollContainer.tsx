import {useRef, type ReactNode} from 'react';
import {
  StyleSheet,
  View,
  type GestureResponderEvent,
  type PointerEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import {useAnimatedStyle, type SharedValue} from 'react-native-reanimated';
import {useFunction, useLazyValue, useRtl} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import type {Size} from '@/foundation/ui/screen';
import {ZelvoReanimated} from './ZelvoReanimated';

type Point = {x: number; y: number};

type Props = {
  /** Of the content. */
  size: Size;
  /** How far the content is moved along the line of text: 0 shows its start, less shows what follows. */
  positionX?: SharedValue<number> | undefined;
  positionY?: SharedValue<number> | undefined;
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  onHoverChange?: ((hovered: boolean) => void) | undefined;
  onWheel?: ((event: WheelEvent) => void) | undefined;
  /** Tells the tapped point of the content; a drag is no tap. */
  onTap?: ((tap: {offset: Point}) => void) | undefined;
  /** In browsers, the transition with which the content follows a position: "transform 200ms ease". */
  webTransition?: string | undefined;
  children?: ReactNode;
};

const styles = StyleSheet.create({
  frame: {overflow: 'hidden'},
  /** The host tells a touch by its place in the innermost view, which has to be the content. */
  onlyTarget: {pointerEvents: 'box-only'},
});

/** Fingers are never quite still. */
const tapTolerance = 10;

type TouchEvents = {
  onPointerDown?: (event: PointerEvent) => void;
  onTouchStart?: (event: GestureResponderEvent) => void;
  onTouchEnd?: (event: GestureResponderEvent) => void;
};

/** Moves its content by shared animated values, without drawing or laying anything out again. */
export const ReanimatedScrollContainer = ({
  size: {width, height},
  positionX,
  positionY,
  style,
  contentStyle,
  onHoverChange,
  onWheel,
  onTap,
  webTransition,
  children,
}: Props) => {
  const sign = useRtl() ? -1 : 1;
  const movement = useAnimatedStyle(
    () => ({
      transform: [{translateX: sign * (positionX?.value ?? 0)}, {translateY: positionY?.value ?? 0}],
    }),
    [positionX, positionY, sign],
  );

  const touchStart = useRef<Point>({x: 0, y: 0});
  const pointerDown = useRef<Point>(undefined);
  const reportTap = useFunction((event: {currentTarget: unknown; clientX: number; clientY: number}) => {
    if (!(event.currentTarget instanceof Element)) return;
    const {clientX, clientY} = event;
    const down = pointerDown.current;
    pointerDown.current = undefined;
    if (down && Math.hypot(clientX - down.x, clientY - down.y) > tapTolerance) return;
    const box = event.currentTarget.getBoundingClientRect();
    // The application may be scaled as a whole.
    const scale = box.width / width || 1;
    const along = sign < 0 ? box.right - clientX : clientX - box.left;
    onTap?.({offset: {x: along / scale, y: (clientY - box.top) / scale}});
  });
  const onPointerDown = useFunction(({nativeEvent}: PointerEvent) => {
    pointerDown.current = {x: nativeEvent.clientX, y: nativeEvent.clientY};
  });
  const onTouchStart = useFunction(({nativeEvent: {pageX: x, pageY: y}}: GestureResponderEvent) => {
    touchStart.current = {x, y};
  });
  const onTouchEnd = useFunction(({nativeEvent}: GestureResponderEvent) => {
    const {x, y} = touchStart.current;
    if (Math.hypot(nativeEvent.pageX - x, nativeEvent.pageY - y) > tapTolerance) return;
    const {locationX, locationY} = nativeEvent;
    onTap?.({offset: {x: sign < 0 ? width - locationX : locationX, y: locationY}});
  });
  const tapProps: TouchEvents & {onClick?: typeof reportTap} = !onTap
    ? {}
    : isWeb
      ? {onClick: reportTap, onPointerDown}
      : {onTouchStart, onTouchEnd};

  const onHover = useFunction((hovered: boolean) => onHoverChange?.(hovered));
  const hoverProps = useLazyValue(() => ({
    onMouseEnter: () => onHover(true),
    onMouseLeave: () => onHover(false),
  }));

  return (
    <View style={[styles.frame, style]} {...(onHoverChange && hoverProps)} {...(onWheel && {onWheel})}>
      <ZelvoReanimated.View
        style={[
          {width, height},
          contentStyle,
          onTap && !isWeb && styles.onlyTarget,
          webTransition ? {transition: webTransition} : undefined,
          movement,
        ]}
        {...tapProps}
      >
        {children}
      </ZelvoReanimated.View>
    </View>
  );
};
