export type ScrollEvent = {
  nativeEvent: {
    contentOffset: {x: number; y: number};
    contentSize: {width: number; height: number};
    layoutMeasurement: {width: number; height: number};
  };
};

/** Tells once for each length of the content that its end is near. */
export const createScrollViewPager = () => {
  let reportedLength: number | undefined;
  return {
    /** `threshold`: the distance to the end, in visible lengths. */
    onScroll: ({nativeEvent}: ScrollEvent, onEndReached: () => void, threshold = 0.5): void => {
      const {contentOffset, contentSize, layoutMeasurement} = nativeEvent;
      const horizontal =
        contentSize.width > layoutMeasurement.width && contentSize.height <= layoutMeasurement.height;
      const [offset, length, visible] = horizontal
        ? [contentOffset.x, contentSize.width, layoutMeasurement.width]
        : [contentOffset.y, contentSize.height, layoutMeasurement.height];
      if (length === reportedLength || length - offset - visible > threshold * visible) return;
      reportedLength = length;
      onEndReached();
    },
  };
};

export type NormalizedScrollEvent = {event: WheelEvent; deltaX: number; deltaY: number};

/** The name of the browser's wheel event; nothing where there is no wheel. */
export const getScrollEvent = (): 'wheel' | undefined =>
  typeof window !== 'undefined' && 'onwheel' in window ? 'wheel' : undefined;

const lineHeight = 40;

/** The movement in pixels, whatever unit the browser counts in. */
export const normalizeScrollEvent = (event: WheelEvent): NormalizedScrollEvent => {
  const [width, height] =
    event.deltaMode === 2
      ? [window.innerWidth, window.innerHeight]
      : event.deltaMode === 1
        ? [lineHeight, lineHeight]
        : [1, 1];
  return {event, deltaX: event.deltaX * width, deltaY: event.deltaY * height};
};
