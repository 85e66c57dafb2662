import {Reattempts} from '@/foundation/http/Reattempts';

/** Milliseconds. A network that is half gone answers neither yes nor no. */
const probeLimit = 10_000;

/** Without it the browser would put an error page of its own in the application's place, for good. */
const isPageThere = async (): Promise<boolean> => {
  const {protocol, href} = globalThis.location;
  // What a device keeps in its own memory cannot be asked for.
  if (!protocol.startsWith('http')) return true;
  const probe = new AbortController();
  const limit = setTimeout(() => probe.abort(), probeLimit);
  try {
    return (await fetch(href, {cache: 'no-store', signal: probe.signal})).ok;
  } catch {
    return false;
  } finally {
    clearTimeout(limit);
  }
};

const reattempts = new Reattempts();

/** Loads the application's script again, as soon as there is one. */
export const restart = (): void => {
  const attempt = async (): Promise<void> => {
    if (await isPageThere()) globalThis.location.reload();
    else reattempts.schedule(() => void attempt());
  };
  void attempt();
};
