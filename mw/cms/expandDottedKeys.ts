import type {TranslationTable} from '@/mw/bo-proxy/bo/BOAdapter';

/** Makes a tree of a flat record: "menu.base" becomes the member `base` of the member `menu`. */
export function expandDottedKeys(flat: Readonly<Record<string, unknown>>): TranslationTable {
  const root: TranslationTable = {};
  for (const [path, text] of Object.entries(flat)) {
    const names = path.split('.');
    const leaf = names.pop() ?? '';
    if (typeof text !== 'string' || [...names, leaf].includes('__proto__')) continue;
    let group = root;
    for (const name of names) {
      const inner = group[name];
      group = typeof inner === 'object' ? inner : (group[name] = {});
    }
    group[leaf] = text;
  }
  return root;
}
