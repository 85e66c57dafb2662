/*
 * Turns calls to the back office into request descriptors; the builders here send nothing
 * themselves. `read`, `remove` and `write` fix service, method, path and body, and small option
 * objects spread in behind them add query parameters, headers, secrecy or a retry limit. Values
 * from callers enter a path through pathSegment, or escapedPathSegment if already escaped, so they
 * cannot add segments. The options are merged by a shallow spread: two that both set `otherParams`
 * or both set `queryParams` must not be combined, as the later one would replace the earlier.
 */
import {encode} from '@/foundation/core/encoding';
import {ErrorType} from '@/foundation/core/errors';
import {escapedPathSegment, pathSegment} from '@/foundation/core/urls';
import {
  HttpMethods,
  type CRV8RequestDescriptor,
  type PublicEndpoint,
  type QueryValue,
} from '@/foundation/http';
import {mw} from '@/mw/mw';
import {sendAnalytics} from '@/mw/reporting/sendAnalytics';
import {CRV8Endpoint} from './CRV8Endpoint';
import {CRV8Service} from './CRV8Service';

/**
 * DeviceManager is here the back-office service of that name, not the class from
 * '@/foundation/device'.
 */
const {
  Accounts,
  CatalogueSearch,
  ConcurrencyControl,
  DeviceManager,
  DownloadManager,
  Payments,
  Playback,
  Shop,
  ViewerActivity,
  Vouchers,
} = CRV8Service;
const {GET, POST, PUT, PATCH, DELETE} = HttpMethods;

type Id = string | number;
type Headers = Record<string, string>;
type QueryParams = Record<string, QueryValue>;
type Body = object;
/**
 * What a builder may add to a descriptor. The four fields that read, remove and write set
 * themselves are left out, so the type keeps an option object from replacing them.
 */
type Rest = Omit<CRV8RequestDescriptor, 'api' | 'method' | 'query' | 'body'>;

/**
 * `rest` may be undefined, and spreading undefined adds no keys.
 */
const read = (api: CRV8Service, query: string, rest?: Rest): CRV8RequestDescriptor => ({
  api,
  method: GET,
  query,
  ...rest,
});

const remove = (api: CRV8Service, query: string, rest?: Rest): CRV8RequestDescriptor => ({
  api,
  method: DELETE,
  query,
  ...rest,
});

/** Without a body only the content type goes along. */
const write = (
  method: HttpMethods,
  api: CRV8Service,
  query: string,
  body?: Body,
  rest?: Rest,
): CRV8RequestDescriptor => ({api, method, query, body: body ? JSON.stringify(body) : '', ...rest});

/** Pins, passwords, codes, tokens and payment data never reach a log. */
const secret: Rest = {secret: true};

/**
 * Set on requests that go alongside playback: the position, the recently watched entry, the end of
 * a stream and the location check.
 */
const unattended: Rest = {isUnattended: true};

/**
 * Without headers the result is an empty object, so the descriptor gets no `otherParams` key at
 * all.
 */
const withHeaders = (additionalHeaders?: Headers): Rest =>
  additionalHeaders ? {otherParams: {additionalHeaders}} : {};

/**
 * For what must not happen twice. After a lost answer nobody knows whether it has happened; a refused token
 * tells that it has not.
 */
const once = (additionalHeaders?: Headers): Rest => ({
  otherParams: {
    // The limit depends on the error: for BOInvalidAuthentication it is ssoTokenMaxRetries, for
    // any other, such as a lost connection, 0. The configuration is read when the function is
    // called, not when the descriptor is built.
    maxRetries: ({type}) =>
      type === ErrorType.BOInvalidAuthentication ? mw.configuration.ssoTokenMaxRetries : 0,
    ...(additionalHeaders && {additionalHeaders}),
  },
});

const withQuery = (queryParams: QueryParams): Rest => ({queryParams});

/**
 * A missing or empty id leaves the parameter out altogether. Do not spread this next to withQuery,
 * since both set `queryParams`.
 */
const ofProfile = (profileId?: string): Rest => (profileId ? {queryParams: {profileId}} : {});

const downloadsPath = (deviceId: string): string => `public/devices/${pathSegment(deviceId)}`;

/**
 * Device 'd' and asset 'a' give public/devices/d/downloads/assets/a.
 */
const downloadPath = (deviceId: string, assetId: string): string =>
  `${downloadsPath(deviceId)}/downloads/assets/${pathSegment(assetId)}`;

/**
 * An undefined deviceId vanishes in JSON.stringify, so the field device_id is then not sent.
 */
const streamUse = (streamId: string, assetId: string, deviceId?: string): Body => ({
  external_stream_id: streamId,
  device_id: deviceId,
  asset_uid: assetId,
});

/**
 * In the catalogue a path is public unless it begins with the user context: reading an asset is
 * public, reading channels, the guide or the watch list is not. A service that is not listed has
 * no public paths.
 */
const publicEndpoints: PublicEndpoint[] = [
  {api: CatalogueSearch, isQueryPublic: query => !query.startsWith(CRV8Endpoint.PublicUserContext)},
];

/** Every request to the back office, as a builder of its descriptor. */
export const CRV8Api = {
  publicEndpoints,
  /** The image service's place under the back office's address. */
  DynamicImageService: CRV8Service.DynamicImageService,

  // Profiles and account
  getProfiles: () => read(Accounts, CRV8Endpoint.Profiles),
  // A repeat after a lost answer could leave two profiles, so once() limits it.
  createProfile: (profile: Body) => write(POST, Accounts, CRV8Endpoint.Profiles, profile, once()),
  updateProfile: (profileId: string, changes: Body) =>
    write(PATCH, Accounts, `${CRV8Endpoint.Profiles}/${pathSegment(profileId)}`, changes, once()),
  deleteProfile: (profileId: string) =>
    remove(Accounts, `${CRV8Endpoint.Profiles}/${pathSegment(profileId)}`),
  // The pin travels in the body and not in the address, and the mark keeps the request out of the
  // log.
  verifyProfilePin: (pin: string) => write(POST, Accounts, CRV8Endpoint.CheckPin, {pin}, secret),

  getAccount: () => read(Accounts, 'accounts', secret),
  updateAccount: (account: Body) => write(PUT, Accounts, 'accounts', account, secret),
  validateAccount: (account: Body) =>
    write(POST, Accounts, `accounts/${CRV8Endpoint.Validate}`, account, secret),
  getRegistrationConfiguration: () => read(Accounts, CRV8Endpoint.RegistrationConfiguration),
  // `flexible: true` stands after the spread, so a value given by the caller is overridden.
  // `secret` and `once()` set different keys and can therefore be merged.
  registerAccount: (account: Body) =>
    write(POST, Accounts, 'accounts', {...account, flexible: true}, {...secret, ...once()}),
  registrationComplete: () => write(POST, Accounts, CRV8Endpoint.RegistrationComplete),
  // A GET by method, but one that confirms the account, which `isAction` marks. Both keys are part
  // of the path, so the path needs the same secrecy as a body with a password.
  activateAccount: (firstKey: string, secondKey: string) =>
    read(Accounts, `accounts/${pathSegment(firstKey)}/${CRV8Endpoint.Confirm}/${pathSegment(secondKey)}`, {
      ...secret,
      isAction: true,
      maxRetries: () => 0,
    }),
  sendAccountActivationNotification: (emailOrUsername: string) =>
    write(POST, Accounts, `accounts/${CRV8Endpoint.SendConfirmationNotification}`, {emailOrUsername}),

  resetPassword: (emailOrUsername: string) =>
    write(POST, Accounts, `accounts/${CRV8Endpoint.ForgotPassword}`, {emailOrUsername}),
  /** Never repeated: a refused token stays refused. */
  setPassword: (password: string, token: string) =>
    write(
      POST,
      Accounts,
      `accounts/${CRV8Endpoint.ForgotPassword}/${pathSegment(token)}`,
      {password},
      {...secret, otherParams: {maxRetries: () => 0}},
    ),
  // `undefined` holds the place of the body so that the options can follow; `write` then sends an
  // empty string.
  requestEmailChange: () => write(POST, Accounts, `accounts/${CRV8Endpoint.ChangeEmail}`, undefined, once()),
  verifyChangeEmailCode: (code: string) =>
    write(POST, Accounts, `accounts/${CRV8Endpoint.VerifyChangeEmailCode}`, {code}, secret),
  verifyNewEmail: (email: string, code: string) =>
    write(POST, Accounts, `accounts/${CRV8Endpoint.VerifyNewEmail}`, {email, code}, {...secret, ...once()}),
  confirmChangeEmail: (token: string) =>
    write(POST, Accounts, `accounts/${CRV8Endpoint.ConfirmChangeEmail}`, {token}, {...secret, ...once()}),
  requestAccountDelete: () => write(POST, Accounts, CRV8Endpoint.RequestAccountDelete, undefined, once()),
  deleteAccount: (code: string) =>
    write(POST, Accounts, CRV8Endpoint.AccountDelete, {code}, {...secret, ...once()}),

  // What the viewer does
  addMediaToWatchList: (profileId: string, mediaId: string, mediaType: string) =>
    write(POST, ViewerActivity, CRV8Endpoint.Favourites, {mediaId, mediaType}, withQuery({profileId})),
  removeMediaFromWatchList: (profileId: string, mediaId: string) =>
    remove(ViewerActivity, `${CRV8Endpoint.Favourites}/${pathSegment(mediaId)}`, withQuery({profileId})),
  // The list is read from the catalogue service, while additions and removals go to
  // ViewerActivity. Both sides have to be given the same profile.
  getWatchList: (profileId: string, paging: QueryParams, headers?: Headers) =>
    read(CatalogueSearch, `${CRV8Endpoint.PublicUserContext}/${CRV8Endpoint.Favourites}`, {
      queryParams: {profileId, ...paging},
      ...withHeaders(headers),
    }),
  // Takes the inner parameters out of ofProfile and adds the paging to them; a second
  // `queryParams` beside a spread ofProfile would drop the profile. Without a profile only size
  // and page remain.
  getRecentlyWatchedItems: (profileId: string | undefined, size: number, page: number) =>
    read(CatalogueSearch, `${CRV8Endpoint.PublicUserContext}/${CRV8Endpoint.RecentlyWatched}`, {
      queryParams: {...ofProfile(profileId).queryParams, size, page},
    }),
  getBookmark: (profileId: string | undefined, mediaId: string) =>
    read(ViewerActivity, `${CRV8Endpoint.PlaybackProgress}/${pathSegment(mediaId)}`, ofProfile(profileId)),
  // Fractions are cut off, never rounded up: 123.9 is sent as 123, so the stored position does not
  // lie beyond the point reached. A PUT that is repeated writes the same position again, which is
  // why once() is not needed.
  setBookmark: (mediaId: string, profileId: string | undefined, position: number) =>
    write(
      PUT,
      ViewerActivity,
      `${CRV8Endpoint.PlaybackProgress}/${pathSegment(mediaId)}`,
      {progress: Math.floor(position)},
      {...unattended, ...ofProfile(profileId)},
    ),
  mediaRecentlyWatched: (mediaId: string, profileId?: string) =>
    write(
      POST,
      ViewerActivity,
      CRV8Endpoint.RecentlyWatched,
      {mediaId},
      {...unattended, ...ofProfile(profileId)},
    ),
  // The boolean becomes a word: true is sent as 'accept' and false as 'reject'. A refusal is thus
  // an action of its own and not the absence of one.
  setConsent: (profileId: string, consentSlug: string, accepted: boolean) =>
    write(
      POST,
      ViewerActivity,
      `${CRV8Endpoint.Consent}/${pathSegment(consentSlug)}`,
      {action: accepted ? 'accept' : 'reject'},
      withQuery({profileId}),
    ),
  getConsent: (profileId: string, consentSlug: string) =>
    read(ViewerActivity, `${CRV8Endpoint.Consent}/${pathSegment(consentSlug)}`, withQuery({profileId})),
  getConsentInfoList: (profileId: string) =>
    read(ViewerActivity, CRV8Endpoint.Consent, withQuery({profileId})),

  // Playback
  createPlaybackSession: (ticketRequest: Body) =>
    write(POST, Playback, `playback/${CRV8Endpoint.Ticket}`, ticketRequest, secret),
  sendConcurrencyControl: (streamId: string, assetId: string, deviceId?: string) =>
    write(POST, ConcurrencyControl, 'concurrency-control', streamUse(streamId, assetId, deviceId)),
  // Goes through `write` although it is a DELETE, because the stream is named in the body and
  // `remove` takes none.
  deletePlaybackSession: (streamId: string, assetId: string, deviceId?: string) =>
    write(
      DELETE,
      ConcurrencyControl,
      'concurrency-control',
      streamUse(streamId, assetId, deviceId),
      unattended,
    ),
  geoLocationPlaybackCheck: (assetId: string) =>
    write(POST, Playback, `playback/${CRV8Endpoint.GeoLocationCheck}`, {assetId}, unattended),
  getLiveEventsStatuses: (assetIds: string[], clientMetadata: Body) =>
    write(POST, Playback, CRV8Endpoint.LiveEventStatus, {assetIds, clientMetadata}),

  // Catalogue
  getAssetById: (assetId: string, language?: string, headers?: Headers) =>
    read(CatalogueSearch, `${CRV8Endpoint.PublicAsset}/${pathSegment(assetId)}`, {
      ...(language && withQuery({language})),
      ...withHeaders(headers),
    }),
  // A POST that only reads: the ids go as a JSON array in the body, so a long list does not
  // lengthen the address. getProducts does the same.
  getMediaByIds: (ids: string[]) => write(POST, CatalogueSearch, CRV8Endpoint.AssetByUids, ids),
  getSeriesItemsPage: (assetId: string, queryParams: QueryParams, headers?: Headers) =>
    read(CatalogueSearch, `${CRV8Endpoint.PublicAsset}/${pathSegment(assetId)}/${CRV8Endpoint.Relations}`, {
      queryParams,
      ...withHeaders(headers),
    }),
  /** `phrase` comes escaped. */
  sendSearchQuery: (phrase: string, queryParams: QueryParams, headers?: Headers) =>
    read(CatalogueSearch, `${CRV8Endpoint.PublicPhrase}/${escapedPathSegment(phrase)}`, {
      queryParams,
      ...withHeaders(headers),
    }),
  // Each id is escaped by itself before the join, so ['films', 'a,b'] gives films,a%2Cb. A comma
  // inside an id stays distinct from the one that separates two ids.
  getContent: (filterIds: string[], queryParams: QueryParams, headers?: Headers) =>
    read(CatalogueSearch, `search/public/filter/${filterIds.map(pathSegment).join(',')}`, {
      queryParams,
      ...withHeaders(headers),
    }),
  getMoreLikeThis: (assetId: string, queryParams: QueryParams, headers?: Headers) =>
    read(CatalogueSearch, `${CRV8Endpoint.MoreLikeThis}/${pathSegment(assetId)}`, {
      queryParams,
      ...withHeaders(headers),
    }),
  // Channels lie under the user context, as does the guide below, so both requests need the
  // session although they go to the catalogue.
  getChannels: () => read(CatalogueSearch, `${CRV8Endpoint.PublicUserContext}/${CRV8Endpoint.Stations}`),
  getEPG: (queryParams: QueryParams) =>
    read(CatalogueSearch, `${CRV8Endpoint.PublicUserContext}/${CRV8Endpoint.Grid}`, {queryParams}),

  // Devices and downloads
  getDevices: () => read(DeviceManager, CRV8Endpoint.Devices),
  // The device's own id is sent under the name `uid`.
  registerDevice: ({id, name}: {id: string; name: string}) =>
    write(POST, DeviceManager, CRV8Endpoint.Devices, {uid: id, name}, once()),
  // Expects the id that the back office uses for the device, not the one that registerDevice sends
  // as `uid`.
  unregisterDevices: (backOfficeId: string) =>
    remove(DeviceManager, `${CRV8Endpoint.Devices}/${pathSegment(backOfficeId)}`),
  getDownloads: (deviceId: string) => read(DownloadManager, `${downloadsPath(deviceId)}/downloads`),
  // Deleting, starting and approving a download share one path and differ in the method alone:
  // DELETE, POST and PUT. A wrong method here would therefore still be a valid request for
  // something else.
  deleteDownload: (deviceId: string, assetId: string) =>
    remove(DownloadManager, downloadPath(deviceId, assetId)),
  startDownload: (deviceId: string, assetId: string) =>
    write(POST, DownloadManager, downloadPath(deviceId, assetId)),
  deleteAllDownloads: (deviceId: string) => remove(DownloadManager, downloadsPath(deviceId)),
  approveDownload: (deviceId: string, assetId: string) =>
    write(PUT, DownloadManager, downloadPath(deviceId, assetId)),

  // Products and orders
  getProductsWithOffersById: (assetId: string) =>
    read(Shop, `${CRV8Endpoint.Pricing}/${pathSegment(assetId)}`),
  getProducts: (productIds: Id[]) => write(POST, Shop, CRV8Endpoint.ProductsByIds, productIds),
  getProductById: (productId: Id) => read(Shop, `${CRV8Endpoint.Products}/${pathSegment(productId)}`),
  checkAssetAccess: (assetId: string) =>
    read(Shop, `${CRV8Endpoint.OrderAssetAccess}/${pathSegment(assetId)}`),
  getOwned: (queryParams: QueryParams) => read(Shop, CRV8Endpoint.MyLibrary, {queryParams}),
  getOrdersImpl: (queryParams: QueryParams) => read(Shop, CRV8Endpoint.OrdersForAccount, {queryParams}),
  getOrderById: (orderId: Id) => read(Shop, `${CRV8Endpoint.Order}/${pathSegment(orderId)}`),
  // After a lost answer a repeat could leave two orders, whereas a refused token proves that none
  // was made. The headers go through once() because withHeaders beside it would replace the retry
  // limit.
  createOrder: (order: Body, headers?: Headers) =>
    write(POST, Shop, CRV8Endpoint.Order, order, once(headers)),
  cancelOrder: (orderId: Id) => write(POST, Shop, `${CRV8Endpoint.OrderCancel}/${pathSegment(orderId)}`),
  // Names an existing order in the path, so sending it again cannot create a second one. It
  // therefore goes without once(), which lets a paid order be delivered although a first attempt
  // got lost.
  startPaymentProcess: (orderId: Id) =>
    write(PUT, Shop, `${CRV8Endpoint.Order}/${pathSegment(orderId)}/process`),
  purchaseByVoucher: (voucherCode: string, headers?: Headers) =>
    write(
      POST,
      Shop,
      `${CRV8Endpoint.RedeemVoucher}/${pathSegment(voucherCode)}`,
      {},
      {...secret, ...once(headers)},
    ),

  // Payments
  getPaymentMethods: () => read(Payments, CRV8Endpoint.PaymentsPublic),
  getPayment: (paymentId: Id) =>
    read(Payments, `${CRV8Endpoint.PaymentsPublic}/${pathSegment(paymentId)}`, secret),
  startPaymentTransaction: (payment: Body) =>
    write(POST, Payments, CRV8Endpoint.PaymentsPublic, payment, {...secret, ...once()}),
  // `type` is added only when it is given; otherwise the query has paymentSystem alone, as in
  // {paymentSystem: 'stripe'}.
  getCustomerPaymentMethods: (paymentSystem: string, type?: string) =>
    read(Payments, CRV8Endpoint.CustomerPaymentMethods, {
      ...secret,
      queryParams: {paymentSystem, ...(type && {type})},
    }),
  getCustomerPaymentMethod: (id: Id) =>
    read(Payments, `${CRV8Endpoint.CustomerPaymentMethods}/${pathSegment(id)}`, secret),
  // A repeat could store the same card twice. After a lost answer the caller has to find out
  // whether the method is there instead of sending it again.
  addCustomerPaymentMethod: (method: Body) =>
    write(POST, Payments, CRV8Endpoint.CustomerPaymentMethods, method, {...secret, ...once()}),
  deleteCustomerPaymentMethod: (id: Id) =>
    remove(Payments, `${CRV8Endpoint.CustomerPaymentMethods}/${pathSegment(id)}`),
  // The query is written into the path by hand. The return address is first put into Base64 and
  // then percent-encoded, because Base64 can contain `+`, which a query would turn into a space.
  getHypAddCustomerPaymentMethodUrl: (language: string, returnUrlPrefix: string) =>
    read(
      Payments,
      `${CRV8Endpoint.HypAddPaymentMethodUrl}?lang=${encodeURIComponent(language)}` +
        `&returnUrlPrefix=${encodeURIComponent(encode(returnUrlPrefix))}`,
      secret,
    ),
  getStripePublicKey: () => read(Payments, CRV8Endpoint.StripePublicKey),
  getAdyenConfiguration: (amount: number, currency: string) =>
    read(Payments, CRV8Endpoint.AdyenConfiguration, {...secret, queryParams: {amount, currency}}),
  confirmAdyenPayment: (confirmation: Body) =>
    write(POST, Payments, CRV8Endpoint.AdyenConfirmPayment, confirmation, {...secret, ...once()}),

  // Subscriptions
  getSubscriptions: () => read(Shop, CRV8Endpoint.PublicSubscription),
  getSubscriptionById: (subscriptionId: Id) =>
    read(Shop, `${CRV8Endpoint.PublicSubscription}/${pathSegment(subscriptionId)}`),
  getUserSubscriptions: () => read(Shop, CRV8Endpoint.UserSubscriptions),
  // The flag is sent as the string 'true' or not at all, so false and undefined give the same
  // request.
  getUserSubscriptionsBySubscriptionId: (subscriptionId: Id, allProducts?: boolean) =>
    read(
      Shop,
      CRV8Endpoint.UserSubscriptions,
      withQuery({subscriptionId, ...(allProducts && {allProducts: 'true'})}),
    ),
  /** Never repeated: a second start would charge the customer again. */
  startSubscription: (subscription: Body) =>
    write(POST, Payments, CRV8Endpoint.StartSubscription, subscription, {
      ...secret,
      otherParams: {maxRetries: () => 0},
    }),
  getSubscriptionsPaymentInfo: () => read(Payments, CRV8Endpoint.SubscriptionInfo, secret),
  getSubscriptionPayments: (queryParams: QueryParams) =>
    read(Payments, CRV8Endpoint.SubscriptionPayments, {...secret, queryParams}),
  updateSubscriptionPaymentMethod: (change: Body) =>
    write(POST, Payments, CRV8Endpoint.SubscriptionChangePayment, change, {...secret, ...once()}),
  // `paymentId` is taken out of the argument and put into the path, and what is left becomes the
  // body: {paymentId: 8, externalData: {a: 1}} sends {externalData: {a: 1}} to a path that ends in
  // /8.
  payForSubscriptionBilling: ({paymentId, ...payment}: {paymentId: Id; [field: string]: unknown}) =>
    write(POST, Payments, `${CRV8Endpoint.SubscriptionPayForBilling}/${pathSegment(paymentId)}`, payment, {
      ...secret,
      ...once(),
    }),
  getProration: (queryParams: QueryParams) =>
    read(Payments, CRV8Endpoint.ProrationPreview, {...secret, queryParams}),
  updateSubscription: (change: Body) =>
    write(POST, Shop, CRV8Endpoint.UpdateSubscriptions, change, {...secret, ...once()}),
  // The path names the subscription and the body holds the code, unlike purchaseByVoucher, where
  // the code is in the path. It needs the same secrecy and the same limit on repeats.
  redeemUserSubscriptionVoucher: (userSubscriptionId: Id, voucherCode: string) =>
    write(
      PATCH,
      Shop,
      `${CRV8Endpoint.UserSubscription}/${pathSegment(userSubscriptionId)}`,
      {voucherCode},
      {...secret, ...once()},
    ),
  // Opposite of unrevokeSubscription. Both name the subscription in the path and send no body, so
  // a repeat asks for the same state again.
  revokeSubscription: (userSubscriptionId: Id) =>
    write(PATCH, Shop, `${CRV8Endpoint.RevokeSubscriptions}/${pathSegment(userSubscriptionId)}`),
  unrevokeSubscription: (userSubscriptionId: Id) =>
    write(PATCH, Shop, `${CRV8Endpoint.RestoreSubscription}/${pathSegment(userSubscriptionId)}`),
  // The id goes into a query written by hand, so encodeURIComponent escapes it and not
  // pathSegment.
  getUnsubscribePreview: (userSubscriptionId: Id) =>
    read(
      Payments,
      `${CRV8Endpoint.UnsubscribePreview}?userSubscriptionId=${encodeURIComponent(userSubscriptionId)}`,
      secret,
    ),
  // Takes the token of a preview and no subscription id, so a preview has to come first.
  unsubscribeSubscription: (unsubscribePreviewToken: string) =>
    write(
      PATCH,
      Shop,
      CRV8Endpoint.UnsubscribeSubscription,
      {unsubscribePreviewToken},
      {...secret, ...once()},
    ),

  // Vouchers
  getVoucher: (voucherCode: string) =>
    read(Vouchers, `${CRV8Endpoint.Vouchers}/${pathSegment(voucherCode)}`, secret),
  // Posts the voucher data in the body, where getVoucher puts a single code into the path. Both
  // are secret, as either one reveals a code.
  getVoucherDetails: (voucher: Body) => write(POST, Vouchers, CRV8Endpoint.VouchersApply, voucher, secret),

  sendAnalytics,
};
