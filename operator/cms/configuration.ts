import {randomBytes} from 'node:crypto';
import {day, guideReach} from '../catalogue/guide.ts';
import {authorities} from '../catalogue/ratings.ts';
import {here, hereBySocket} from '../http/answers.ts';
import type {TestRun} from '../run/TestRun.ts';
import {tenant} from '../services/session.ts';
import {clientId} from '../services/signOn.ts';

/** Signs the addresses of pictures; the client gets it with its configuration. */
export const imageKey = randomBytes(16).toString('hex');

const configurationService = {UXMURL: `${here}/bo`, UXMTenant: tenant};

const environment = {
  EnabledRemoteZVFD: false,
  BOType: 'CRV8',
  BOURL: `${here}/bo`,
  Tenant: tenant,
  SSOType: 'Ostreva',
  SSOURL: `${here}/sso`,
  SSOClientId: clientId,
  ...configurationService,
  LocationServiceURL: `${here}/geo`,
  ImageServiceSecurityKey: imageKey,
};

/** Every picture carries the name of its purpose, so each purpose asks for exactly that. */
const purposes = (...names: string[]) => Object.fromEntries(names.map(name => [name, [name]]));
const titlePictures = {
  ...purposes('vertical', 'horizontal', 'background'),
  tile: ['horizontal'],
  highlightedBannerTile: ['vertical'],
  promotionalBanner: ['background', 'horizontal'],
  movieFrameBackground: ['background', 'horizontal'],
};

const features = {
  UI: {
    MainMenuSlug: 'main-menu',
    UXMCustomerFeedbackSlug: 'feedback-page',
    HelpURL: 'https://help.kavrin.example',
    PasswordResetEnabled: true,
    AppStoreRedirectionBanner: {
      UXMAppStoreRedirectionSlug: 'app-store-page',
      AmazonAppStoreURI: 'https://tablet-store.example/kavrin-tv',
      AppleAppStoreURI: 'https://phone-store.example/kavrin-tv',
      GoogleAppStoreURI: 'https://app-store.example/kavrin-tv',
    },
    EnabledChangeEmail: true,
    EnabledAccountDeletion: true,
    EnabledNewMediaDetails: true,
    PicturesSelectionSchema: {
      Title: titlePictures,
      Series: titlePictures,
      Season: titlePictures,
      Event: titlePictures,
      LiveEvent: titlePictures,
      Sport: titlePictures,
      Channel: {...purposes('logo', 'horizontal', 'fastChannelBanner'), virtualChannelBanner: ['logo']},
    },
  },
  Languages: {AvailableUILanguages: ['en', 'de', 'es', 'fr', 'it', 'nl', 'pt', 'el', 'he', 'ru']},
  ParentalControl: {
    PCPolicy: 'RatingsBased',
    SupportedPCRatings: authorities,
    EnabledProtectAdultContentToggle: true,
  },
  ProfileSettings: {
    AvailableDateFormats: [
      {label: '', value: 'DD/MM/YYYY'},
      {label: '', value: 'MM/DD/YYYY'},
    ],
    AvailableTimeFormats: [
      {label: 'common.timeFormats.24h', value: 'HH:mm'},
      {label: 'common.timeFormats.12h', value: 'h:mm A'},
    ],
  },
  EPG: {EPGPastRange: guideReach / day, EPGFutureRange: guideReach / day},
  Debugging: {EnabledZvfdOverride: true},
  DeepLinking: {WebDeepLinkingEnabled: true},
  GuestBrowsing: {GuestBrowsingEnabled: true},
  Registration: {EnabledAccountRegistration: true},
  Playback: {CDNType: 'None', ADServerURLs: ['/streams/adverts/'], SettingBookmarkInterval: 60},
  Purchases: {VodPurchasesEnabled: true, VoucherRedemptionEnabled: true, SubscriptionPurchasesEnabled: true},
  Subscriptions: {
    EnabledSubscriptions: true,
    EnabledNonRecurringSubscriptions: true,
    EnabledVoucherSubscriptions: true,
    EnabledVoucherInRegistration: true,
    RedeemCodeEnabled: true,
    EnabledCheckSubscriptionState: true,
    EnabledRefunds: true,
  },
  Search: {SearchTabs: ['all', 'channels', 'movies', 'tv', 'reels'], SearchMinimumLength: 3},
  Reporting: {
    ReportingEnabled: true,
    ReportingURL: `${here}/bo/analytics/${tenant}`,
    ReportingURLForGuestBrowsing: `${here}/bo/analytics/${tenant}`,
  },
  Toolbox: {ToolboxEnabled: false, ToolboxEventsURL: `${here}/partner/v0/tracking/events`},
};

const backOfficeSelection = {
  DemoFeatures: {
    EnabledBOSelection: true,
    SelectableBO: [
      {code: 'Prod', name: 'Production'},
      {code: 'Staging', name: 'Staging'},
    ],
  },
};

/** Laid over the rest for the query back office, which has no shop of its own and no guests. */
const queryFace: Record<string, object> = {
  Environment: {
    BOType: 'CRV7',
    BOURL: `${here}/query`,
    SSOType: 'Vantor',
    SSOURL: `${here}/xml-sso`,
    SSOCustomerIDClaim: 'accountId',
    ImageServiceURL: `${here}/bo/dynamic-image-service`,
  },
  UI: {
    MainMenuSlug: null,
    PasswordResetEnabled: false,
    EnabledChangeEmail: false,
    EnabledAccountDeletion: false,
  },
  NotificationService: {NotificationsServerURL: `${hereBySocket}/NotificationServer/Connect`},
  EAS: {EnabledEas: true, EasType: 'USA'},
  PVR: {EnabledNPVR: true, AvailableGuardTimes: [5, 15], RecordingsRefreshDelayAfterUpdateAction: 1},
  Purchases: {VoucherRedemptionEnabled: false},
  Search: {SearchTabs: ['all', 'channels', 'movies', 'tv']},
  Subscriptions: Object.fromEntries(Object.keys(features.Subscriptions).map(name => [name, false])),
  GuestBrowsing: {GuestBrowsingEnabled: false},
};

/** Sections are merged key by key, as the client does it. */
const merged = (run: TestRun, own: Record<string, object>) => {
  const sections: typeof own = {...own, ...(run.settings.backOfficeSelection && backOfficeSelection)};
  const layers = [sections, run.settings.backOffice === 'query' ? queryFace : {}, run.configuration];
  const names = new Set(layers.flatMap(layer => Object.keys(layer)));
  return Object.fromEntries(
    [...names].map(name => [name, Object.assign({}, ...layers.map(layer => layer[name]))]),
  );
};

/** Sends a client to this operator, with every feature that it can show. */
export const deploymentOverride = (run: TestRun) =>
  run.settings.remoteConfiguration
    ? {Environment: {...configurationService, EnabledRemoteZVFD: true}}
    : merged(run, {Environment: environment, ...features});

/** What a client with remote configuration asks for; how to reach the operator it knows by then. */
export const remoteConfiguration = (run: TestRun) =>
  merged(run, {Environment: {...environment, EnabledRemoteZVFD: true}, ...features});
