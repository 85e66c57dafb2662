/** A browser has no native modules. */
export const TurboModuleRegistry = {get: () => null, getEnforcing: () => ({})};
