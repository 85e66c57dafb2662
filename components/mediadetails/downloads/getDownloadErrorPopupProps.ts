/*
 * Maps the error type of a failed download to a translated title and message, plus a flag that
 * asks for a logout.
 */
import {ErrorType} from '@/foundation/core/errors';

/**
 * Partial on purpose: a type that is absent here falls back to the 'generic' texts.
 */
const textGroups: Partial<Record<ErrorType, string>> = {
  [ErrorType.BOInvalidAuthentication]: 'boInvalidAuthentication',
  [ErrorType.DownloadDevicesLimit]: 'downloadDevicesLimit',
  [ErrorType.DownloadDeviceAndProviderLimit]: 'downloadDeviceAndProviderLimit',
  [ErrorType.DownloadDeviceLimit]: 'downloadDeviceLimit',
  [ErrorType.DownloadTitleLimit]: 'downloadTitleLimit',
  [ErrorType.PlaybackLocationForbidden]: 'playbackLocationForbidden',
  [ErrorType.PlaybackVPNForbidden]: 'playbackVPNForbidden',
  [ErrorType.PlaybackEntitlementIssue]: 'playbackEntitlementIssue',
};

/** What to tell of a download that could not start, and whether closing that signs the viewer out. */
export function getDownloadErrorPopupProps(type: ErrorType, t: (key: string) => string) {
  // DownloadTitleLimit, for instance, gives `download.errors.downloadTitleLimit.title`.
  const group = `download.errors.${textGroups[type] ?? 'generic'}`;
  return {
    title: t(`${group}.title`),
    message: t(`${group}.message`),
    logout: type === ErrorType.BOInvalidAuthentication,
  };
}
