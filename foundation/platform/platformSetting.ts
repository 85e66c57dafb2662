declare const __PLATFORM__: string | undefined;

/** Which variant has been built; the bundler puts its text in. */
export const platformSetting = typeof __PLATFORM__ === 'undefined' ? undefined : __PLATFORM__;
