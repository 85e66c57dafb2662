/*
 * Moves a panel between an open and a closed place, driven by its owner's props or by a finger.
 * One animated value holds the position and one synchronized state says where the panel belongs.
 * moveTo sets that state and starts a spring. A touch goes through grant, drag and then release or
 * giveUp: grant freezes the panel and turns its place into an offset, drag sets the distance from
 * there, and the last step merges the two before any new spring.
 */
import {useRef, type ReactNode} from 'react';
import {Animated, PanResponder, type GestureResponderHandlers, type Insets} from 'react-native';
import {useAnimatedValue} from '@/components/kit/animation';
import {reverseInsetsDirection} from '@/components/kit/fonts';
import {
  useChangeEffect,
  useFunction,
  useLazyEffect,
  useLazyValue,
  useScreenInfo,
  useSynchronizedState,
} from '@/foundation/hooks';
import {directionToAxis, isHorizontal, type Direction} from '@/foundation/ui/constants';
import type {Size} from '@/foundation/ui/screen';
import {directionManager} from '@/i18n/direction';
import {getDistanceFromEdges, inInsets, isSwipe, swipeDistanceThreshold, type GestureState} from './gestures';
import {getClosingSign, getDrag, getRelease} from './swipeMotion';

// The callers derive colours and heights from the offset.
const spring = {overshootClamping: true, useNativeDriver: false};
/**
 * Clamping ends the spring at its target, so even with this bounciness the panel doesn't shoot
 * past its place.
 */
const openingSpring = {...spring, speed: 6, bounciness: 12};
const closingSpring = {...spring, speed: 18, bounciness: 0};

export interface SwipeTrackProps {
  /** `positionDelta` moves the panel; the handlers go to the view that the finger takes hold of. */
  children: (track: {positionDelta: Animated.Value; panResponder: GestureResponderHandlers}) => ReactNode;
  /** The side from which the closing swipe comes. */
  swipeOrigin: Direction;
  closed?: boolean | undefined;
  /** Where the open panel stands. */
  initialOriginDisplacement?: number | undefined;
  /** From there to where the closed panel stands; by default the screen's own length. */
  flyAwayDistance?: number | undefined;
  closeGestureThreshold?: number | undefined;
  /** How far and how fast a finger must move to be taken from what it has touched. */
  gestureDistanceThreshold?: number | undefined;
  gestureVelocityThreshold?: number | undefined;
  /** How far from the edges it must have started. */
  gestureRecognitionInsets?: Insets | undefined;
  /**
   * The right and bottom distances are measured against this size; a dimension left out is taken
   * from the screen.
   */
  recognitionAreaSize?: Partial<Size> | undefined;
  disabled?: boolean | undefined;
  closeOnAnchorTap?: boolean | undefined;
  onSwipeAnchorTap?: (() => void) | undefined;
  onGestureStart?: (() => void) | undefined;
  /**
   * Also called with false after a tap, but not when another responder takes the touch away.
   */
  onGestureEnd?: ((willClose: boolean) => void) | undefined;
  onCloseChange?: ((closed: boolean) => void) | undefined;
  onCloseAnimationEnd?: (() => void) | undefined;
}

export default function SwipeTrackView({
  children,
  swipeOrigin,
  closed = false,
  initialOriginDisplacement = 0,
  flyAwayDistance,
  closeGestureThreshold = swipeDistanceThreshold,
  gestureDistanceThreshold = 50,
  gestureVelocityThreshold = 0.2,
  gestureRecognitionInsets = {},
  recognitionAreaSize,
  disabled = false,
  closeOnAnchorTap = true,
  onSwipeAnchorTap,
  onGestureStart,
  onGestureEnd,
  onCloseChange,
  onCloseAnimationEnd,
}: SwipeTrackProps) {
  const {size} = useScreenInfo();
  const position = useAnimatedValue(initialOriginDisplacement);
  const [{state: isClosed, getStateSync}, setClosed] = useSynchronizedState(closed);
  useLazyEffect(() => onCloseChange?.(isClosed), [isClosed]);

  // Stays true when a spring is interrupted; release relies on this to tell a panel caught on its
  // way from one at rest.
  const isOnItsWay = useRef(false);
  // With a displacement of 20, a distance of 300 and origin Right, the open place is 20 and the
  // closed one -280.
  const getPlace = (ofClosed: boolean): number => {
    const distance = flyAwayDistance ?? (isHorizontal(swipeOrigin) ? size.width : size.height);
    return initialOriginDisplacement + (ofClosed ? getClosingSign(swipeOrigin) * distance : 0);
  };
  const moveTo = useFunction((toClosed: boolean): void => {
    // The state changes before the spring starts, so during the movement getStateSync already
    // gives the place the panel is heading for.
    setClosed(toClosed);
    isOnItsWay.current = true;
    const toValue = getPlace(toClosed);
    Animated.spring(position, {...(toClosed ? closingSpring : openingSpring), toValue}).start(
      ({finished}) => {
        // A finger may have caught the panel on its way.
        if (!finished) return;
        isOnItsWay.current = false;
        if (toClosed) onCloseAnimationEnd?.();
      },
    );
  });
  // A swipe changes the state without the prop, so the two can differ; only a change of the prop
  // moves the panel from here.
  useChangeEffect(() => moveTo(closed), [closed]);
  // The place is chosen by the state and not by the prop, so a panel that was swiped away stays
  // away when its displacement changes.
  useChangeEffect(() => position.setValue(getPlace(getStateSync())), [initialOriginDisplacement]);

  const canTakeOver = useFunction((gesture: GestureState): boolean => {
    const thresholds = {
      distanceThreshold: gestureDistanceThreshold,
      velocityThreshold: gestureVelocityThreshold,
    };
    if (disabled || !isSwipe(gesture, directionToAxis(swipeOrigin), thresholds)) return false;
    // Insets may lack left or right, but reverseInsetsDirection requires both keys; the rebuilt
    // object has them, undefined where not given.
    const {left, right, ...others} = gestureRecognitionInsets;
    const insets = {left, right, ...others};
    // Insets are written for a left-to-right layout, so in a right-to-left one the left inset
    // guards the right edge.
    return inInsets(
      getDistanceFromEdges(gesture, recognitionAreaSize),
      directionManager.isRtl ? reverseInsetsDirection(insets) : insets,
    );
  });
  // Takes a touch from its start. If a control inside has claimed it first, canTakeOver has to win
  // it during a move.
  const canStart = useFunction(() => !disabled);
  const grant = useFunction((): void => {
    // The spring must stop before its value is made the offset. A panel caught at 100 then has
    // offset 100 and value 0, so a drag of 30 shows it at 130.
    position.stopAnimation();
    position.extractOffset();
    onGestureStart?.();
  });
  const drag = useFunction((gesture: GestureState): void =>
    position.setValue(getDrag(swipeOrigin, getStateSync(), gesture)),
  );
  const release = useFunction((gesture: GestureState): void => {
    // Spring targets are absolute. With an offset of 100 left in place, a spring to 0 would come
    // to rest at 100.
    position.flattenOffset();
    const outcome = getRelease(swipeOrigin, closeGestureThreshold, gesture);
    onGestureEnd?.(outcome === 'close');
    if (outcome !== 'tap') {
      moveTo(outcome === 'close');
      return;
    }
    // Touching the panel stopped its spring, so after a tap the movement is started again towards
    // the same place.
    if (isOnItsWay.current) moveTo(getStateSync());
    if (closeOnAnchorTap) setClosed(true);
    onSwipeAnchorTap?.();
  });
  // Someone else has taken the touch: the panel must not stay half way.
  const giveUp = useFunction((): void => {
    position.flattenOffset();
    // Dragging doesn't alter the state, so the panel goes back to where it belonged before the
    // touch.
    moveTo(getStateSync());
  });

  const {panHandlers} = useLazyValue(() =>
    PanResponder.create({
      onStartShouldSetPanResponder: canStart,
      onMoveShouldSetPanResponder: (_event, gesture) => canTakeOver(gesture),
      // Other responders may take the touch at any time; giveUp then brings the panel to a proper
      // place.
      onPanResponderTerminationRequest: () => true,
      onPanResponderGrant: grant,
      onPanResponderMove: (_event, gesture) => drag(gesture),
      onPanResponderRelease: (_event, gesture) => release(gesture),
      onPanResponderTerminate: giveUp,
    }),
  );
  return children({positionDelta: position, panResponder: panHandlers});
}
