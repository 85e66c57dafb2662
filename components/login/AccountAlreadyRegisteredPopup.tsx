import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {Popup, popupPositiveActions, popupReversedActions} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {ErrorType, isUnavailabilityErrorType, toError, type Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useAwaitLeadingPromise} from '@/foundation/hooks';
import {isCancelResponse} from '@/foundation/core/async';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {PopupMessage} from './PopupMessage';

const TAG = 'AccountAlreadyRegisteredPopup';

export enum AccountAlreadyRegisteredPopupType {
  Login = 0,
  Registration = 1,
}

enum AccountAlreadyRegisteredPopupState {
  AccountAlreadyRegistered = 0,
  AccountEmailSent = 1,
  AccountDoesntExists = 2,
  AccountAlreadyActive = 3,
  NetworkError = 4,
  UnexpectedError = 5,
}
type State = AccountAlreadyRegisteredPopupState;
const State = AccountAlreadyRegisteredPopupState;

type Button = readonly [label: string, action: 'login' | 'resend' | 'reset' | 'close'];

/** Texts are given by their keys. */
interface Content {
  icon?: IconType;
  title?: string;
  showsErrorCode?: boolean;
  messages: readonly string[];
  positive: Button;
  negative?: Button;
}

const failed = 'registration.registrationResult.error.title';
const refusal = (reason: string): Content => ({
  title: failed,
  messages: [`registration.accountActivation.error.${reason}`],
  positive: ['common.ok', 'close'],
});
const retry = {
  showsErrorCode: true,
  positive: ['common.retry', 'resend'],
  negative: ['common.back', 'close'],
} as const;

const getContents = (isLogin: boolean): Record<State, Content> => ({
  [State.AccountAlreadyRegistered]: {
    title: isLogin ? 'credentials.accountNotActivatedTitle' : failed,
    messages: [
      isLogin ? 'credentials.accountNotActivated' : 'registration.alreadyRegistered',
      'registration.activationLink',
    ],
    positive: ['registration.login', 'login'],
    negative: ['registration.resend', 'resend'],
  },
  [State.AccountEmailSent]: {messages: ['registration.mailSent'], positive: ['common.ok', 'reset']},
  [State.AccountDoesntExists]: refusal('accountWithGivenEmailDoesntExist'),
  [State.AccountAlreadyActive]: refusal('accountAlreadyActive'),
  [State.NetworkError]: {...refusal('networkProblem'), ...retry, icon: IconType.ErrorInternetConnection},
  [State.UnexpectedError]: {
    ...retry,
    icon: IconType.ErrorUnknown,
    title: 'registration.unexpectedError.title',
    messages: ['registration.unexpectedError.message'],
  },
});

function getStateAfter(error: Error): State {
  if (error.type === ErrorType.AccountDoesntExist) return State.AccountDoesntExists;
  if (error.type === ErrorType.AccountAlreadyConfirmed) return State.AccountAlreadyActive;
  return isUnavailabilityErrorType(error.type) ? State.NetworkError : State.UnexpectedError;
}

const styles = createStyles({menu: {justifyContent: 'space-evenly'}});
const start = {state: State.AccountAlreadyRegistered};

interface Props {
  visible: boolean;
  type: AccountAlreadyRegisteredPopupType;
  emailOrUsername: string;
  onClose: () => void;
  /** In place of closing, when the user chooses to log in. */
  onTryLoginAgain?: (() => void) | undefined;
}

/** The account exists but waits for its activation, whose letter can be sent again. */
export function AccountAlreadyRegisteredPopup({
  visible,
  type,
  emailOrUsername,
  onClose,
  onTryLoginAgain,
}: Props) {
  const {t} = useTranslation();
  const [{state, errorCode}, show] = useState<{state: State; errorCode?: ErrorType}>(start);
  const {awaitLeadingPromise, cancelLeadingPromise} = useAwaitLeadingPromise();
  const isSending = useRef(false);

  const resend = async () => {
    if (isSending.current) return;
    isSending.current = true;
    try {
      await awaitLeadingPromise(mw.customer.sendAccountActivationNotification(emailOrUsername));
      Log.info(TAG, 'Account activation notification has been sent');
      show({state: State.AccountEmailSent});
    } catch (failure) {
      if (isCancelResponse(failure)) return;
      Log.error(TAG, 'Failed to send account activation notification', failure);
      const error = toError(failure);
      show({state: getStateAfter(error), errorCode: error.type});
    } finally {
      isSending.current = false;
    }
  };
  const close = () => {
    cancelLeadingPromise();
    show(start);
    onClose();
  };
  const actions = {
    close,
    login: onTryLoginAgain ?? close,
    resend: () => void resend(),
    reset: () => show(start),
  };

  const {icon, title, showsErrorCode, messages, positive, negative} = getContents(
    type === AccountAlreadyRegisteredPopupType.Login,
  )[state];
  return (
    <Popup
      key={state}
      visible={visible}
      icon={icon}
      title={title && t(title)}
      subtitle={showsErrorCode ? t('common.errorCode', {errorCode}) : undefined}
      width={isBigScreen ? dimensions.registration.errorPopup.width : undefined}
      actions={negative ? popupReversedActions : popupPositiveActions}
      menuHasPreferredFocus
      menuStyle={styles.menu}
      positiveLabel={t(positive[0])}
      onPositive={actions[positive[1]]}
      {...(negative && {negativeLabel: t(negative[0]), onNegative: actions[negative[1]]})}
      onModalClose={close}
    >
      {messages.map(message => (
        <PopupMessage key={message}>{t(message)}</PopupMessage>
      ))}
    </Popup>
  );
}
