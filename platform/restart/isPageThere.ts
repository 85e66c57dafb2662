/** Milliseconds. A network that is half gone answers neither yes nor no. */
const probeLimit = 10_000;

/**
 * Whether the server has the page and its first script. Else the browser would put a page of its own in the application's
 * place, for good; or the hotel's, or a black one.
 */
export const isPageThere = async (): Promise<boolean> => {
  const {protocol, href} = globalThis.location;
  // What a device keeps in its own memory cannot be asked for.
  if (!protocol.startsWith('http')) return true;
  const probe = new AbortController();
  const limit = setTimeout(() => probe.abort(), probeLimit);
  try {
    const answer = await fetch(href, {cache: 'no-store', signal: probe.signal});
    const page = await answer.text();
    if (!answer.ok || !page.includes('id="root"')) return false;
    const [script] = /[^"'`]*assets\/[^"'`]+\.js(?=["'`])/.exec(page) ?? [];
    if (!script) return true;
    return (await fetch(new URL(script, href), {method: 'HEAD', cache: 'no-store', signal: probe.signal})).ok;
  } catch {
    return false;
  } finally {
    clearTimeout(limit);
  }
};
