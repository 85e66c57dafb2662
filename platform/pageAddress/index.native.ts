/*
 * Leaves the address undefined on native, so callers must check it.
 */
import type {PageAddress} from './PageAddress';

export const pageAddress: PageAddress | undefined = undefined;
