import {isAndroid, isMobile, isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {createStyles} from './createStyles';

const {padding, radius} = dimensions.popup;
const fill = {flex: 1, flexGrow: 1, flexShrink: 1, flexBasis: 0} as const;

// The toolkit's types know no such values.
const withoutOutline: object = isWeb ? {outlineStyle: 'none'} : {};
const outOfReach: object = isWeb ? {visibility: 'hidden'} : {};

export const defaultStyles = createStyles({
  view: {...fill, justifyContent: 'center'},
  popup: {borderRadius: radius},
  popupContent: {paddingHorizontal: padding, paddingBottom: padding, paddingTop: isMobile ? 0 : padding},
  hidden: {display: 'none', ...(isAndroid && {position: 'relative'})},
  transparent: {opacity: 0, pointerEvents: 'none'},
  noShrink: {flexShrink: 0},
  flex1: fill,
  /** For what shows its focus in a way of its own. */
  noOutline: withoutOutline,
  /** A browser's own focus and its touches reach what is only transparent or outside the frame. */
  outOfReach,
});
