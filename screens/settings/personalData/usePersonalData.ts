import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {useErrorPopup} from '@/components/kit/popups';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {getFailureMessage, withMessage} from '@/components/settings/EditResult';
import type {ToastConfig} from '@/components/toast/ToastConfig';
import {ValidationError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useFunction, useSafeAwait} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

export const nameFields = ['firstName', 'surname'] as const;
type NameField = (typeof nameFields)[number];

const logFailure = (failure: unknown) =>
  Log.error('SettingsPersonalData', 'Failed to get personal data - got error', failure);

/** The account's names as they are being edited. */
export function usePersonalData() {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const [form, setForm] = useState({firstName: '', surname: '', email: ''});
  /** How often the form was loaded: the inputs keep their own texts, and start anew with each load. */
  const [loads, setLoads] = useState(0);
  const [changed, setChanged] = useState(false);
  const [invalid, setInvalid] = useState<readonly NameField[]>([]);
  const [toast, setToast] = useState<ToastConfig>();

  const load = async () => {
    const {firstName, surname, email} = await safeAwait(mw.customer.getAccount());
    setForm({firstName: firstName ?? '', surname: surname ?? '', email: email ?? ''});
    setLoads(count => count + 1);
  };
  const settle = (text: string, isChangedSince = false) => {
    setChanged(isChangedSince);
    setInvalid([]);
    setToast({message: t(`settings.personalData.toast.${text}`), icon: IconType.CheckGreen});
  };
  useEffectOnce(() => {
    load().catch((failure: unknown) => {
      logFailure(failure);
      showError(withMessage(failure, t('common.unexpectedError')));
    });
  });

  const type = (field: NameField, text: string) => {
    if (text === form[field]) return;
    setForm(now => ({...now, [field]: text}));
    if (text) setChanged(true);
  };
  const differsFrom = useFunction((saved: Record<NameField, string>) =>
    nameFields.some(field => form[field] !== saved[field]),
  );
  const [save] = useSingleFlight(async () => {
    const {firstName, surname} = form;
    try {
      await safeAwait(mw.customer.update({firstName, surname}));
      settle('success', differsFrom({firstName, surname}));
    } catch (failure) {
      const errors = failure instanceof ValidationError ? failure.errors : [];
      const refused = nameFields.filter(name => errors.some(({field}) => field === name));
      setInvalid(refused);
      if (refused.length === 0)
        showError(withMessage(failure, getFailureMessage(failure) || t('common.unexpectedError')));
    }
  });
  const discard = () => load().then(() => settle('cleared'), logFailure);
  const closeToast = () => setToast(undefined);

  return {form, loads, changed, invalid, type, save, discard, toast, closeToast, error, onCloseErrorPopup};
}
