/*
 * Places a text and a button in one row. The description goes to SettingsLabel as its main label,
 * not as its smaller description, while the label goes on the button. Disabled reaches both, so
 * the text dims along with the button's state.
 */
import type {StyleProp, ViewStyle} from 'react-native';
import type {ButtonIcon} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import {SettingsButton} from './SettingsButton';
import {SettingsLabel} from './SettingsLabel';

/**
 * The height is a minimum with a margin's worth of room added to that of a large button; taller
 * content still stretches the row.
 */
const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: dimensions.buttons.large + dimensions.margins.medium,
  },
});

interface Props {
  /** Of the row. */
  description?: string | undefined;
  /** Of the button. */
  label?: string | undefined;
  icon?: ButtonIcon | undefined;
  onPress?: (() => void) | undefined;
  disabled?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
}

/** A row that ends in a button. */
export const WizardButton = ({description, label, icon, onPress, disabled, style}: Props) => (
  <FocusParent style={[styles.row, style]}>
    <SettingsLabel label={description} disabled={disabled} />
    <SettingsButton text={label} icon={icon} onPress={onPress} disabled={disabled} />
  </FocusParent>
);
