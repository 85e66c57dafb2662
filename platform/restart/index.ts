import {Reattempts} from '@/foundation/http/Reattempts';
import {isPageThere} from './isPageThere';

const reattempts = new Reattempts();

/** Loads the application's script again, as soon as there is one. */
export const restart = (): void => {
  const attempt = async (): Promise<void> => {
    if (await isPageThere()) globalThis.location.reload();
    else reattempts.schedule(() => void attempt());
  };
  void attempt();
};
