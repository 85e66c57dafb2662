/*
 * Turns a failed account deletion call into the data of the error popup. The refusal's code
 * selects title and message, with a general text for everything else, and the icon and the
 * original error are added on top.
 */
import type {TFunction} from 'i18next';
import {IconType} from '@/components/kit/icons/IconType';
import type {ErrorPopupData} from '@/components/kit/popups';
import {Error} from '@/foundation/core/errors';
import {isDesktopBrowser, isMobileBrowser} from '@/foundation/platform';
import {toObject, toText} from '@/foundation/utils/json';
import {AccountDeletionErrorCode} from '@/mw/bo-proxy/bo/AccountDeletionErrorCode';

const texts = 'settings.accountDeletion.error';

export const isOnWebsite = isDesktopBrowser || isMobileBrowser;

/**
 * `Error` is the class imported from the app's core, not the global one, so a failure of another
 * kind never counts as a refusal, whatever its `code`.
 */
export const isRefusal = (failure: unknown, code: AccountDeletionErrorCode): failure is Error =>
  failure instanceof Error && failure.code === code;

function getWording(failure: unknown, t: TFunction): ErrorPopupData {
  if (isRefusal(failure, AccountDeletionErrorCode.SubscriptionNotCancelled)) {
    return {
      title: t(`${texts}.subscriptionNotCancelled.title`),
      message: t(`${texts}.subscriptionNotCancelled.${isOnWebsite ? 'message' : 'goToWebsite'}`),
    };
  }
  if (isRefusal(failure, AccountDeletionErrorCode.ThirdPartySubscriptionLinked)) {
    // `displayName` holds a translation key, so it is translated before it goes into the title.
    // Without a usable name the title falls back to the one for subscriptions not yet cancelled,
    // while the message stays specific to linked ones.
    const storeKey = toText(toObject(failure.extra)['displayName']);
    return {
      // The back office does not always name the store.
      title: storeKey
        ? t(`${texts}.externalSubscriptionLinked.title`, {store: t(storeKey)})
        : t(`${texts}.subscriptionNotCancelled.title`),
      message: t(`${texts}.externalSubscriptionLinked.message`),
    };
  }
  return {title: t(`${texts}.other.title`), message: t(`${texts}.other.message`)};
}

/**
 * `mwError` keeps the code within reach of `useAccountDeletionErrorPopupAction`, which checks it
 * again. It stays undefined for failures that aren't an app `Error`.
 */
export const mapAccountDeletionErrorToPopupError = (failure: unknown, t: TFunction): ErrorPopupData => ({
  ...getWording(failure, t),
  icon: IconType.ErrorLimitation,
  mwError: failure instanceof Error ? failure : undefined,
});
