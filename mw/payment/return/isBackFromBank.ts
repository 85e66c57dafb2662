import {getHashQueryParameters} from '@/foundation/core/urls';

/** Whether a bank with a page of its own has led to this address, which says what the buyer has answered there. */
export const isBackFromBank = (address?: string): boolean =>
  'redirectResult' in getHashQueryParameters(address);
