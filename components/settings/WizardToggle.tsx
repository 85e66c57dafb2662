/*
 * Wraps a Toggle in a box that takes the style, while the other props go to the Toggle. Aligning
 * to the start keeps it from being stretched across the box.
 */
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Toggle} from '@/components/kit/selectors';
import {createStyles} from '@/components/kit/styling';

const styles = createStyles({toggle: {alignItems: 'flex-start'}});

export interface WizardToggleProps {
  value: boolean;
  onPress?: (() => void) | undefined;
  disabled?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
}

export const WizardToggle = ({style, ...toggle}: WizardToggleProps) => (
  <View style={[styles.toggle, style]}>
    <Toggle {...toggle} />
  </View>
);
