import {vi} from 'vitest';

// The test runner leaves build-time constants to the page, so libraries find these as globals.
Object.assign(globalThis, {__DEV__: true, global: globalThis});
if (typeof process === 'undefined') Object.assign(globalThis, {process: {env: {}}});

// Newer versions of Node have some things of a browser; under all of them tests begin without these.
if (typeof window === 'undefined')
  for (const name of ['navigator', 'localStorage', 'sessionStorage'])
    Reflect.deleteProperty(globalThis, name);

// The runner's second is too short on a busy machine; a test that times something names its own limit.
const {waitFor, waitUntil} = vi;
const patience = 10_000;
vi.waitFor = (check, options = patience) => waitFor(check, options);
vi.waitUntil = (check, options = patience) => waitUntil(check, options);
