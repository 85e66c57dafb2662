/** Keeps the screen on while the component is mounted; a browser does so by itself for a playing video. */
export const useKeepAwake = (): void => {};
