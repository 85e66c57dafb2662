import {createStyles} from '@/components/kit/styling';
import {WizardPage} from '@/components/wizard/WizardPage';
import type {WizardElements} from '@/components/wizard/WizardStep';
import {dimensions} from '@/foundation/ui/dimensions';
import type {PinState} from '@/mw/customer/PinState';
import {
  ParentalControlSettingsList,
  type ParentalControlSettingsListProps,
} from './ParentalControlSettingsList';
import {useToggleParentalControl} from './useToggleParentalControl';

const styles = createStyles({content: {paddingHorizontal: dimensions.settings.container.padding}});

interface Props extends WizardElements, Omit<ParentalControlSettingsListProps, 'toggleParentalControl'> {
  pinState: PinState | undefined;
  onPinChanged: (pin: string) => void;
}

/** Parental control, in the settings and as a step of a new profile. */
export function WizardParentalControlRatingsPage(props: Props) {
  const {header, tracker, forwardButton, pinState, onPinChanged, ...list} = props;
  const {toggleParentalControl, renderPopup} = useToggleParentalControl({
    parentalControl: list.values.isPCEnabled ?? false,
    onParentalControlChanged: isOn => list.onSwitchChanged('isPCEnabled', isOn),
    pinState,
    setPin: onPinChanged,
    validateYearOfBirth: true,
    yearOfBirth: list.values.yearOfBirth,
  });
  return (
    <WizardPage {...{header, tracker, forwardButton}} contentStyle={styles.content}>
      <ParentalControlSettingsList {...list} toggleParentalControl={toggleParentalControl} />
      {renderPopup()}
    </WizardPage>
  );
}
