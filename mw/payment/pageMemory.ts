/** What only this page knows of payments; it ends with it. */
export const pageMemory = new Map<string, string>();
