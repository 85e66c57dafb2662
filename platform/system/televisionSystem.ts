import {isTizen, isWebTV} from '@/foundation/platform';
import type {SystemHost} from '.';

interface Tizen {
  application: {getCurrentApplication(): {exit(): void}};
}

declare const tizen: Tizen;

/** What smart televisions offer in their browser: an application closes itself. */
export const televisionSystem: Pick<SystemHost, 'closeApp'> | undefined = isWebTV
  ? {
      closeApp: async () => (isTizen ? tizen.application.getCurrentApplication().exit() : window.close()),
    }
  : undefined;
