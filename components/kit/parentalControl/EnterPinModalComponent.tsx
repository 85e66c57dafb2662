import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ErrorPopup, Popup, popupPositiveActions, useErrorPopup} from '@/components/kit/popups';
import {Error, ErrorType} from '@/foundation/core/errors';
import {PinKeyboard} from './PinKeyboard';
import {validatePIN} from './validatePIN';

enum EntryStatus {
  Hidden = 'Hidden',
  Pin = 'Pin',
  Confirmation = 'Confirmation',
}

interface Entry {
  status: EntryStatus;
  title: string;
}

const hidden: Entry = {status: EntryStatus.Hidden, title: ''};

interface EntryProps {
  title: string;
  onSubmit: (pin: string) => void;
  onClose: () => void;
  /** The PIN is to be entered twice. */
  withConfirmation?: boolean | undefined;
  startAgainAfterMismatch?: boolean | undefined;
  showMessageAfterChange?: boolean | undefined;
  confirmTitle?: string | undefined;
}

function PinEntry({
  title,
  onSubmit,
  onClose,
  withConfirmation = false,
  startAgainAfterMismatch = false,
  showMessageAfterChange = false,
  confirmTitle,
}: EntryProps) {
  const {t} = useTranslation();
  const firstEntry = {status: EntryStatus.Pin, title};
  const [entry, setEntry] = useState(firstEntry);
  const [firstPin, setFirstPin] = useState<string | undefined>(undefined);
  const [message, setMessage] = useState('');
  const {error, showError, onCloseErrorPopup} = useErrorPopup();

  const finish = (pin: string | undefined) => {
    setMessage('');
    if (pin !== undefined) onSubmit(pin);
    else if (startAgainAfterMismatch) setEntry(firstEntry);
    else onClose();
  };
  const accept = (pin: string) => {
    if (showMessageAfterChange) setMessage(t('settings.pinConfirmedAndChanged'));
    else finish(pin);
  };
  const confirm = (pin: string) => {
    setEntry(hidden);
    if (pin === firstPin) {
      accept(pin);
      return;
    }
    setFirstPin(undefined);
    setMessage(t('settings.pinMismatched'));
  };
  const takeFirst = (pin: string) => {
    setFirstPin(pin);
    if (withConfirmation)
      setEntry({status: EntryStatus.Confirmation, title: confirmTitle || t('settings.confirmPin')});
    else accept(pin);
  };
  const submit = (pin: string) => {
    try {
      validatePIN(pin);
    } catch (failure) {
      const isTooShort = failure instanceof Error && failure.type === ErrorType.ProfilePINTooShort;
      showError(t(isTooShort ? 'settings.errors.profilePinTooShort' : 'common.unexpectedError'));
      return;
    }
    if (entry.status === EntryStatus.Confirmation) confirm(pin);
    else takeFirst(pin);
  };

  if (error) return <ErrorPopup error={error} onClose={onCloseErrorPopup} />;
  if (message) {
    const end = () => finish(firstPin);
    return (
      <Popup
        visible
        menuHasPreferredFocus
        title={message}
        actions={popupPositiveActions}
        onPositive={end}
        onModalClose={end}
      />
    );
  }
  return (
    <PinKeyboard
      visible={entry.status !== EntryStatus.Hidden}
      title={entry.title}
      onClose={onClose}
      onSubmit={submit}
    />
  );
}

interface Props extends EntryProps {
  visible?: boolean | undefined;
}

/** Lets the user choose a new PIN; begins anew whenever it is shown, and with another title. */
export const EnterPinModalComponent = ({visible = false, ...props}: Props) =>
  visible && <PinEntry key={props.title} {...props} />;
EnterPinModalComponent.displayName = 'EnterPinModalComponent';
