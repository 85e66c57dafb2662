import {Log} from '@/foundation/core/log';

export const navigationTag = 'NavigationUtils';

/** Of the screen that the caller stands on. */
export type Navigating = {navigate: (route: string, parameters: object) => void} | undefined;
export type Replacing = {setParams: (parameters: object) => void} | undefined;

/** Where no way leads there, the viewer stays where he is. */
export function attemptNavigation<Navigation>(
  navigation: Navigation | undefined,
  failure: string,
  step: (navigation: Navigation) => void,
): void {
  try {
    if (!navigation) throw new TypeError('The caller stands on no screen');
    step(navigation);
  } catch (error) {
    Log.error(navigationTag, failure, error);
  }
}
