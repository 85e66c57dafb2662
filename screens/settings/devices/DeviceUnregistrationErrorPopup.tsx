/*
 * Tells why a removal of devices failed, with texts, test ID and icon looked up by error type.
 */
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {ErrorPopup, ModalTestID} from '@/components/kit/popups';
import {Error, ErrorType} from '@/foundation/core/errors';

interface Wording {
  /** The group of its title and message. */
  texts: string;
  /**
   * Goes into the test ID: `incorrect_pin` gives `modal_incorrect_pin`.
   */
  name: string;
  icon?: IconType;
}

const otherFailure: Wording = {texts: 'settings.deleteDevicesErrorPopup', name: 'delete_registered_devices'};
/**
 * Types left out here get `otherFailure`. The removal limit spreads it, so it keeps the name
 * `delete_registered_devices` while replacing the texts and adding an icon.
 */
const wordings: Partial<Record<ErrorType, Wording>> = {
  [ErrorType.TooManyDeviceSwaps]: {texts: 'tooManyDeviceSwapsPopup', name: 'too_many_devices'},
  [ErrorType.DeviceRemovalLimitExceededException]: {
    ...otherFailure,
    texts: 'deviceRemovalLimitPopup',
    icon: IconType.ErrorLimitation,
  },
  [ErrorType.IncorrectPin]: {texts: 'incorrectPinPopup', name: 'incorrect_pin'},
};

export function DeviceUnregistrationErrorPopup({
  error,
  closePopup,
}: {
  error: ErrorType | undefined;
  closePopup: () => void;
}) {
  const {t} = useTranslation();
  // There is no separate visibility flag: the owner hides the popup by setting the error back to
  // undefined.
  if (error === undefined) return null;
  const {texts, name, icon} = wordings[error] ?? otherFailure;
  return (
    <ModalTestID id={`modal_${name}`}>
      <ErrorPopup
        error={{mwError: new Error(error), title: t(`${texts}.title`), message: t(`${texts}.message`), icon}}
        onClose={closePopup}
      />
    </ModalTestID>
  );
}
