/*
 * Calls one handler for the mouse presses, moves and releases that reach the document, while
 * enabled and in a desktop browser.
 */
import {useEffect} from 'react';
import {isDesktopBrowser} from '@/foundation/platform';
import {useFunction} from './useFunction';

const mouseEvents = ['mousedown', 'mousemove', 'mouseup'] as const;

/** Hears of every sign of life of the mouse, in desktop browsers. */
export const useAnyMouseEventListener = (handler: () => void, enabled = true): void => {
  // Stays the same function, so removal finds what was added and a new handler needs no new
  // subscription.
  const listener = useFunction(() => handler());
  useEffect(() => {
    if (!enabled || !isDesktopBrowser) return undefined;
    for (const event of mouseEvents) document.addEventListener(event, listener);
    return () => {
      for (const event of mouseEvents) document.removeEventListener(event, listener);
    };
  }, [enabled, listener]);
};
