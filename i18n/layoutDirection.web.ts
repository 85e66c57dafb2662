/** In a browser the page itself turns round, at once. */
export const layoutDirection = {
  isRtl: (): boolean => globalThis.document?.documentElement.dir === 'rtl',
  setRtl: (rtl: boolean): void => {
    if (globalThis.document) document.documentElement.dir = rtl ? 'rtl' : 'ltr';
  },
};
