/*
 * Lets a styling be chosen by typing its name into a popup. Confirming requests the styling, hands
 * it to StylesUpdater and reports a failure in a second popup. The name shown as applied is not
 * set by that request but follows the newStylingApplied event, so changes made elsewhere show up
 * too.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {LabeledTextInput} from '@/components/kit/inputs';
import {ErrorPopup, Popup, PopupAction, useErrorPopup} from '@/components/kit/popups';
import {createStyles, StylesUpdater} from '@/components/kit/styling';
import {withMessage} from '@/components/settings/EditResult';
import {SettingsClickableOptionContent} from '@/components/settings/SettingsClickableOptionContent';
import {Log} from '@/foundation/core/log';
import {useEventListener} from '@/foundation/hooks';
import {CMSEvent} from '@/mw/cms/CMSEvent';
import {mw} from '@/mw/mw';

const styles = createStyles({input: {alignSelf: 'stretch'}});

/** Applies a styling by its name. */
export function SettingsBrandingSelector() {
  const {t} = useTranslation();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const [applied, setApplied] = useState(() => mw.cms.getAppliedStylingName());
  const [isOpen, setOpen] = useState(false);
  const [brand, setBrand] = useState('');
  // A styling without a brand counts as an empty name.
  useEventListener(CMSEvent.newStylingApplied, styling => setApplied(styling?.brand ?? ''), mw.cms);

  const open = () => {
    // Starts again from the applied name; otherwise text typed and then cancelled would be applied
    // by confirming the next time.
    setBrand(applied);
    setOpen(true);
  };
  const apply = async () => {
    // An empty or unchanged name ends here without a request.
    if (!brand || brand === applied) return;
    try {
      // The update waits for the styling, so a failed request leaves the present styles in use.
      StylesUpdater.update(await mw.cms.setCustomerStyling(brand));
    } catch (failure) {
      Log.error('SettingsBrandingSelector', 'Failed to set new branding', failure);
      showError(withMessage(failure, t('brandingChange.settingBrandingError', {brand})));
    }
  };

  return (
    <>
      <SettingsClickableOptionContent
        title={t('brandingChange.title')}
        buttonLabel={t('brandingChange.button')}
        onPress={open}
      />
      <Popup
        visible={isOpen}
        title={t('brandingChange.title')}
        actions={[PopupAction.POSITIVE, PopupAction.NEGATIVE]}
        menuHasPreferredFocus={false}
        onClose={() => setOpen(false)}
        onPositive={() => void apply()}
      >
        <LabeledTextInput
          testID="input_branding"
          label={t('brandingChange.inputLabel')}
          initialValue={applied}
          onChangeText={setBrand}
          style={styles.input}
        />
      </Popup>
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
    </>
  );
}
