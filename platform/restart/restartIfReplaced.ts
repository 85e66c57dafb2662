/**
 * Once a newer version has been published the files of the running one are gone: what it has yet to fetch would never
 * come.
 */
export const restartIfReplaced = async (): Promise<void> => {
  const first = document.querySelector('script[type=module]');
  // A television's page has it inside.
  const script = first?.getAttribute('src') ?? first?.textContent;
  const {protocol, href} = globalThis.location;
  if (!script || !protocol.startsWith('http')) return;
  try {
    const page = await (await fetch(href, {cache: 'no-store'})).text();
    // The page of a network that wants a login of its own is no newer version.
    if (page.includes('id="root"') && !page.includes(script)) globalThis.location.reload();
  } catch {
    // Nothing comes at the moment, so nothing is known.
  }
};
