import {isBigScreen} from '@/foundation/platform';
import {getValue} from '@/foundation/ui/screen';

export const defaultSize = getValue({defaultValue: 180, tablet: 125, mobile: 150});
/** Of the icon to the circle around it. */
export const defaultIconContainerRatio = isBigScreen ? 0.8 : 0.65;
