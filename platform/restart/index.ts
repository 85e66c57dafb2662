import {Reattempts} from '@/foundation/http/Reattempts';

/** Without it the browser would put an error page of its own in the application's place, for good. */
const isPageThere = async (): Promise<boolean> => {
  const {protocol, href} = globalThis.location;
  // What a device keeps in its own memory cannot be asked for.
  if (!protocol.startsWith('http')) return true;
  try {
    return (await fetch(href, {cache: 'no-store'})).ok;
  } catch {
    return false;
  }
};

/** Loads the application's script again, as soon as there is one. */
export const restart = (): void => {
  const reattempts = new Reattempts();
  const attempt = async (): Promise<void> => {
    if (await isPageThere()) globalThis.location.reload();
    else reattempts.schedule(() => void attempt());
  };
  void attempt();
};
