/*
 * Shows an error popup with a fixed translated title and message, leaving its closing to the
 * caller.
 */
import {useTranslation} from 'react-i18next';
import {ErrorPopup} from '@/components/kit/popups';

export function UnexpectedErrorPopup({onClose}: {onClose: () => void}) {
  const {t} = useTranslation();
  return (
    <ErrorPopup error={{title: t('common.error'), message: t('common.unexpectedError')}} onClose={onClose} />
  );
}
