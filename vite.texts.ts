// English is always there, but most of it belongs to screens that come later: their texts come with their code.
import {readFileSync} from 'node:fs';
import path from 'node:path';
import type {Plugin} from 'vite';
import {root} from './vite.shared.ts';

interface Table {
  [name: string]: string | Table;
}

/** The files, each with the groups of the table that it holds. */
const lateFiles: Record<string, string[]> = {
  shop: ['payments', 'subscription', 'upsell', 'voucherRedemption'],
  settings: ['brandingChange', 'diagnostics', 'profileWizard', 'settings'],
  registration: ['consents', 'registration', 'resetPassword'],
  viewing: [
    'calendar',
    'catalogue',
    'channelDetails',
    'channelLists',
    'chromecast',
    'deepLinking',
    'download',
    'emptyFavoritesChannelsPopup',
    'epg',
    'filter',
    'languages',
    'mediaDetails',
    'mediaPlayer',
    'newMediaDetails',
    'playbackError',
    'ppv',
    'recordings',
    'reels',
    'search',
    'sorting',
    'sportEvent',
    'unlock',
    'vod',
    'watchList',
    'zapper',
  ],
};
const lateGroups = Object.values(lateFiles).flat();
const source = `${root}i18n/en.json`;
const prefix = 'virtual:texts-';
const placeholder = 'globalThis.__EARLY_TEXTS__';
const signInStage = 'signIn';
/** The first file only composes these keys: whoever shows such a text names the group again. */
const shownLater = 'payments.method';

// Once the start is over all of them are fetched: a server, too, may name a key.
const earlyModule = `
  export default ${placeholder};
  setTimeout(() => Promise.allSettled([${Object.keys(lateFiles)
    .map(name => `import('${prefix}${name}')`)
    .join()}]), 10_000);`;

/** The keys that the code names, each as far as it is written out: "payments.method" of `payments.method.${name}`. */
export const findKeys = (code: string): string[][] =>
  [...code.matchAll(new RegExp(`['"\`]((?:${lateGroups.join('|')})\\.[\\w.-]*)(\\$?)`, 'g'))].map(
    ([, key = '', goesOn]) => (goesOn ? key.replace(/[^.]*$/, '') : key).split('.').filter(Boolean),
  );

/** What lies at these keys, with the plural forms beside it. */
export const pick = (table: Table, keys: string[][]): Table =>
  Object.fromEntries(
    Object.entries(table).flatMap(([name, value]) => {
      const rests = keys
        .filter(([first]) => name === first || name.startsWith(`${first}_`))
        .map(key => key.slice(1));
      if (rests.length === 0) return [];
      const isWhole = typeof value === 'string' || rests.some(rest => rest.length === 0);
      return [[name, isWhole ? value : pick(value, rests)]];
    }),
  );

const asCode = (table: Table) => `JSON.parse(${JSON.stringify(JSON.stringify(table))})`;
const asKeys = (groups: string[]) => groups.map(group => [group]);

/**
 * The first file keeps the late texts that it and the sign-in name; every other imports the files of those that it
 * names.
 */
export function lateTexts(): Plugin {
  const english: Table = JSON.parse(readFileSync(source, 'utf8'));
  const earlyGroups = Object.keys(english).filter(group => !lateGroups.includes(group));
  return {
    name: 'late-texts',
    apply: 'build',
    enforce: 'pre',
    resolveId: {
      filter: {id: /^virtual:texts-|\/en\.json$/},
      handler(id, importer = '') {
        if (id.startsWith(prefix)) return id;
        return path.resolve(importer, '..', id) === source ? `${prefix}early` : null;
      },
    },
    load: {
      filter: {id: /^virtual:texts-/},
      handler(id) {
        const groups = lateFiles[id.slice(prefix.length)];
        return groups
          ? `import {addEnglishTexts} from '@/i18n/engine'; addEnglishTexts(${asCode(pick(english, asKeys(groups)))});`
          : earlyModule;
      },
    },
    renderChunk(code, {name, facadeModuleId}, _options, {chunks}) {
      if (facadeModuleId?.startsWith(prefix)) return null;
      if (code.includes(placeholder)) {
        const signIn = Object.values(chunks).find(chunk => chunk.name === signInStage);
        const signInCode = Object.values(signIn?.modules ?? {}).map(module => module.code);
        const keys = findKeys([code, ...signInCode].join('\n')).filter(key => key.join('.') !== shownLater);
        const early = asCode(pick(english, [...asKeys(earlyGroups), ...keys]));
        return {code: code.replace(placeholder, () => early), map: null};
      }
      if (name === signInStage) return null;
      const keys = findKeys(code);
      const needed = Object.entries(lateFiles)
        .filter(([, groups]) => keys.some(([group = '']) => groups.includes(group)))
        .map(([name]) => prefix + name);
      const imports = Object.values(chunks)
        .filter(chunk => needed.includes(chunk.facadeModuleId ?? ''))
        .map(chunk => `import './${path.basename(chunk.fileName)}';`);
      return {code: imports.join('') + code, map: null};
    },
  };
}
