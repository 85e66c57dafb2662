// What only a television's build has.
import path from 'node:path';
import type {Plugin} from 'vite';
import {root} from './shared.ts';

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

/** What comes later, if at all. */
const apart = /oldBrowser|\/(core-js|shaka-player|@adyen)\/|\/i18n\/\w+\.json$/;

/**
 * Until some version between 67 and 88, Chromium compiled each function of a file in a time that grew with the square of
 * the file's exports. So old browsers get one file that has next to none, and that sees to its order by itself.
 */
export const oneFile = {
  codeSplitting: {groups: [{name: 'all', test: (id: string) => !apart.test(id)}]},
  strictExecutionOrder: true,
};

/** A Tizen set puts its own script in place of this address. Without it `webapis` is missing. */
export const tizenScript: Plugin = {
  name: 'tizen-script',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler: () => [{tag: 'script', attrs: {src: '$WEBAPIS/webapis/webapis.js'}}],
  },
};
