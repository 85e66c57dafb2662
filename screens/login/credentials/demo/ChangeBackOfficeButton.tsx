/*
 * Opens the list of selectable back offices from a button that the form shows after the offline
 * popup was closed.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {buttonTextPostProcessor, FormButton} from '@/components/payments/shared/FormButton';
import {BackOfficeSelect} from '@/components/settings/backOffice/BackOfficeSelect';
import {mw} from '@/mw/mw';

/** The way on when the back office in use does not answer. */
export default function ChangeBackOfficeButton() {
  const {t} = useTranslation();
  // Closing the list only resets this flag. What sets it apart from the list in BackOfficeSelector
  // is logoutOnChange, which is passed here and not there.
  const [visible, setVisible] = useState(false);
  return (
    <>
      <FormButton
        testID="BOChangeButton"
        text={t('credentials.changeBO', {postProcess: buttonTextPostProcessor})}
        onPress={() => setVisible(true)}
      />
      <BackOfficeSelect
        backOffices={mw.configuration.selectableBackOffices}
        visible={visible}
        logoutOnChange
        onClose={() => setVisible(false)}
      />
    </>
  );
}
