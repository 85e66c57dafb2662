/*
 * Shows the operator's page in a web view and turns each message from it into one of four
 * callbacks: registered, guest, cancelled or error. The format of the messages stays in
 * externalPage, which supplies the address and script and reads what comes back. Failures to load
 * end in the same onError as unreadable messages.
 */
import {UnexpectedErrorPopup} from '@/components/payments/shared/oxxo/UnexpectedErrorPopup';
import {AppBackground} from '@/components/screen/AppBackground';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isIOS, isTVOS} from '@/foundation/platform';
import {WebView} from '@/platform/webView/WebView';
import {getPageSource, readPageMessage} from './externalPage';

const TAG = 'ExternalRegistration';

interface Props {
  url: string;
  onAccountRegistered: (username: string) => void;
  onRegistrationCancelled: () => void;
  onBrowseAsGuest: () => void;
  onError: (error: Error) => void;
}

/**
 * Closing the popup counts as cancelling, so the caller needs no separate case for a platform
 * without the page.
 */
const NotSupportedExternalRegistration = ({onRegistrationCancelled}: Props) => (
  <UnexpectedErrorPopup onClose={onRegistrationCancelled} />
);

const renderLoading = () => <AppBackground />;

/** The operator's own registration page. */
export function ExternalRegistration(props: Props) {
  const {url, onError} = props;
  // The component itself may be missing, so it is tested before use; tvOS is ruled out separately.
  if (!WebView || isTVOS) return <NotSupportedExternalRegistration {...props} />;

  const onMessage = (message: string) => {
    const outcome = readPageMessage(message);
    // Logs the type alone, as the outcome may also hold a user name.
    Log.debug(TAG, 'onMessage: event data:', outcome.type);
    if (outcome.type === 'registered') props.onAccountRegistered(outcome.userName);
    else if (outcome.type === 'guest') props.onBrowseAsGuest();
    else if (outcome.type === 'cancelled') props.onRegistrationCancelled();
    else onError(outcome.error);
  };
  // One function serves both events: fail('HTTP error') called with 404 and Not Found gives a text
  // that starts with HTTP error 404 "Not Found".
  const fail = (kind: string) => (code: number, description: string) =>
    onError(
      new Error(ErrorType.UnknownError, `${kind} ${code} "${description}" while loading ${url} in web view`),
    );

  return (
    <WebView
      {...getPageSource(url, isIOS)}
      renderLoading={renderLoading}
      onMessage={onMessage}
      onLoadError={fail('Error')}
      onHttpError={fail('HTTP error')}
    />
  );
}
