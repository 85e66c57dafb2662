/*
 * Asks the viewer whether to go on from the bookmark or start again, passing the caller's handlers
 * straight to a message popup with a yes and a no button.
 */
import {useTranslation} from 'react-i18next';
import {MessagePopup, type PopupProps} from '@/components/kit/popups';
import {formatDuration} from '@/foundation/core/dates/formatDuration';
import {DateTimeFormats} from '@/foundation/core/dates/formats';
import {TestIDContext} from '@/foundation/ui/testID';

const testIDs = {Modal: 'modal_continue_watching'};

interface Props extends Pick<PopupProps, 'visible' | 'onPositive' | 'onClose' | 'onModalClose'> {
  /** Seconds. */
  bookmark: number;
  onNegative: () => void;
}

export function ContinueWatchingPopup({bookmark, ...popup}: Props) {
  const {t} = useTranslation();
  // Comes after the translation hook, so that hook runs in hidden renders too.
  if (!popup.visible) return null;
  // A bookmark of 90 seconds reads as 1:30 in the message.
  const time = formatDuration(bookmark, DateTimeFormats.Time12);
  return (
    <TestIDContext value={testIDs}>
      <MessagePopup
        {...popup}
        title={t('common.continueWatchingPopupTitle')}
        message={t('common.continueWatchingPopupMessage', {time})}
        positiveLabel={t('common.yes')}
        negativeLabel={t('common.no')}
      />
    </TestIDContext>
  );
}
