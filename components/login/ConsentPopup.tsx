import {useRef} from 'react';
import {useTranslation} from 'react-i18next';
import {ErrorPopup, popupPositiveActions, popupReversedActions, useErrorPopup} from '@/components/kit/popups';
import {RichTextPopup} from '@/components/kit/richText';
import {toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {ConsentType} from '@/foundation/domain';
import {useSafeAwait} from '@/foundation/hooks';
import {useLocalized} from '@/i18n';
import type {Consent} from '@/mw/bo-proxy/bo/BOAdapter/CustomerOperations';
import {mw} from '@/mw/mw';
import {convertErrorTypeToMessage} from './convertErrorTypeToMessage';

const TAG = 'ConsentPopup';

interface Props {
  visible: boolean;
  consent: Consent;
  onAccepted: (consent: Consent) => void;
  onRejected: (consent: Consent) => void;
}

/** Asks for a consent and saves the answer. It cannot be closed without one. */
export function ConsentPopup({visible, consent, onAccepted, onRejected}: Props) {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const safeAwait = useSafeAwait();
  const isSaving = useRef(false);

  const answer = async (accepted: boolean) => {
    if (isSaving.current) return;
    isSaving.current = true;
    try {
      await safeAwait(mw.customer.setConsent(consent.name, consent.version, accepted));
      Log.info(TAG, `Consent was ${accepted ? 'accepted' : 'rejected'}`);
      (accepted ? onAccepted : onRejected)(consent);
    } catch (failure) {
      Log.error(TAG, `Failed to ${accepted ? 'accept' : 'reject'} consent`, consent.name, failure);
      const mwError = toError(failure);
      showError({mwError, message: convertErrorTypeToMessage(t, mwError.type)});
    }
    isSaving.current = false;
  };

  const isMandatory = consent.type === ConsentType.Mandatory;
  return (
    <>
      <RichTextPopup
        visible={visible}
        title={toUpperCase(consent.title)}
        content={consent.consent}
        fullScreen={false}
        actions={isMandatory ? popupPositiveActions : popupReversedActions}
        positiveLabel={t(isMandatory ? 'common.ok' : 'common.accept')}
        menuHasPreferredFocus={false}
        onPositive={() => void answer(true)}
        onNegative={() => void answer(false)}
      />
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
    </>
  );
}
