// Sets the global `__PLATFORM__` to 'web' for code that runs afterwards.
Object.assign(globalThis, {__PLATFORM__: 'web'});
