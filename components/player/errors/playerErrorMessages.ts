/*
 * Translates an error type into the texts that the viewer sees. A table maps types to rows of
 * translation keys, and describePlayerError looks up the row, translates it and adds the error
 * code unless the row hides it. Several types share one row where the viewer needs no finer
 * distinction.
 */
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {i18n} from '@/i18n/engine';

export interface PlayerErrorMessage {
  /**
   * Already translated, unlike the title of a Row, which is a key.
   */
  title: string;
  /** The line with the error code. */
  subtitle?: string | undefined;
  message: string;
  type: ErrorType;
}

interface Row {
  title: string;
  message: string;
  /**
   * Leaves out both the subtitle and the errorCode handed to the caller.
   */
  hidesCode?: true;
}

/**
 * The title is the common one and only the message varies: general('hdcpError') gives the message
 * key playbackError.hdcpError.
 */
const general = (message: string): Row => ({
  title: 'playbackError.title',
  message: `playbackError.${message}`,
});
/**
 * Title and message both belong to the name: named('noSignal') gives playbackError.noSignal.title
 * and playbackError.noSignal.message.
 */
const named = (name: string): Row => ({
  title: `playbackError.${name}.title`,
  message: `playbackError.${name}.message`,
});

const unexpected = general('unexpectedErrorTitle');
const requestFailed = general('networkRequestFailed.message');
const timeout = general('httpTimeout.message');
const offline: Row = {
  title: 'common.noInternetConnectionTitle',
  message: 'common.noInternetConnectionMessage',
};

/**
 * Being Partial, the table compiles without a row for a new ErrorType, and that error then stays
 * hidden from the viewer. Two types may share texts and still differ in the code: both session
 * error and unavailable content say accessDenied, but only the latter shows its code.
 */
const rows: Partial<Record<ErrorType, Row>> = {
  [ErrorType.BPKNoUrl]: unexpected,
  [ErrorType.PlaybackSessionError]: {...named('accessDenied'), hidesCode: true},
  [ErrorType.NetworkRequestFailed]: requestFailed,
  [ErrorType.SSOTokenEndpointNotAccessible]: requestFailed,
  [ErrorType.SSOConfigurationNotAccessible]: requestFailed,
  [ErrorType.SSOUserInfoNotAccessible]: requestFailed,
  [ErrorType.HttpTimeout]: timeout,
  [ErrorType.SSOTokenEndpointNotResponding]: timeout,
  [ErrorType.SSOConfigurationNotResponding]: timeout,
  [ErrorType.SSOUserInfoNotResponding]: timeout,
  [ErrorType.HttpNotFound]: general('httpNotFound.message'),
  [ErrorType.BOServerError]: offline,
  [ErrorType.PlaybackEntitlementIssue]: named('noAuthorization'),
  [ErrorType.PlaybackSessionExpired]: named('noAuthorization'),
  [ErrorType.PlaybackLocationForbidden]: named('locationForbidden'),
  [ErrorType.PlaybackVPNForbidden]: named('vpnForbidden'),
  [ErrorType.PlaybackTooManyConcurrentSessions]: named('concurrencyLimitation'),
  [ErrorType.NativePlayerNoDVBSignal]: {...named('noSignal'), hidesCode: true},
  [ErrorType.NativePlayerHdcpError]: general('hdcpError'),
  [ErrorType.NativePlayerError]: unexpected,
  [ErrorType.PlaybackSessionInvalidContent]: named('invalidContent'),
  [ErrorType.PlaybackSessionGeneralError]: named('sessionGeneralError'),
  [ErrorType.PlaybackSessionNoAsset]: named('sessionNoAsset'),
  [ErrorType.PlaybackSessionContentNotPlayable]: named('sessionContentNotPlayable'),
  [ErrorType.PlaybackSessionContentNotAvailable]: named('accessDenied'),
  [ErrorType.PlaybackSourceMissing]: named('sourceMissing'),
  [ErrorType.PlaybackSourceError]: named('sourceError'),
  [ErrorType.PlaybackSourceCorrupted]: named('sourceCorrupted'),
  [ErrorType.PlaybackDecodingError]: named('sourceCorrupted'),
  [ErrorType.PlaybackFormatNotSupported]: named('sourceCorrupted'),
  [ErrorType.PlaybackChannelNotAvailable]: named('channelNotAvailable'),
  [ErrorType.PlaybackNoChannelsAvailable]: named('noChannelsAvailable'),
  [ErrorType.PlaybackSessionNoContent]: named('sessionNoContent'),
  [ErrorType.PlaybackMetadataCorrupted]: named('sourceMetadataCorrupted'),
  [ErrorType.PlaybackSourceNotPlayable]: named('sourceNotAvailable'),
  [ErrorType.NetworkNoConnection]: offline,
  [ErrorType.PlaybackNotViewableOnDevice]: named('notViewableOnDevice'),
};

/** Nothing for the errors of which the viewer is not told. */
export function describePlayerError(
  type: ErrorType,
): {errorMessage: PlayerErrorMessage; errorCode: string | undefined} | undefined {
  const row = rows[type];
  if (!row) return undefined;
  const errorCode = row.hidesCode ? undefined : String(type);
  // A hidden code makes the subtitle undefined, and the banner then skips that line.
  const subtitle = errorCode && i18n.t('common.errorCode', {errorCode});
  // Translation happens at this call, so a message already handed out keeps its language.
  return {errorCode, errorMessage: {title: i18n.t(row.title), subtitle, message: i18n.t(row.message), type}};
}
