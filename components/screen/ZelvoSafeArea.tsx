import type {ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {defaultStyles} from '@/components/kit/styling';
import {useSafeAreaInsetsFixed, useTestID} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';

type Props = {style?: StyleProp<ViewStyle>; testID?: string | undefined; children?: ReactNode};

/** The container of a screen, clear of notches and rounded corners. */
export function ZelvoSafeArea(props: Props) {
  const testID = useTestID(props, 'ZelvoSafeArea') || 'screen';
  const {top, bottom, left, right} = useSafeAreaInsetsFixed();
  // Only the sides that have an inset, so that the screen's own padding counts on the others.
  const insets = [
    top > 0 && {paddingTop: top},
    bottom > 0 && {paddingBottom: bottom},
    left > 0 && {paddingLeft: left},
    right > 0 && {paddingRight: right},
  ];
  return (
    <View
      style={[isMobile ? [StyleSheet.absoluteFill, insets] : defaultStyles.view, props.style]}
      testID={testID}
    >
      {props.children}
    </View>
  );
}
