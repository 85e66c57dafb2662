import type {TranslationTable} from './TranslationTable';

/** A device reads its tables from its own bundle: what is not there now will not be there later. */
export const importAgain = (error: unknown): Promise<{default: TranslationTable}> => Promise.reject(error);
