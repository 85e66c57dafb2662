/*
 * Connects scrolling to callbacks: one hook listens on the window for the wheel, the other feeds
 * scroll events to a pager held for the component.
 */
import {useEffect} from 'react';
import {
  createScrollViewPager,
  getScrollEvent,
  normalizeScrollEvent,
  type NormalizedScrollEvent,
  type ScrollEvent,
} from '@/foundation/core/functions';
import {isDesktopBrowser} from '@/foundation/platform';
import {useLazyValue} from './identity';

/** The mouse wheel of desktop browsers. */
export const useScrollHandler = (handler: (event: NormalizedScrollEvent) => void): void => {
  useEffect(() => {
    // Elsewhere than in a desktop browser no event name is looked up, and no listener is added.
    const scrollEvent = isDesktopBrowser ? getScrollEvent() : undefined;
    if (!scrollEvent) return undefined;
    const onWheel = (event: WheelEvent) => handler(normalizeScrollEvent(event));
    window.addEventListener(scrollEvent, onWheel);
    return () => window.removeEventListener(scrollEvent, onWheel);
  }, [handler]);
};

/** A scroll handler that tells when the end of the content is near. */
export const useScrollViewPaging = (
  onEndReached: () => void,
  threshold?: number,
): ((event: ScrollEvent) => void) => {
  const pager = useLazyValue(createScrollViewPager);
  // A new function each render, so the pager gets the current callback and threshold.
  return event => pager.onScroll(event, onEndReached, threshold);
};
