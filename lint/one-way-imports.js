import path from 'node:path';
import {importTarget, onImports, root} from './imports.js';

const layers = [['platform', 'foundation', 'i18n'], ['mw'], ['components'], ['screens'], ['web']];
const order = layers.map(folders => folders.join(', ')).join(' <- ');
// Holders without imports of their own; read at call time, so everyone may reach them.
const leaves = new Set(['mw/mw', 'mw/bo-proxy/boProxy']);

const layerOf = file => layers.findIndex(folders => folders.includes(file.split('/')[0]));

/** Run-time imports point down the layers; the operator stands outside of the application. */
export default {
  create(context) {
    const file = context.filename;
    const own = layerOf(path.relative(root, file));
    return onImports((node, source) => {
      const typesOnly =
        node.importKind === 'type' ||
        node.exportKind === 'type' ||
        (node.specifiers?.length > 0 && node.specifiers.every(specifier => specifier.importKind === 'type'));
      if (own < 0 || typesOnly || /\.test\.tsx?$/.test(file)) return;
      if (own === 1 && /^react($|-dom)/.test(source)) {
        context.report({node, message: 'Services know nothing of React.'});
      }
      const imported = importTarget(source, file);
      if (!imported || leaves.has(imported)) return;
      if (layerOf(imported) > own || imported.startsWith('operator/')) {
        context.report({node, message: `"${source}" stands above this file: imports go ${order}.`});
      }
    });
  },
};
