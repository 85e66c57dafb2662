import {usePanGesture, type PanGesture} from 'react-native-gesture-handler';
import {withDecay, withTiming, type SharedValue} from 'react-native-reanimated';
import {useRtl} from '@/foundation/hooks';
import {Axis} from '@/foundation/ui/constants';

/** A shared value may change while a finger moves. */
type Bound = number | SharedValue<number>;

interface Options {
  /** How far the content is moved along the line of text, as `ReanimatedScrollContainer` takes it. */
  positionX?: SharedValue<number> | undefined;
  positionY?: SharedValue<number> | undefined;
  minX?: Bound;
  maxX?: Bound;
  minY?: Bound;
  maxY?: Bound;
  /** The only one to move along; both when absent. */
  axis?: Axis;
  /** What is let go comes to rest on a multiple of this, on either axis. */
  snapToIntervalX?: number | undefined;
  /** True while a finger drags. */
  isGestureActive?: SharedValue<boolean> | undefined;
}

/** Fingers are never quite still. */
const activeOffset: [number, number] = [-10, 10];
const outOfReach: [number, number] = [-1e6, 1e6];
/** How far ahead, in seconds, the speed of the finger carries the content to the place where it snaps. */
const throwTime = 0.15;
const snapDuration = 250;

const read = (bound: Bound): number => {
  'worklet';
  return typeof bound === 'number' ? bound : bound.get();
};

const clamp = (value: number, min: Bound, max: Bound): number => {
  'worklet';
  return Math.min(Math.max(value, read(min)), Math.max(read(min), read(max)));
};

const letGo = (position: SharedValue<number>, velocity: number, min: Bound, max: Bound, interval = 0) => {
  'worklet';
  if (interval > 0) {
    const target = Math.round((position.get() + velocity * throwTime) / interval) * interval;
    position.set(withTiming(clamp(target, min, max), {duration: snapDuration}));
  } else {
    position.set(withDecay({velocity, clamp: [read(min), Math.max(read(min), read(max))]}));
  }
};

/** A finger moves the positions within their bounds; a position that its owner sets stays as it was set. */
export const useOmniScroll = ({
  positionX,
  positionY,
  minX = -Infinity,
  maxX = 0,
  minY = -Infinity,
  maxY = 0,
  axis,
  snapToIntervalX,
  isGestureActive,
}: Options): PanGesture => {
  const sign = useRtl() ? -1 : 1;
  const x = axis === Axis.Y ? undefined : positionX;
  const y = axis === Axis.X ? undefined : positionY;
  return usePanGesture({
    activeOffsetX: x ? activeOffset : outOfReach,
    activeOffsetY: y ? activeOffset : outOfReach,
    shouldCancelWhenOutside: false,
    onActivate: () => {
      'worklet';
      isGestureActive?.set(true);
    },
    onUpdate: ({changeX, changeY}) => {
      'worklet';
      x?.set(clamp(x.get() + sign * changeX, minX, maxX));
      y?.set(clamp(y.get() + changeY, minY, maxY));
    },
    onDeactivate: ({velocityX, velocityY}) => {
      'worklet';
      isGestureActive?.set(false);
      if (x) letGo(x, sign * velocityX, minX, maxX, snapToIntervalX);
      if (y) letGo(y, velocityY, minY, maxY, snapToIntervalX);
    },
  });
};
