/*
 * Gathers back office requests that need a decision and shows a single popup for all of them.
 * `ask` puts each incoming payload on a list and chooses the message; `answer` empties the list
 * and settles every entry the same way. Retrying or a renewed token resolves them, while
 * cancelling, closing the popup or unmounting rejects them. The message key doubles as the sign
 * that the popup is open.
 */
import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useMiddleware} from '@/components/kit/contexts';
import {Popup, popupDefaultActions} from '@/components/kit/popups';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useEventListener, useUnmountEffect} from '@/foundation/hooks';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {BOUserActionRequiredPayload} from '@/mw/bo-proxy/bo/BOEvent';

const TAG = 'BORequestRetryer';

/**
 * The keys here become the last part of a translation key, so renaming one also means renaming its
 * text.
 */
const errorTypesByMessage: Record<string, readonly ErrorType[]> = {
  configurationError: [
    ErrorType.SSOConfigurationNotAccessible,
    ErrorType.SSOConfigurationNotResponding,
    ErrorType.SSOConfigurationUnexpectedError,
  ],
  configurationInvalid: [
    ErrorType.SSOConfigurationInvalid,
    ErrorType.SSOConfigurationNoTokenEndpoint,
    ErrorType.SSOConfigurationNoUserInfoEndpoint,
  ],
  tokenEndpointError: [
    ErrorType.SSOTokenEndpointNotAccessible,
    ErrorType.SSOTokenEndpointNotResponding,
    ErrorType.SSOTokenEndpointUnexpectedError,
  ],
  tokenEndpointInvalid: [
    ErrorType.SSOTokenInfoInvalid,
    ErrorType.SSOTokenInfoNoAccessToken,
    ErrorType.SSOTokenInfoNoRefreshToken,
    ErrorType.SSOTokenInfoNoTokenType,
  ],
  userInfoError: [
    ErrorType.SSOUserInfoNotAccessible,
    ErrorType.SSOUserInfoNotResponding,
    ErrorType.SSOUserInfoUnexpectedError,
    ErrorType.SSOUserInfoInvalid,
  ],
  userInfoNoCustomerId: [ErrorType.SSOUserInfoNoCustomerId],
};

function getMessageKey(type: ErrorType): string {
  // SSOTokenInfoInvalid, for example, gives 'boRequestRetryerPopup.errors.tokenEndpointInvalid'. A
  // type in none of the lists leaves `name` undefined and gets the general message.
  const [name] = Object.entries(errorTypesByMessage).find(([, types]) => types.includes(type)) ?? [];
  return name ? `boRequestRetryerPopup.errors.${name}` : 'common.unexpectedError';
}

/** Lets the viewer decide about requests that wait because the sign-on server is in trouble. */
export const BORequestRetryer = () => {
  const {t} = useTranslation();
  const [messageKey, setMessageKey] = useState<string | undefined>(undefined);
  // A ref takes a payload at once and without a redraw, so `answer` finds it even before the next
  // render.
  const waiting = useRef<BOUserActionRequiredPayload[]>([]);

  const ask = (payload: unknown) => {
    if (!(payload instanceof BOUserActionRequiredPayload)) {
      Log.error(TAG, 'Invalid payload received. This may lead to unresolved promises!');
      return;
    }
    const {errorType} = payload;
    Log.info(TAG, `Got retryable error: ${ErrorType[errorType]}(${errorType}). Waiting for user action...`);
    waiting.current.push(payload);
    // The first message stays until the popup is answered; later requests join the list without
    // changing the text.
    setMessageKey(shown => shown ?? getMessageKey(errorType));
  };
  useEventListener(BackOfficeEvent.userActionRequired, ask, useMiddleware().bo);

  const answer = (decision: 'resolve' | 'reject') => {
    // This must come before the loop: a request that asks again while being answered sets a new
    // message, which a later reset would wipe out.
    setMessageKey(undefined);
    // `splice(0)` empties the list before the first call, so a payload added during the loop waits
    // for the next answer and none is settled twice by it.
    for (const payload of waiting.current.splice(0)) payload[decision]();
  };
  // Without this, requests still waiting when the component goes would never be settled.
  useUnmountEffect(() => answer('reject'));
  useEventListener(BackOfficeEvent.tokenRenewed, () => messageKey && answer('resolve'), useMiddleware().bo);
  const retry = () => {
    Log.info(TAG, 'Retry button pressed');
    answer('resolve');
  };
  // Also serves closing the popup. If both handlers should run, the second finds an empty list and
  // settles nothing.
  const cancel = () => {
    Log.info(TAG, 'Cancel button pressed');
    answer('reject');
  };

  if (!messageKey) return null;
  return (
    <Popup
      visible
      menuHasPreferredFocus
      title={t('common.error')}
      subtitle={t(messageKey)}
      actions={popupDefaultActions}
      positiveLabel={t('common.retry')}
      onPositive={retry}
      onNegative={cancel}
      onModalClose={cancel}
    />
  );
};
