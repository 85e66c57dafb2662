/*
 * Shows a button with the name of the current back office, or an invitation to choose while none
 * is known, and opens the list of selectable ones from it. The form renders it only when the
 * selectableBO setting is on.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useCurrentBackOffice} from '@/components/kit/mwHooks';
import {FormButton} from '@/components/payments/shared/FormButton';
import {BackOfficeSelect} from '@/components/settings/backOffice/BackOfficeSelect';
import {useLocalized} from '@/i18n';
import {mw} from '@/mw/mw';

/** Names the back office in use and switches it in place. */
export default function BackOfficeSelector() {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const current = useCurrentBackOffice();
  // The list stays mounted and is opened and closed through this flag alone.
  const [visible, setVisible] = useState(false);
  return (
    <>
      <FormButton
        testID="button_backoffice_selection"
        text={toUpperCase(current?.name ?? t('common.chooseBackend'))}
        onPress={() => setVisible(true)}
      />
      <BackOfficeSelect
        backOffices={mw.configuration.selectableBackOffices}
        visible={visible}
        onClose={() => setVisible(false)}
      />
    </>
  );
}
