import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {IconType} from '@/components/kit/icons';
import {useErrorPopup} from '@/components/kit/popups';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {getFailureMessage, withMessage} from '@/components/settings/EditResult';
import type {ToastConfig} from '@/components/toast/ToastConfig';
import {ValidationError} from '@/foundation/core/errors';
import {shallowEqual} from '@/foundation/core/functions';
import {useFunction, useSafeAwait} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

export const nameFields = ['firstName', 'surname'] as const;
type NameField = (typeof nameFields)[number];

const noAccount = {firstName: '', surname: '', email: ''};

async function readAccount() {
  const {firstName, surname, email} = await mw.customer.getAccount();
  return {firstName: firstName ?? '', surname: surname ?? '', email: email ?? ''};
}

/** The account's names as they are being edited. */
export function usePersonalData() {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const [form, setForm] = useState(noAccount);
  /** How often the form was filled: the inputs keep their own texts, and start anew with each time. */
  const [fillings, setFillings] = useState(0);
  const [changed, setChanged] = useState(false);
  const [invalid, setInvalid] = useState<readonly NameField[]>([]);
  const [toast, setToast] = useState<ToastConfig>();

  const account = useScreenData(readAccount, undefined, {enabled: !changed, isSame: shallowEqual});
  const fill = () => {
    if (!account.data || shallowEqual(account.data, form)) return;
    setForm(account.data);
    setFillings(count => count + 1);
  };
  // Not in an effect: what is typed until that runs would be lost.
  const [read, setRead] = useState(account.data);
  if (read !== account.data) {
    setRead(account.data);
    fill();
  }
  const settle = (text: string, isChangedSince = false) => {
    setChanged(isChangedSince);
    setInvalid([]);
    setToast({message: t(`settings.personalData.toast.${text}`), icon: IconType.CheckGreen});
  };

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
  const discard = () => {
    fill();
    settle('cleared');
  };
  const closeToast = () => setToast(undefined);

  return {
    account,
    form,
    fillings,
    changed,
    invalid,
    type,
    save,
    discard,
    toast,
    closeToast,
    error,
    onCloseErrorPopup,
  };
}
