/** Loads the application's script again. */
export const restart = (): void => globalThis.location.reload();
