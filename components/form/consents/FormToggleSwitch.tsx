/*
 * Keeps the value of a switch and shows it beside its label. The owner hears of changes but does
 * not control the value.
 */
import {useState} from 'react';
import {WizardToggle} from '@/components/settings/WizardToggle';
import {useChangeEffect} from '@/foundation/hooks';
import {FormLabel, type FormLabelProps} from './FormLabel';

interface Props extends Omit<FormLabelProps, 'children'> {
  /** Read once. */
  initialValue?: boolean | undefined;
  onValueChange: (value: boolean) => void;
  disabled?: boolean | undefined;
}

export function FormToggleSwitch({initialValue = false, onValueChange, disabled, ...label}: Props) {
  const [value, setValue] = useState(initialValue);
  useChangeEffect(() => onValueChange(value), [value]);
  // Flips the latest value, so two presses before a redraw cancel each other.
  return (
    <FormLabel {...label}>
      <WizardToggle value={value} disabled={disabled} onPress={() => setValue(last => !last)} />
    </FormLabel>
  );
}
