/*
 * Asks for the name of an account and requests a reset link for it. The request's loading and
 * error states come from the async hook, and the error is turned into a message only while
 * rendering. The name that was sent is handed to the caller on success.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {Input} from '@/components/form/Input';
import {ErrorType, toError} from '@/foundation/core/errors';
import {useAsyncCallback} from '@/foundation/hooks';
import {isAnswerLost} from '@/mw/bo-proxy/bo/isAnswerLost';
import {Customer} from '@/mw/customer/Customer';
import {PageButton} from '../PageButton';

/**
 * The values are the last part of a translation key, so "accountDoesntExist" becomes
 * "resetPassword.errors.emailOrUsername.accountDoesntExist".
 */
enum PasswordResetTriggerError {
  AccountDoesntExist = 'accountDoesntExist',
  Unknown = 'unknown',
}

const classify = (error: unknown) =>
  toError(error).type === ErrorType.HttpNotFound
    ? PasswordResetTriggerError.AccountDoesntExist
    : PasswordResetTriggerError.Unknown;

/** Nobody has judged the name where the answer is lost. */
const getMessageKey = (error: unknown): string =>
  isAnswerLost(error) ? 'common.unexpectedError' : `resetPassword.errors.emailOrUsername.${classify(error)}`;

interface Props {
  emailOrUsername: string;
  /** Hears the name that was sent. */
  onSuccess: (emailOrUsername: string) => void;
  onCancel: () => void;
}

export function PasswordResetTriggerScreenForm({emailOrUsername, onSuccess, onCancel}: Props) {
  const {t} = useTranslation();
  // Starts as the given name and then follows the input in trimmed form. Spaces alone thus give an
  // empty name, which disables the button.
  const [name, setName] = useState(emailOrUsername);
  const {isLoading, error, callback: send} = useAsyncCallback(() => Customer.resetPassword(name));
  return (
    <>
      <Input
        dataKey="emailOrUsername"
        title={t('resetPassword.username')}
        initialValue={emailOrUsername}
        error={error ? t(getMessageKey(error)) : undefined}
        hasTVPreferredFocus
        onValueChanged={text => setName(text.trim())}
      />
      <PageButton
        positive
        label="resetPassword.recoverPassword"
        disabled={!name}
        loading={isLoading}
        onPress={() => void send().then(() => onSuccess(name))}
      />
      <PageButton label="common.cancel" onPress={onCancel} />
    </>
  );
}
