/*
 * Chooses the texts and buttons of an error popup from tables keyed by the error's type.
 * getErrorPopupProps looks in applicationErrors and has a fallback row for types missing there;
 * getAllErrorPopupProps tries loginErrors first and leaves the rest to it. The row goes to
 * describe, which translates its keys and has getHandlers turn its action into callbacks. No
 * result is kept, so the configuration is read anew whenever a row depends on it.
 */
import type {TFunction} from 'i18next';
import {IconType} from '@/components/kit/icons/IconType';
import type {ErrorPopupData} from '@/components/kit/popups';
import {Error, ErrorType} from '@/foundation/core/errors';
import {mw} from '@/mw/mw';

interface Arguments {
  t: TFunction;
  error: Error;
  /**
   * The names of this callback and the next two are also values of a row's action, by which
   * getHandlers picks one: they must be renamed together.
   */
  forceRelogin: () => void;
  reinitialize: () => void;
  logout: () => void;
  showLoginScreen?: (() => void) | undefined;
  setErrorVisible?: ((visible: boolean) => void) | undefined;
}

interface ErrorPopupProps {
  error: ErrorPopupData;
  buttonLabel: string;
  /**
   * Missing where the row has no action, as for DeviceNotSupported.
   */
  onClose?: () => void;
  /**
   * Present for a restart on a launcher without hands-free authentication. AppErrorPopups takes
   * its presence as a sign that there is no room for signing out.
   */
  onRetry?: () => void;
}

/** Texts are given by their keys. */
interface Row {
  /**
   * Without one the title is common.error.
   */
  title?: string;
  message: string;
  icon?: IconType;
  button: string;
  /** Without one the popup has no buttons. */
  action?: 'forceRelogin' | 'reinitialize' | 'logout' | 'restart';
}

const configurationError = (name: string): Row => ({
  title: `configError.${name}.title`,
  message: `configError.${name}.message`,
  icon: IconType.ErrorConfiguration,
  button: 'common.tryAgain',
  action: 'restart',
});
const sessionEnded: Row = {
  message: 'logoutPopup.refreshTokenNotUsable',
  button: 'common.ok',
  action: 'forceRelogin',
};
/**
 * Also the base of the fallback in getErrorPopupProps, which sets the action anew.
 */
const backToLogin: Row = {message: 'logoutPopup.defaultMessage', button: 'common.ok', action: 'logout'};

/** Null for the errors that have popups of their own. */
const applicationErrors: Partial<Record<ErrorType, Row | null>> = {
  [ErrorType.RemoteZvfdNotFound]: configurationError('remoteZvfdNotFound'),
  [ErrorType.RemoteZvfdValidationFailed]: configurationError('remoteZvfdValidationFailed'),
  [ErrorType.RemoteZvfdUnknownError]: configurationError('remoteZvfdUnknownError'),
  [ErrorType.InitializationFailed]: {
    message: 'common.unexpectedError',
    button: 'common.tryAgain',
    action: 'restart',
  },
  [ErrorType.SSOUnavailableError]: {
    title: 'credentials.connectionProblem',
    message: 'credentials.backOfficeOffline',
    button: 'common.tryAgain',
    action: 'reinitialize',
  },
  [ErrorType.SSORefreshTokenUnauthorized]: sessionEnded,
  [ErrorType.SSORefreshTokenExpired]: sessionEnded,
  [ErrorType.BOInvalidCustomerID]: backToLogin,
  [ErrorType.BOInvalidAuthentication]: backToLogin,
  [ErrorType.SSOUnauthorized]: backToLogin,
  [ErrorType.MainProfileNotFound]: {
    title: 'mainProfileNotFound.title',
    message: 'mainProfileNotFound.message',
    button: 'common.tryAgain',
    action: 'reinitialize',
  },
  [ErrorType.DeviceNotSupported]: {
    title: 'deviceNotSupported.title',
    message: 'deviceNotSupported.message',
    button: 'common.ok',
  },
  [ErrorType.DeviceUnregistered]: null,
  [ErrorType.AccountNotActivated]: null,
};

const loginError = (message: string): Row => ({message, button: 'credentials.tryAgain', action: 'logout'});
const offline: Row = {...loginError('credentials.backOfficeOffline'), title: 'credentials.connectionProblem'};

/**
 * Some types, such as SSOUnavailableError, are in applicationErrors too; getAllErrorPopupProps
 * then takes the row from here. AccountNotActivated gets a popup in this way, although its entry
 * there is null.
 */
const loginErrors: Partial<Record<ErrorType, Row>> = {
  [ErrorType.SSODeviceNotRegisteredOrAlreadyActivated]: {
    ...loginError('logoutPopup.deviceNotRegisteredOrAlreadyActivated'),
    action: 'forceRelogin',
  },
  [ErrorType.LoginError]: loginError('common.invalidCredentials'),
  [ErrorType.SSONoCredentials]: loginError('common.invalidCredentials'),
  [ErrorType.SSOUnauthorized]: loginError('common.invalidCredentials'),
  [ErrorType.BOUnavailableError]: offline,
  [ErrorType.NetworkRequestFailed]: offline,
  [ErrorType.SSOUnavailableError]: offline,
  [ErrorType.SSOConfigurationNotAccessible]: offline,
  [ErrorType.SSOTokenEndpointNotAccessible]: offline,
  [ErrorType.SSOUserInfoNotAccessible]: offline,
  [ErrorType.SSOCustomerNotSubscribed]: loginError('credentials.customerNotSubscribed'),
  [ErrorType.SSOInvalidToken]: loginError('common.invalidToken'),
  [ErrorType.BOInvalidCustomerID]: loginError('boInvalidCustomerIDPopup.message'),
  [ErrorType.AccountNotActivated]: loginError('credentials.accountNotActivatedTitle'),
};

function getHandlers({action}: Row, args: Arguments): Pick<ErrorPopupProps, 'onClose' | 'onRetry'> {
  if (!action) return {};
  if (action !== 'restart') return {onClose: args[action]};
  // A launcher is the device's home screen: it must stay usable without the service.
  const {isLauncher, handsFreeAuthenticationEnabled} = mw.configuration;
  // With hands-free authentication a launcher gets the same single restart as other devices.
  if (!isLauncher || handsFreeAuthenticationEnabled) return {onClose: args.reinitialize};
  return {
    onRetry: args.reinitialize,
    // Both callbacks are optional, and closing skips the ones that the caller did not give.
    onClose: () => {
      args.setErrorVisible?.(false);
      args.showLoginScreen?.();
    },
  };
}

/**
 * A failed initialization also names its cause, if that is an instance of the imported Error:
 * InitializationFailed over NetworkRequestFailed gives both types joined by a colon. Other errors
 * give their type alone.
 */
const getErrorCode = ({type, cause}: Error) =>
  type === ErrorType.InitializationFailed && cause instanceof Error ? `${type}:${cause.type}` : type;

const describe = (row: Row, args: Arguments): ErrorPopupProps => ({
  error: {
    mwError: args.error,
    title: args.t(row.title ?? 'common.error'),
    message: args.t(row.message),
    subtitle: args.t('common.errorCode', {errorCode: getErrorCode(args.error)}),
    icon: row.icon,
    ...(!row.action && {actionsVisible: false}),
  },
  buttonLabel: args.t(row.button),
  ...getHandlers(row, args),
});

/** The popup of an error that stops the application. */
export function getErrorPopupProps(args: Arguments): ErrorPopupProps | null {
  // Null and undefined differ here: null, as for DeviceUnregistered, means no popup, and
  // undefined, as for HttpNotFound, means the fallback row. The check for null has to come before
  // the ?? below, which treats both alike.
  const row = applicationErrors[args.error.type];
  if (row === null) return null;
  return describe(
    row ?? {...backToLogin, action: mw.isConfigurationInitialized ? 'logout' : 'reinitialize'},
    args,
  );
}

/** The same where there is no form to show the errors of a login. */
export function getAllErrorPopupProps(args: Arguments): ErrorPopupProps | null {
  const row = loginErrors[args.error.type];
  return row ? describe(row, args) : getErrorPopupProps(args);
}
