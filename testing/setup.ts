// The test runner leaves build-time constants to the page, so libraries find these as globals.
Object.assign(globalThis, {__DEV__: true, global: globalThis});
if (typeof process === 'undefined') Object.assign(globalThis, {process: {env: {}}});
