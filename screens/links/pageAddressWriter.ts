import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import {getHashPath} from '@/foundation/core/urls';
import {AppRoutes} from '@/foundation/ui/routes';
import {pageAddress} from '@/platform/pageAddress';
import {getAddressOf} from './getAddressOf';
import {getActiveRoute, toStack, withActiveTab, type LinkState} from './LinkState';
import {appendKnownVarsValues} from './pathRules';

/** Their screens read the address that the letter gave. */
const letterRoutes: string[] = [AppRoutes.ActivateNewEmail, AppRoutes.PasswordReset];

function write(how: 'push' | 'replace', hash: string): void {
  const shown = pageAddress?.read() ?? '';
  const address = appendKnownVarsValues(shown.replace(/#.*/s, '') + hash, shown);
  if (address !== shown) pageAddress?.[how](address);
}

/** Takes the route out of the address; its switches stay. */
export const clearPageAddress = (): void => write('replace', '');

/**
 * Another screen makes a new entry in the history; other parameters replace the one that is there. So does the
 * screen that a link or a new navigator begins with.
 */
export function writePageAddress(
  state: LinkState,
  screens: readonly NavigationScreen[],
  isArrival: boolean,
): void {
  const tab = getActiveRoute(state);
  if (!pageAddress || !tab || letterRoutes.includes(tab.name)) return;
  const hash = getAddressOf(state, screens);
  const [root, ...above] = tab.state?.routes ?? [];
  if (getHashPath(hash) === getHashPath(pageAddress.read())) write('replace', hash);
  else if (!isArrival) write('push', hash);
  else if (root && above.length > 0) {
    // The browser's Back then leads to the screen below, not out of the application.
    write('replace', getAddressOf(withActiveTab({...tab, state: toStack([root])}), screens));
    write('push', hash);
  } else write('replace', hash);
}
