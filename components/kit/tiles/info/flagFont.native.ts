export const flagFont = 'BabelStoneFlags';

/** The application's package carries the file. */
export const registerFlagFont = (): void => {};
