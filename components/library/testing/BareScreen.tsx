import {Text, View} from 'react-native';
import type {ZelvoScreenProps} from '@/components/screen/ZelvoScreenProps';
import {useOnAppear} from '@/foundation/hooks';

/** Stands in for the base screen, without the shell around it. */
export function BareScreen({mobileHeaderProps, onScreenFocused, children}: ZelvoScreenProps) {
  useOnAppear(() => onScreenFocused?.());
  return (
    <View style={{flex: 1}}>
      <Text testID="screen_title">{mobileHeaderProps?.title}</Text>
      {mobileHeaderProps?.rightContent}
      {children}
    </View>
  );
}
