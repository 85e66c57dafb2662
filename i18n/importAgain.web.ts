import type {TranslationTable} from './TranslationTable';

let attempts = 0;

/**
 * A browser remembers for as long as the page lives that it could not fetch a module, and its error names the
 * address: under another one it tries again.
 */
export async function importAgain(error: unknown): Promise<{default: TranslationTable}> {
  const [address] = /https?:\S+/.exec(String(error)) ?? [];
  if (!address) throw error;
  return import(/* @vite-ignore */ `${address}?${++attempts}`);
}
