/** An application has all its files with it. */
export const restartIfReplaced = async (): Promise<void> => {};
