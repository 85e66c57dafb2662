export {
  getDistanceFromEdges,
  getGesturePosition,
  inInsets,
  isSwipe,
  swipeDistanceThreshold,
  swipeVelocityThreshold,
  type GestureState,
} from './gestures';
export {swipeAreaStyle} from './swipeAreaStyle';
export {SwipeTrack} from './SwipeTrack';
export type {SwipeTrackProps} from './SwipeTrackView';
