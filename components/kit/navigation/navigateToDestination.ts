import {Log} from '@/foundation/core/log';
import {attemptNavigation, navigationTag, type Navigating} from './attemptNavigation';

/** The destination is a route, "PreviousRoute" or "CurrentRoute". */
export function navigateToDestination(
  navigation: (Navigating & {goBack: () => void}) | undefined,
  destination: string,
): void {
  Log.debug(navigationTag, 'Navigating to destination', destination);
  if (destination === 'CurrentRoute') return;
  attemptNavigation(navigation, `Failed to navigate to destination ${destination} - got error`, screen =>
    destination === 'PreviousRoute' ? screen.goBack() : screen.navigate(destination, {}),
  );
}
