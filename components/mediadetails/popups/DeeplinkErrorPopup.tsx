/*
 * Shows a popup for a partner link that failed to open, with one button that leads to the store.
 * It keeps no state: the caller decides when it is visible and what closing or opening the store
 * does.
 */
import {useTranslation} from 'react-i18next';
import {Popup, popupNegativeActions} from '@/components/kit/popups';
import {ButtonsRow} from '@/components/kit/selectors/ButtonsRow';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {isTV} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ExternalLink} from '@/mw/model/media/ExternalContentObject';

/**
 * A lower limit: a wider button width from the popup dimensions takes precedence.
 */
const minButtonWidth = 250;
const styles = createStyles({
  store: {marginTop: dimensions.margins.large, marginBottom: dimensions.margins.small},
});

interface Props {
  visible: boolean;
  onClose: () => void;
  onOpenStore: () => void;
  externalLink?: ExternalLink | undefined;
}

/** A partner's application could not be opened. */
export function DeeplinkErrorPopup({visible, onClose, onOpenStore, externalLink}: Props) {
  const {t} = useTranslation();
  // Picks the wording by whether a link is known: 'Title' gives deepLinking.launchAppErrorTitle
  // with the provider as appName, or deepLinking.launchAppErrorTitleGeneric without a link.
  const text = (name: string) =>
    t(`deepLinking.launchAppError${name}${externalLink ? '' : 'Generic'}`, {appName: externalLink?.provider});
  const store = {
    text: t('deepLinking.launchAppErrorButton'),
    onPress: onOpenStore,
    hasTvPreferredFocus: isTV,
    focusPriority: 1,
  };
  return (
    <Popup
      visible={visible}
      title={text('Title')}
      subtitle={text('Message')}
      subtitleType={TextType.DialogMessage}
      actions={popupNegativeActions}
      onClose={onClose}
    >
      <ButtonsRow
        data={[store]}
        columns={1}
        buttonWidth={Math.max(dimensions.popup.button.width, minButtonWidth)}
        containerStyle={styles.store}
      />
    </Popup>
  );
}
