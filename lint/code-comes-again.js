import path from 'node:path';
import {root} from './imports.js';

/** They ask again for code that was lost once. */
const fetchers = new Set(['fetchCode', 'deferred', 'LateReporter', 'LateAnalyticsReporter']);

const covered = new Set([
  // Called within a `fetchCode`.
  'mw/bo-proxy/bo/BOFactory.ts',
  'mw/playback/playerRegistry.ts',
  'mw/sso/SSOFactory.ts',
  'platform/player/hostPlayer.ts',
  'platform/player/loadShaka.ts',
  // Nobody waits for it.
  'mw/customer/preloadGuide.ts',
  'mw/index.ts',
  'mw/playback/preloadPlayers.ts',
]);

const isFetched = node => {
  for (let {parent} = node; parent; {parent} = parent) if (fetchers.has(parent.callee?.name)) return true;
  return false;
};

/** Most browsers never ask again for a file of code that has failed once. */
export default {
  create(context) {
    const file = path.relative(root, context.filename);
    if (!/^(mw|platform)\//.test(file) || /\.test\.tsx?$/.test(file) || covered.has(file)) return {};
    return {
      ImportExpression(node) {
        if (!isFetched(node))
          context.report({
            node,
            message: 'Code that is lost once never comes again: load it by `fetchCode`.',
          });
      },
    };
  },
};
