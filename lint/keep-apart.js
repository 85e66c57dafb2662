/*
 * Reports imports between parts that must stay apart. Each import is turned into a path from the
 * root and compared with the path of the importing file; a library has no such path and passes, as
 * does whatever a test file imports.
 */
import path from 'node:path';
import {importTarget, onImports, root} from './imports.js';

const adapters = /^mw\/bo-proxy\/bo\/(crv8|vorlis)\//;
const isForTests = file =>
  /\.test\.tsx?$|(^|\/)testing\/|^vitest\.config\.ts$|^(journeys|bench|android|components\/catalogue)\//.test(
    file,
  );

const getComplaint = (file, imported) => {
  if (isForTests(imported)) return 'Product code imports nothing that is made for tests.';
  const adapter = adapters.exec(imported)?.[1];
  const own = adapters.exec(file)?.[1];
  // A file of one adapter may import from that adapter but not from the other: crv8 to vorlis is
  // reported. A file of no adapter must lie in mw/bo-proxy/.
  if (adapter && (own ? own !== adapter : !file.startsWith('mw/bo-proxy/')))
    return 'An adapter is reached only through `boProxy`; what others share lives in mw/model.';
  if (file.startsWith('components/kit/') && /^components\/(?!kit\/)/.test(imported))
    return 'The kit knows no feature.';
  return undefined;
};

/** What may not know of each other, not even by its types. */
export default {
  create(context) {
    const file = path.relative(root, context.filename);
    return onImports((node, source) => {
      const imported = importTarget(source, context.filename);
      const message = imported && !isForTests(file) && getComplaint(file, imported);
      if (message) context.report({node, message});
    });
  },
};
