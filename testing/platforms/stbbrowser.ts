// Sets the global `__PLATFORM__` to 'stbbrowser' for code that runs afterwards.
Object.assign(globalThis, {__PLATFORM__: 'stbbrowser'});
