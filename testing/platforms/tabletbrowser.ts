// Sets the global `__PLATFORM__` to 'tabletbrowser' for code that runs afterwards.
Object.assign(globalThis, {__PLATFORM__: 'tabletbrowser'});
