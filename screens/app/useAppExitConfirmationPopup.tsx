import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import type {AppState} from '@/components/app/AppState';
import {Popup} from '@/components/kit/popups/Popup';
import {popupReversedActions} from '@/components/kit/popups/PopupAction';
import {useBackPressCapture, useChangeEffect} from '@/foundation/hooks';
import {closeApplication} from '@/foundation/nativeActions';
import {isApplicationExitConfirmationRequired} from '@/foundation/platform';

export function ExitConfirmationPopup({visible, onClose}: {visible: boolean; onClose: () => void}) {
  const {t} = useTranslation();
  return (
    <Popup
      {...{visible, onClose}}
      actions={popupReversedActions}
      title={t('exitConfirmationPopup.title')}
      positiveLabel={t('exitConfirmationPopup.yes')}
      negativeLabel={t('exitConfirmationPopup.no')}
      menuHasPreferredFocus
      onPositive={closeApplication}
    />
  );
}

/** Smart televisions ask before they close. Subscribed before any screen, this gets the Back that nobody took. */
export function useAppExitConfirmationPopup(state: AppState) {
  const [visible, setVisible] = useState(false);
  // Not every tree draws it: a press in one must not bring it up in the next.
  useChangeEffect(() => setVisible(false), [state]);
  useBackPressCapture(() => {
    setVisible(true);
    return true;
  }, isApplicationExitConfirmationRequired);
  return {exitConfirmation: visible && <ExitConfirmationPopup visible onClose={() => setVisible(false)} />};
}
