import {dimensions} from '@/foundation/ui/dimensions';

export const {xxxxlow, xxxlow, xxlow, xlow, low, medium, high, xhigh, xxhigh, xxxhigh, xxxxhigh} =
  dimensions.opacity;

/** Screens show the application's background through. */
export const screenBackground = 'transparent';
