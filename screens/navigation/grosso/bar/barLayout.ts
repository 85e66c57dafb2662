import {menuIconSize} from '@/components/kit/inputs/IconButton';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, icon} = dimensions;

export const textButtonMargin = margins.xLarge;
export const menuIconPadding = Math.round((icon.large - menuIconSize) / 2);
export const iconButtonMargin = margins.large - menuIconPadding;
