/*
 * Joins the PIN keyboard to the two-round entry of useNewPinEntry, so onSubmit gets a PIN only
 * after it was typed twice alike.
 */
import {useTranslation} from 'react-i18next';
import {PinKeyboard} from '@/components/kit/parentalControl/PinKeyboard';
import {ErrorPopup} from '@/components/kit/popups';
import {useNewPinEntry} from './useNewPinEntry';

interface Props {
  visible: boolean;
  onSubmit: (pin: string) => void;
  onCancel: () => void;
}

/**
 * Unmounting when hidden drops the remembered first PIN.
 */
function ShownForm({onSubmit, onCancel}: Props) {
  const {t} = useTranslation();
  // While it holds an error the keyboard is hidden, and closing the error popup ends that.
  const entry = useNewPinEntry(onSubmit);
  return (
    <>
      <PinKeyboard
        visible={!entry.error}
        title={t(entry.isConfirming ? 'settings.confirmNewPin' : 'settings.setPinTitle')}
        onSubmit={entry.onSubmit}
        onClose={onCancel}
      />
      <ErrorPopup error={entry.error} onClose={entry.onCloseErrorPopup} />
    </>
  );
}

export const NewPinForm = (props: Props) => props.visible && <ShownForm {...props} />;
