/*
 * Shows a confirmation whose wording follows from the popup type. It keeps no state: the owner
 * sets the type, and each button or a dismissal reports back through a callback, after which the
 * owner has to hide it.
 */
import {useTranslation} from 'react-i18next';
import {Popup, popupDefaultActions} from '@/components/kit/popups';
import {TextType} from '@/components/kit/text';

/**
 * The values are parts of translation keys: 'cancel' leads to `download.cancelPopup.title`.
 * Changing one means changing the translations too.
 */
export enum DownloadPopupType {
  Cancel = 'cancel',
  Delete = 'delete',
  Restart = 'restart',
  None = 'none',
}

interface Props {
  type: DownloadPopupType;
  visible: boolean;
  onClose: () => void;
  onAction: () => void;
}

/** Asks before a download is cancelled, deleted or fetched anew. */
export function DownloadPopup({type, visible, onClose, onAction}: Props) {
  const {t} = useTranslation();
  // None has no texts, so it must not reach the lookup below.
  if (!visible || type === DownloadPopupType.None) return null;
  const text = (name: string) => t(`download.${type}Popup.${name}`);
  return (
    <Popup
      visible
      actions={popupDefaultActions}
      title={text('title')}
      subtitle={text('subtitle')}
      subtitleType={TextType.DialogMessage}
      positiveLabel={text('ok')}
      negativeLabel={text('close')}
      onPositive={onAction}
      onNegative={onClose}
      onModalClose={onClose}
    />
  );
}
