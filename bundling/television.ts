// What only a television's build has.
import type {Plugin} from 'vite';

/** What old browsers lack comes first. */
export const polyfills: Plugin = {
  name: 'polyfills',
  transform: {
    filter: {id: /\/web\/main\.ts$/},
    handler: code => ({code: `import './oldBrowser';${code}`, map: null}),
  },
};

/** It lies beside the page: whichever part of it asks for a picture, the address is the same. */
export const oneScript = {
  format: 'iife' as const,
  codeSplitting: false,
  strictExecutionOrder: true,
  entryFileNames: 'television-[hash].js',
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
