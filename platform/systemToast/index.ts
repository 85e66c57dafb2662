/** A browser has no notices of the system. */
export const showSystemToast = (_text: string, _length: 'long' | 'short'): void => {};
