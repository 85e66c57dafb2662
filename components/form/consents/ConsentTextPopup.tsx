/*
 * Shows one consent in a popup of rich text. It reports nothing but its closing, so reading
 * changes no choice. The popup is visible as long as it is mounted: the owner has to remove it in
 * onClose.
 */
import {useTranslation} from 'react-i18next';
import {popupNegativeActions} from '@/components/kit/popups';
import {RichTextPopup} from '@/components/kit/richText';
import {useLocalized} from '@/i18n';
import type {Consent} from '@/mw/bo-proxy/bo/BOAdapter/CustomerOperations';

/** The whole text of a consent, only to be read. */
export function ConsentTextPopup({consent, onClose}: {consent: Consent; onClose: () => void}) {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  return (
    <RichTextPopup
      visible
      title={toUpperCase(consent.title)}
      content={consent.consent}
      actions={popupNegativeActions}
      negativeLabel={t('settings.consents.close')}
      menuHasPreferredFocus={false}
      onClose={onClose}
    />
  );
}
