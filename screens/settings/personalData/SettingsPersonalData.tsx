/*
 * Shows the customer's personal data as a form: an email that is changed through a popup, and
 * names that are edited in place. `usePersonalData` owns the values, validation, saving and
 * messages, while this component holds just the popup's visibility and the focus handling. Typing
 * goes to the hook through `data.type`, and its `changed` and `invalid` decide whether the discard
 * and save buttons and the field errors appear.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {FocusParent, useFocusParent, ZelvoInteractiveController} from '@/components/kit/focus';
import {LabeledTextInput} from '@/components/kit/inputs';
import {ErrorPopup} from '@/components/kit/popups';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {PageFailure} from '@/components/pages/PageFailure';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {Toast} from '@/components/toast/Toast';
import {ToastPosition} from '@/components/toast/ToastConfig';
import {isDesktopBrowser, isMobile, isMobileBrowser} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {DeleteAccountButton} from './accountDeletion/DeleteAccountButton';
import {EmailChangePopup} from './emailChange/EmailChangePopup';
import {personalDataStyles} from './personalDataStyles';
import {nameFields, usePersonalData} from './usePersonalData';

const texts = 'settings.personalData';
/**
 * Indexed by the entries of `nameFields`, so a field added there needs an entry here too. The
 * labels are translation keys, not yet texts.
 */
const inputs = {
  firstName: {testID: 'input_first_name', label: `${texts}.form.firstName`},
  surname: {testID: 'input_last_name', label: `${texts}.form.lastName`},
};

export function SettingsPersonalData() {
  const {t} = useTranslation();
  const styles = useStyles(personalDataStyles);
  // `fillings` serves as the `key` around the inputs. They receive their text as `initialValue`,
  // so a new key, which makes React mount them afresh, is what puts replaced values such as
  // discarded edits on display.
  const {account, form, fillings, changed, invalid, ...data} = usePersonalData();
  const [emailChangeVisible, setEmailChangeVisible] = useState(false);
  const isLoaded = account.data !== undefined;
  // Changing the email takes loaded data, the configuration switch and a browser, desktop or
  // mobile. Otherwise the field is disabled and has no edit icon. Even when this is true the text
  // can't be typed over, as the icon opens the popup instead.
  const canChangeEmail =
    isLoaded && mw.configuration.enabledChangeEmail && (isDesktopBrowser || isMobileBrowser);
  const [onFormReady, focusForm] = useFocusParent();
  // These buttons go once they have done their work, and must not leave the focus to "Delete account".
  const backToForm = (action: () => unknown) => () => {
    // Must come before the action: once `changed` turns false the pressed button is unmounted, and
    // by then the focus has to be in the form.
    focusForm();
    action();
  };

  // Shared by the failure page and the form, so title and test ID stay the same when a retry
  // succeeds.
  const frame = {
    title: t(`${texts}.title`),
    barText: isMobile ? t(`${texts}.yourInfo`) : undefined,
    testID: 'screen_settings_customer',
  };
  // A failed read replaces the whole form, along with account deletion and the popups. The return
  // has to stay below the hooks, because React needs the same hooks in the same order on every
  // render.
  if (account.error) {
    return (
      <SettingsDetails {...frame}>
        <PageFailure onRetry={() => void account.reload()} />
      </SettingsDetails>
    );
  }
  // Until the data has arrived the form is drawn with its name fields and the delete button
  // disabled. `keyboardShouldPersistTaps="handled"` lets a tap reach a button while the keyboard
  // is open; by default the first tap would just close the keyboard.
  return (
    <SettingsDetails {...frame}>
      <ZelvoInteractiveController omitGeometryCaching>
        <ScrollView
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.content}
        >
          <FocusParent onReady={onFormReady} style={styles.form}>
            <View key={fillings}>
              <LabeledTextInput
                testID="input_email_adress"
                label={t(`${texts}.form.email`)}
                initialValue={form.email}
                inputProps={{editable: false}}
                disabled={!canChangeEmail}
                editIndicatorIcon={canChangeEmail}
                editIconAction={() => setEmailChangeVisible(true)}
              />
              {nameFields.map(field => (
                <View key={field}>
                  <LabeledTextInput
                    testID={inputs[field].testID}
                    label={t(inputs[field].label)}
                    initialValue={form[field]}
                    disabled={!isLoaded}
                    editIndicatorIcon
                    validationError={invalid.includes(field)}
                    onChangeText={text => data.type(field, text)}
                  />
                  {invalid.includes(field) && (
                    <ZelvoText textType={TextType.Validation} style={styles.fieldError}>
                      {t(`${texts}.errors.${field}`)}
                    </ZelvoText>
                  )}
                </View>
              ))}
            </View>
          </FocusParent>
          <FocusParent style={styles.buttons}>
            {changed && (
              <>
                <ZelvoButton
                  text={t(`${texts}.discardChanges`)}
                  onPress={backToForm(data.discard)}
                  style={styles.button}
                />
                <ZelvoButton
                  text={t(`${texts}.saveChanges`)}
                  onPress={backToForm(data.save)}
                  style={styles.button}
                />
              </>
            )}
            {mw.configuration.accountDeletionEnabled && (
              <DeleteAccountButton email={form.email} disabled={!isLoaded} />
            )}
          </FocusParent>
        </ScrollView>
      </ZelvoInteractiveController>
      <EmailChangePopup
        visible={emailChangeVisible}
        email={form.email}
        hidePopup={() => setEmailChangeVisible(false)}
      />
      <Toast position={ToastPosition.Bottom} toastConfig={data.toast} onClose={data.closeToast} />
      <ErrorPopup error={data.error} onClose={data.onCloseErrorPopup} />
    </SettingsDetails>
  );
}

export default SettingsPersonalData;
