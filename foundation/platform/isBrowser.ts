import {detect} from 'detect-browser';

/** Whether the application runs in the browser of that name; the one of iPhones and iPads counts as Safari. */
export const makeIsBrowser =
  (isTizen: boolean, detectName: () => string | undefined = () => detect()?.name) =>
  (name: string): boolean => {
    if (isTizen) return false;
    const detected = detectName();
    return detected !== undefined && (detected === name || (name === 'safari' && detected === 'ios'));
  };
