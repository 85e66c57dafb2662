/*
 * Gives the credit card element a fixed width for the current kind of web screen; whatever is
 * neither a big screen nor a tablet gets the mobile width.
 */
import {useMemo} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {useScreenInfo} from '@/components/kit/contexts';
import {dimensions} from '@/foundation/ui/dimensions';
import type {WebSubtype} from '@/foundation/ui/screen';

const {bigScreen, tablet, mobile} = dimensions.cardElement;

export function getCreditCardWidth(webSubtype: WebSubtype): number {
  if (webSubtype === 'bigScreen') return bigScreen;
  return webSubtype === 'tablet' ? tablet : mobile;
}

export function useCreditCardStyle(style?: StyleProp<ViewStyle>): StyleProp<ViewStyle> {
  const {webSubtype} = useScreenInfo();
  // The width comes last and so overrides one in the given style. A caller that passes a new style
  // object on each render defeats the memo.
  return useMemo(() => [style, {width: getCreditCardWidth(webSubtype)}], [style, webSubtype]);
}
