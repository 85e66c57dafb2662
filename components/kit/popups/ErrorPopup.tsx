import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {UIEvent} from '@/foundation/domain';
import {useLazyEffect} from '@/foundation/hooks';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {MessagePopup} from './MessagePopup';
import type {ErrorPopupData} from './useErrorPopup';

const {large, xxxLarge} = dimensions.margins;
const styles = createStyles({subtitle: {marginBottom: isPhone ? large : xxxLarge}});

interface Props {
  error: ErrorPopupData | null | undefined;
  /** What the caller words itself. */
  handledErrorType?: readonly ErrorType[] | undefined;
  /** Of the button that only closes. */
  buttonLabel?: string | undefined;
  onClose?: (() => void) | undefined;
  onRetry?: (() => void) | undefined;
  onPositive?: (() => void) | undefined;
  positiveButtonLabel?: string | undefined;
  /** Instead of closing. */
  onNegative?: (() => void) | undefined;
  negativeButtonLabel?: string | undefined;
}

/** A lost connection reads the same everywhere. */
function useWording(error: ErrorPopupData, handled: readonly ErrorType[]): ErrorPopupData {
  const {t} = useTranslation();
  const type = error.mwError instanceof Error ? error.mwError.type : undefined;
  if (type !== ErrorType.NetworkNoConnection || handled.includes(type)) return error;
  return {
    title: t('common.noInternetConnectionTitle'),
    message: t('common.noInternetConnectionMessage'),
    subtitle: t('common.errorCode', {errorCode: type}),
    icon: IconType.ErrorInternetConnection,
  };
}

/** Shows an error and reports it. */
export function ErrorPopup({
  error,
  handledErrorType = [],
  buttonLabel,
  onClose,
  onRetry,
  onPositive,
  positiveButtonLabel,
  onNegative = onClose ?? doNothing,
  negativeButtonLabel,
}: Props) {
  const {t} = useTranslation();
  const {title, subtitle, message = '', icon, actionsVisible} = useWording(error ?? {}, handledErrorType);

  const reported = typeof message === 'string' ? message : message.join('; ');
  useLazyEffect(() => {
    if (!reported) return;
    const errorType = error?.mwError instanceof Error ? error.mwError.type : ErrorType.UnknownError;
    boProxy.reportingManager?.handleUIEvent(UIEvent.ErrorShown, {message: reported, errorType});
  }, [reported]);

  const retry = {onPositive: onRetry, positiveLabel: t('common.tryAgain'), onNegative};
  const own = {
    onPositive,
    positiveLabel: positiveButtonLabel,
    onNegative,
    negativeLabel: negativeButtonLabel,
  };
  const choices = onPositive ? own : onRetry ? retry : {positiveLabel: buttonLabel};
  return (
    <MessagePopup
      {...choices}
      visible={Boolean(error)}
      title={title ?? t('common.error')}
      subtitle={subtitle}
      subtitleStyle={styles.subtitle}
      message={message}
      icon={icon}
      actionsVisible={actionsVisible}
      onClose={onClose}
    />
  );
}
ErrorPopup.displayName = 'ErrorPopup';
