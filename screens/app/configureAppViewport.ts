import {Log} from '@/foundation/core/log';
import {isTizen} from '@/foundation/platform';
import {getScreenInfo} from '@/foundation/ui/screen';
import {setViewport} from '@/platform/viewport';

/** Tizen lays the page out at the size that it is told. */
export function configureAppViewport(): void {
  if (!isTizen) return;
  const {width, height} = getScreenInfo().size;
  if (!setViewport(`width=${width}, height=${height}, initial-scale=1, shrink-to-fit=no, maximum-scale=1`)) {
    Log.error('AppViewport', 'configureAppViewport: appViewport not found');
  }
}
