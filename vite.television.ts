// What only a television's build has.
import path from 'node:path';
import type {Plugin, Rolldown} from 'vite';
import {root} from './vite.shared.ts';

/** What old browsers lack is a file of its own, which runs before all others. */
export const polyfills: Plugin = {
  name: 'polyfills',
  buildStart() {
    this.emitFile({type: 'chunk', id: `${root}web/oldBrowser.ts`, name: 'oldBrowser'});
  },
  renderChunk(code, {facadeModuleId}, _options, {chunks}) {
    if (!facadeModuleId?.endsWith('index.html')) return null;
    const file = Object.values(chunks).find(({name}) => name === 'oldBrowser')?.fileName;
    return file ? {code: `import './${path.basename(file)}';${code}`, map: null} : this.error('No polyfills');
  },
};

/**
 * Until some version between 67 and 88, Chromium compiled each function of a file in a time that grew with the square of
 * the file's exports. So old browsers get many small files, which see to their order by themselves.
 */
export const smallFiles = (groups: Rolldown.CodeSplittingGroup[]) => ({
  codeSplitting: {groups, maxSize: 50_000},
  strictExecutionOrder: true,
});

/** A Tizen set puts its own script in place of this address. Without it `webapis` is missing. */
export const tizenScript: Plugin = {
  name: 'tizen-script',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler: () => [{tag: 'script', attrs: {src: '$WEBAPIS/webapis/webapis.js'}}],
  },
};
