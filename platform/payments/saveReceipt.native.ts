/**
 * Is undefined on native, so callers must check before calling.
 */
export const saveReceipt = undefined;
