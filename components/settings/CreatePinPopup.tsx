/*
 * Leads from a notice to the entry of a new PIN and, if storing it fails, to an error. One step
 * value decides which of the three popups shows, so two are never visible together. The PIN comes
 * from NewPinForm and goes to onCreatePin, whose rejection is logged and moves on to the last
 * step.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ErrorPopup, MessagePopup} from '@/components/kit/popups';
import {Log} from '@/foundation/core/log';
import {NewPinForm} from './NewPinForm';

const TAG = 'CreatePinPopup';

enum Step {
  QuestionPopup = 1,
  PinKeyboardPopup = 2,
  ErrorPopup = 3,
}

interface Props {
  visible: boolean;
  /** Settles when the PIN is stored. */
  onCreatePin: (pin: string) => Promise<unknown>;
  onCancel: () => void;
}

/**
 * Mounted only while the popup is visible, so its step starts again at the question on each
 * opening.
 */
function ShownPopup({onCreatePin, onCancel}: Props) {
  const {t} = useTranslation();
  const [step, setStep] = useState(Step.QuestionPopup);
  // Success changes no step here: the keyboard step stays until the owner turns visible off.
  const create = (pin: string) =>
    void onCreatePin(pin).catch((error: unknown) => {
      Log.error(TAG, 'Unable to create profile pin', error);
      setStep(Step.ErrorPopup);
    });
  const failure = {title: t('settings.errors.error'), message: t('common.unexpectedError')};

  return (
    <>
      <MessagePopup
        visible={step === Step.QuestionPopup}
        title={t('settings.pinNotSet')}
        message={t('settings.setPin')}
        onPositive={() => setStep(Step.PinKeyboardPopup)}
        onModalClose={onCancel}
      />
      <NewPinForm visible={step === Step.PinKeyboardPopup} onSubmit={create} onCancel={onCancel} />
      <ErrorPopup error={step === Step.ErrorPopup ? failure : undefined} onClose={onCancel} />
    </>
  );
}

/** Tells a profile that it has no PIN, and has it make one. */
export const CreatePinPopup = (props: Props) => props.visible && <ShownPopup {...props} />;
