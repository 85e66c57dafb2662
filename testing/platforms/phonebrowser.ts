// Sets the global `__PLATFORM__` to 'phonebrowser' for code that runs afterwards.
Object.assign(globalThis, {__PLATFORM__: 'phonebrowser'});
