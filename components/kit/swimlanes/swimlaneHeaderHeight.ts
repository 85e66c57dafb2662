import {getTextStyle, TextType} from '@/components/kit/text';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {lineHeight} = getTextStyle({textType: TextType.SwimlaneTitle});

/** The title of a row, with the room below it. */
export const swimlaneHeaderHeight = isMobile
  ? (lineHeight ?? 25) + dimensions.margins.xsmall
  : (lineHeight ?? 50);
