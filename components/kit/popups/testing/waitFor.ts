import {vi} from 'vitest';

/** Dialogs are loaded when they are first shown; on a busy machine that takes its time. */
export const waitFor = (check: () => unknown): Promise<unknown> => vi.waitFor(check, {timeout: 20_000});
