/*
 * Takes a new password twice, compares the two entries and sends the password with the token of
 * the link. The hook holds the values, the message and the sending state, and the component only
 * draws them. Failures part into two ways: those after which another try makes sense stay in the
 * form as a message, and the others leave it through onFail.
 */
import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {Input} from '@/components/form/Input';
import {ErrorType, toError, type Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {isAnswerLost} from '@/mw/bo-proxy/bo/isAnswerLost';
import {Customer} from '@/mw/customer/Customer';
import {PageButton} from './PageButton';

/**
 * The values are whole translation keys, which the fields pass to t as they are.
 */
enum PasswordResetMessageKey {
  InvalidValue = 'resetPassword.errors.password.invalidValue',
  ValuesDontMatch = 'resetPassword.errors.password.valuesDontMatch',
  Unexpected = 'common.unexpectedError',
}

type DataKey = 'password1' | 'password2';

interface Props {
  /** Of the link that has led here. */
  getToken: () => string | undefined;
  onSuccess: () => void;
  /**
   * Called without an error where there is no token, as nothing was sent then.
   */
  onFail: (error?: Error) => void;
}

function usePasswordSetting({getToken, onSuccess, onFail}: Props) {
  const safeAwait = useSafeAwait();
  const [{password1, password2}, setValues] = useState({password1: '', password2: ''});
  const [message, setMessage] = useState<PasswordResetMessageKey | undefined>(undefined);
  const [isSending, setSending] = useState(false);
  // Kept for as long as the form is mounted, in a ref because no render depends on it. Example:
  // the first try loses its answer, the second is refused as unauthorized. onFail then gets the
  // first error, since the first try may have set the password after all.
  const lostAnswer = useRef<Error>(undefined);

  const submit = async () => {
    // Compared before the token is read, so a typing mistake never ends the form.
    if (password1 !== password2) return setMessage(PasswordResetMessageKey.ValuesDontMatch);
    // Read at each submit and not once at mounting.
    const token = getToken();
    if (!token) return onFail();
    setSending(true);
    try {
      await safeAwait(Customer.setPassword(password1, token));
      onSuccess();
    } catch (failure) {
      Log.error('PasswordResetScreen', 'Password reset request failed', failure);
      const error = toError(failure);
      if (error.type === ErrorType.ValidationError) setMessage(PasswordResetMessageKey.InvalidValue);
      else if (isAnswerLost(error)) {
        // The link may still be good.
        lostAnswer.current = error;
        setMessage(PasswordResetMessageKey.Unexpected);
      } // It may have run out, or have been used up by the try before.
      else onFail(lostAnswer.current ?? error);
    }
    // Reached after success and after each kind of failure, so the button does not stay in its
    // loading state. The early returns above come before the state is set.
    setSending(false);
  };
  const setValue = (dataKey: DataKey, value: string) => {
    // Built from the last state and not from the rendered one, so that two changes in a row don't
    // undo each other.
    setValues(last => ({...last, [dataKey]: value}));
    setMessage(undefined);
  };
  // Submit does not check for empty values itself. It relies on the button being disabled by
  // isAnyEmpty.
  return {message, isSending, isAnyEmpty: !password1 || !password2, setValue, submit};
}

/** Asks for the new password twice and sends it. */
export function PasswordForm(props: Props) {
  const {t} = useTranslation();
  const {message, isSending, isAnyEmpty, setValue, submit} = usePasswordSetting(props);
  // Both fields get the same message, as it is not kept per field.
  const getField = (dataKey: DataKey) => ({
    dataKey,
    secure: true,
    error: message && t(message),
    onValueChanged: (value: string) => setValue(dataKey, value),
  });
  return (
    <>
      <Input {...getField('password1')} title={t('resetPassword.newPassword')} hasTVPreferredFocus />
      <Input {...getField('password2')} title={t('resetPassword.confirmNewPassword')} />
      <PageButton
        positive
        label="common.ok"
        disabled={isAnyEmpty}
        loading={isSending}
        onPress={() => void submit()}
      />
    </>
  );
}
