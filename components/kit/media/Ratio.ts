/*
 * Names numbers that AspectRatio can take as its ratio; the logo's follows from its dimensions.
 */
import {dimensions} from '@/foundation/ui/dimensions';

const {credentials} = dimensions.logo;

/** Width to height. */
export const Ratio = {
  RATIO_16_11: 16 / 11,
  RATIO_16_9: 16 / 9,
  RATIO_9_16: 9 / 16,
  RATIO_4_3: 4 / 3,
  RATIO_2_3: 2 / 3,
  RATIO_3_2: 3 / 2,
  RATIO_1_1: 1,
  LoginLogo: credentials.width / credentials.height,
} as const;
