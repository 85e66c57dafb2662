import type {Plugin} from 'vitest/config';

let isWatching = false;

/** While no source changes, a browser need not ask for each module again in every test file. */
export const keepModules: Plugin = {
  name: 'keep-modules',
  configureVitest: ({vitest}) => void (isWatching = vitest.config.watch),
  configureServer({middlewares}) {
    middlewares.use(({url = ''}, response, next) => {
      const setHeader = response.setHeader.bind(response);
      if (!isWatching && /\.([jt]sx?|mjs)(\?|$)/.test(url) && !/__vitest|\.test\./.test(url))
        response.setHeader = (name, value) =>
          setHeader(name, name === 'Cache-Control' ? 'max-age=3600' : value);
      next();
    });
  },
};
