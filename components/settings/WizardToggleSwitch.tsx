/*
 * Puts a WizardToggle at the end of a WizardLabel, after any children. The disabled prop stays
 * among the row's props and is also handed to the toggle, so both follow it.
 */
import {createStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import {WizardLabel, type WizardLabelProps} from './WizardLabel';
import {WizardToggle, type WizardToggleProps} from './WizardToggle';

/**
 * Applied only when children precede the toggle.
 */
const styles = createStyles({afterChildren: {marginStart: dimensions.margins.large}});

/** A row that ends in a switch. */
export const WizardToggleSwitch = ({
  value,
  onPress,
  children,
  ...row
}: WizardLabelProps & WizardToggleProps) => (
  <WizardLabel {...row}>
    {children}
    <WizardToggle
      value={value}
      onPress={onPress}
      disabled={row.disabled}
      style={Boolean(children) && styles.afterChildren}
    />
  </WizardLabel>
);
