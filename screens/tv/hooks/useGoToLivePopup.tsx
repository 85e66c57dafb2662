import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ModalTestID, Popup, popupReversedActions} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useFunction} from '@/foundation/hooks';

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({info: {color: popup.text, textAlign: 'center'}}),
);

/** Asks before leaving time-shifted television for the live picture. */
export function useGoToLivePopup(onConfirm?: () => void) {
  const styles = useStyles(stylesUpdater);
  const {t} = useTranslation();
  const [question, setQuestion] = useState<{answer: (isConfirmed: boolean) => void}>();

  const showGoToLivePopup = useFunction(() => new Promise<boolean>(answer => setQuestion({answer})));

  const renderGoToLivePopup = () =>
    question && (
      <ModalTestID id="modal_go_to_live_confirmation">
        <Popup
          visible
          title={t('zapper.goToLiveConfirmationTitle')}
          actions={popupReversedActions}
          positiveLabel={t('common.ok')}
          negativeLabel={t('common.cancel')}
          menuHasPreferredFocus
          focusPositiveAction
          onClose={() => setQuestion(undefined)}
          onPositive={() => {
            onConfirm?.();
            question.answer(true);
          }}
          onNegative={() => question.answer(false)}
          onModalClose={() => question.answer(false)}
        >
          <ZelvoText textType={TextType.Body1} style={styles.info}>
            {t('zapper.goToLiveConfirmationInfo')}
          </ZelvoText>
        </Popup>
      </ModalTestID>
    );

  return {showGoToLivePopup, renderGoToLivePopup};
}
