/** An application has all its code with it. */
export const fetchCode = <Code>(load: () => Promise<Code>): Promise<Code> => load();

export const keepPageWhile = (_isNeeded: () => Promise<boolean>): void => {};
