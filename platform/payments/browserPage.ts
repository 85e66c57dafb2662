import {Platform} from 'react-native';

const isPage = () => Platform.OS === 'web' && typeof window !== 'undefined';

function listen<Name extends 'hashchange' | 'pageshow'>(
  name: Name,
  listener: (event: globalThis.WindowEventMap[Name]) => void,
) {
  if (!isPage()) return () => {};
  window.addEventListener(name, listener);
  return () => window.removeEventListener(name, listener);
}

/** What payments need of the page that they run in; outside of browsers there is none. */
export const browserPage = {
  getAddress: (): string => (isPage() ? window.location.href : ''),

  /** Only while a press is being handled: later the browser blocks it. */
  openWindow(address: string): void {
    if (isPage() && /^https?:\/\//i.test(address)) window.open(address, '_blank', 'noopener');
  },

  hasClipboard: (): boolean => isPage() && Boolean(navigator.clipboard),
  copy: (text: string): Promise<void> => navigator.clipboard.writeText(text),

  /** Scrolls to the focused element, if it lies within this one. */
  revealFocusWithin(container: unknown): void {
    if (isPage() && container instanceof HTMLElement && container.contains(document.activeElement)) {
      document.activeElement?.scrollIntoView({block: 'center'});
    }
  },

  onHashChange: (listener: () => void) => listen('hashchange', listener),

  /** The browser's Back has brought the page back as it was left. */
  onRestored: (listener: () => void) =>
    listen('pageshow', ({persisted}) => {
      if (persisted) listener();
    }),
};
