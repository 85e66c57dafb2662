/*
 * Picks the texts for the outcome of a sending and shows them in an `InfoPopup`.
 */
import type {TFunction} from 'i18next';
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {InfoPopup} from '@/components/kit/popups/InfoPopup';
import {Error, ErrorType} from '@/foundation/core/errors';

/**
 * `Error` is the app's own class imported above, not the global one, so a plain JavaScript error
 * takes the second branch. Just the `BOServerError` branch adds a subtitle, which carries the
 * error's code.
 */
function describeFailure(error: unknown, t: TFunction) {
  const icon = IconType.ErrorInternetConnection;
  return error instanceof Error && error.type === ErrorType.BOServerError
    ? {
        icon,
        title: t('common.noInternetConnectionTitle'),
        subtitle: t('common.errorCode', {errorCode: error.code}),
        message: t('common.noInternetConnectionMessage'),
      }
    : {
        icon,
        title: t('settings.feedbackPopup.sendingError.title'),
        message: t('settings.feedbackPopup.sendingError.message'),
      };
}

interface Props {
  success: boolean;
  /**
   * Whatever was thrown; a falsy value counts as no error.
   */
  error: unknown;
  onClose: () => void;
}

/** Tells whether the feedback has been sent. */
export function FeedbackSubmitPopup({success, error, onClose}: Props) {
  const {t} = useTranslation();
  // Sending has not started, is still running or was reset.
  if (!success && !error) return null;
  // Success wins if both are set.
  const texts = success
    ? {title: t('settings.feedbackPopup.success.title'), message: t('settings.feedbackPopup.success.message')}
    : describeFailure(error, t);
  return <InfoPopup visible {...texts} onClose={onClose} />;
}
FeedbackSubmitPopup.displayName = 'FeedbackSubmitPopup';
