/*
 * Builds a back-office adapter whose operations fail with an error that names the operation. Two
 * lists of names are turned into functions, one for operations that throw at once and one for
 * those that return a rejected promise; the few with an answer of their own are written out after
 * them. The result is laid over an event emitter, so that listeners can be added as on a real
 * adapter. A single instance is made when the module loads, and each caller gets that one.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {EventEmitter} from '@/foundation/events';
import type {BackOfficeOperations, BOAdapter} from './BOAdapter';
import type {BOEventPayloads} from './BOEvent';
import {accountOperationNames, downloadOperationNames} from './operationNames';

const hint =
  'InvalidBO, You should not see this message. This clearly indicates bug in the app code. ' +
  'Please investigate it, boProxy must be initialized first.';

/**
 * `Error` is the app's own class from the import, not the global one, and takes the type before
 * the message. For example, failure('search') has the type NotImplemented and a message that
 * starts with "search: InvalidBO".
 */
const failure = (operation: string, type = ErrorType.NotImplemented) =>
  new Error(type, `${operation}: ${hint}`);

/**
 * For operations whose result is not a promise, such as the iterator of getContent. The error
 * reaches the caller during the call itself, so a catch handler on a returned value would never
 * see it.
 */
const throwing = (operation: string) => (): never => {
  throw failure(operation);
};

/**
 * The promise is made inside the function, at the call. One made while the table is built would be
 * a rejection that nobody handles as soon as the module loads.
 */
const rejecting = (operation: string) => (): Promise<never> => Promise.reject(failure(operation));

/**
 * Turns each(['search'], throwing) into an object with one function, `search`, that throws under
 * its own name. Object.fromEntries loses the exact keys, hence the cast, which gives them back to
 * the type checker.
 */
const each = <Name extends string, Operation>(names: readonly Name[], make: (name: Name) => Operation) =>
  Object.fromEntries(names.map(name => [name, make(name)])) as Record<Name, Operation>;

/**
 * `as const` keeps the names as literal types. That lets the compiler report a required operation
 * of BackOfficeOperations that is neither in a list nor written out below; a superfluous name in a
 * list is not reported, because it arrives through a spread.
 */
const throwingOperations = [
  'getPlaybackSessionManager',
  'getNotificationsManager',
  'generateCpeId',
  'getPinProtectionLevel',
  'isPurchasePinSupported',
  'getPurchaseAuthorizationMethod',
  'getWatchlistMediaInfo',
  'getPictureUrl',
  'getOwned',
  'getContent',
  'getSeriesEpisodesById',
  'getSeasonEpisodesById',
  'search',
  'isSeenFilterAvailable',
  'getAvailableVODSortOptions',
  'getChannelsByIds',
] as const;

/**
 * An operation that returns a promise belongs here and not in the list above, so that callers who
 * handle failure on the promise get to see it.
 */
const rejectingOperations = [
  'setParameters',
  'sendLocation',
  'getToken',
  'getProfiles',
  'createProfile',
  'deleteProfile',
  'setNameForProfile',
  'setPinForProfile',
  'setDataForProfile',
  'getAvatars',
  'getAvatarById',
  'getDefaultAvatar',
  'setAvatar',
  'verifyProfilePin',
  'setPurchasePin',
  'verifyPurchasePin',
  'addMediaToWatchList',
  'removeMediaFromWatchList',
  'getWatchList',
  'getRecommendations',
  'removeAssetFromContinueWatching',
  'getContinueWatching',
  'getFakeVodRecommendationsSource',
  'getWatchedMoviesRecommendations',
  'getWatchedGenresRecommendations',
  'getChannels',
  'getEPG',
  'getEventById',
  'getLiveEventById',
  'getChannelUrls',
  'getPPVEventsState',
  'addChannelToFavorites',
  'removeChannelFromFavorites',
  'getPage',
  'getMenu',
  'getMainMenu',
  'getUnauthenticatedMainMenu',
  'getStyling',
  'getAvailableUILanguages',
  'getDefaultUILanguage',
  'getTranslations',
  'getCAPMessage',
  'getSoftlinkTitle',
  'getSoftlinkCategory',
  'createPlaybackSession',
  'keepAlivePlaybackSession',
  'geoLocationPlaybackCheck',
  'deletePlaybackSession',
  'getTitleById',
  'getReelById',
  'getSeriesById',
  'getSeriesSeasonsById',
  'getEpisodeById',
  'getRecommendedEpisode',
  'updateMedia',
  'setBookmark',
  'deleteBookmark',
  'getEntitledProducts',
  'getMediaByIds',
  'getProductById',
  'getAssetById',
  'getNPVRQuota',
  'scheduleRecording',
  'deleteRecordings',
  'cancelRecordings',
  'resumeRecordings',
  'getRecordings',
  'getAllRecordingsCacheData',
  'getRecordingsStatus',
  'getIsRecorded',
  'getCustomer',
  'registerDevice',
  'unregisterDevices',
  'getDevices',
  'setConsent',
  'getConsentList',
  'getConsentInfoList',
  ...accountOperationNames,
  ...downloadOperationNames,
  'purchase',
  'getPaymentMethods',
  'deleteCustomerPaymentMethods',
  'getOrderList',
  'cancelOrder',
  'startRepayment',
  'getPaymentStatus',
  'getStripePublicKey',
  'getCustomerPaymentMethodById',
  'getCustomerPaymentMethods',
  'getStripeClientSecret',
  'getAdyenConfiguration',
  'confirmAdyenPayment',
  'getAddCustomerPaymentMethodUrl',
  'addCustomerPaymentMethod',
  'createOrder',
  'getOrderById',
  'getProducts',
  'getSubscriptions',
  'getUserSubscriptions',
  'getUserSubscriptionsWithPaymentInfo',
  'getCurrentMainUserSubscriptions',
  'getSubscriptionById',
  'getMainSubscription',
  'getUserSubscriptionPaymentStatus',
  'startSubscription',
  'updateSubscription',
  'redeemUserSubscriptionVoucher',
  'revokeSubscription',
  'unrevokeSubscription',
  'getProration',
  'updateSubscriptionPaymentMethod',
  'payForSubscriptionBilling',
  'getSubscriptionPayments',
  'getSubscriptionsPaymentInfo',
  'getUnsubscribePreview',
  'unsubscribeSubscription',
  'getVoucher',
  'getVoucherDetails',
] as const;

/**
 * The lists are spread first, so a function written out below wins over a list entry of the same
 * name.
 */
const operations: BackOfficeOperations = {
  ...each(throwingOperations, throwing),
  ...each(rejectingOperations, rejecting),

  // Written out to put the id into the message: for '7' it starts with "getProfile 7:".
  getProfile: id => Promise.reject(failure(`getProfile ${id}`)),
  // Throws instead of answering false, which would look like a back office that lacks the feature.
  isFeatureSupported: feature => {
    throw new Error(ErrorType.NotImplemented, `isFeatureSupported: ${feature} ${hint}`);
  },
  // Gives an empty title instead of failing, so a caller can go on without one.
  getSwimlaneDynamicTitle: () => '',
  // The type differs from the usual NotImplemented, so a caller that checks the type can tell this
  // case apart.
  renewPlaybackSession: () => Promise.reject(failure('renewPlaybackSession', ErrorType.NotSupported)),
  // Carries the type alone, without the hint; the test expects an empty message.
  unsubscribe: () => Promise.reject(new Error(ErrorType.NotImplemented)),

  // Known under these names to whoever searches the logs.
  getLiveEventsStatuses: rejecting('getLiveEventStatus'),
  updateRecording: rejecting('updateRecordings'),
  getFavoriteChannels: rejecting('getChannelLists'),
  getUserSubscriptionsBySubscriptionId: rejecting('getUserSubscriptionsById'),
  getRemovableCards: rejecting('getRemovableStripeCards'),
};

/**
 * The operations become own properties of the emitter, so one named like an emitter method would
 * hide that method. Listeners stay registered across calls of getInstance, since the object is
 * shared.
 */
const instance: BOAdapter = Object.assign(new EventEmitter<BOEventPayloads>(), operations);

/** Stands in while no back office is set up: every operation fails, no event is ever sent. */
export const InvalidBO = {getInstance: (): BOAdapter => instance};
