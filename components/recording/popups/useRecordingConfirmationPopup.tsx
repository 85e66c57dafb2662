import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {Popup, popupReversedActions} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({message: {textAlign: 'center', color: popup.text, marginVertical: dimensions.margins.large}}),
);

interface Options {
  /** Translation keys; without both nothing is asked. */
  title?: string | undefined;
  message?: string | undefined;
  onConfirm: () => void;
  closeConfirmation: () => void;
}

export function useRecordingConfirmationPopup({
  title,
  message,
  onConfirm,
  closeConfirmation,
}: Options): () => ReactNode {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return () =>
    title && message ? (
      <Popup
        visible
        title={t(title)}
        actions={popupReversedActions}
        menuHasPreferredFocus
        focusPositiveAction
        onPositive={onConfirm}
        onNegative={closeConfirmation}
        onModalClose={closeConfirmation}
      >
        <ZelvoText textType={TextType.DialogMessageBold} style={styles.message}>
          {t(message)}
        </ZelvoText>
      </Popup>
    ) : null;
}
