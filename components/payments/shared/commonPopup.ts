/*
 * Holds the widths and styles that payment popups share, chosen by platform when the module loads.
 */
import {createStyles} from '@/components/kit/styling';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';

const {margins} = dimensions;

/**
 * Undefined on smaller screens, which leaves the width to the popup.
 */
export const commonPopupWidth = isBigScreen ? 1306 : undefined;
export const subscriptionPopupWidth = isBigScreen ? dimensions.subscription.popup.width : undefined;

/**
 * On mobile the horizontal padding is removed and the menu takes the full width.
 */
export const commonPopupStyle = createStyles({
  title: {marginTop: getValue({mobile: margins.small, tablet: margins.medium, defaultValue: margins.large})},
  tileContainerStyle: {alignItems: 'center'},
  modal: isMobile ? {alignItems: 'center', paddingHorizontal: 0} : {borderRadius: 30},
  menu: {justifyContent: 'space-evenly', ...(isMobile && {width: '100%'})},
});
