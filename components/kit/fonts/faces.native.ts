/** The application's package carries the font files. */
export const registerFaces = (): void => {};
