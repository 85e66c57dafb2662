import {randomBytes} from 'node:crypto';
import {authorities} from '../catalogue/ratings.ts';
import {here} from '../http/answers.ts';
import type {TestRun} from '../run/TestRun.ts';
import {tenant} from '../services/session.ts';
import {clientId} from '../services/signOn.ts';

/** Signs the addresses of pictures; the client gets it with its configuration. */
export const imageKey = randomBytes(16).toString('hex');

const environment = {
  EnabledRemoteZVFD: false,
  BOType: 'CRV8',
  BOURL: `${here}/bo`,
  Tenant: tenant,
  SSOType: 'Ostreva',
  SSOURL: `${here}/sso`,
  SSOClientId: clientId,
  UXMURL: `${here}/bo`,
  UXMTenant: tenant,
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
    PasswordResetEnabled: true,
    EnabledChangeEmail: true,
    EnabledAccountDeletion: true,
    PicturesSelectionSchema: {
      Title: titlePictures,
      Series: titlePictures,
      Season: titlePictures,
      Event: titlePictures,
      Channel: {...purposes('logo', 'fastChannelBanner'), virtualChannelBanner: ['logo']},
    },
  },
  Languages: {AvailableUILanguages: ['en', 'de', 'es', 'fr', 'it', 'nl', 'pt', 'el', 'he', 'ru']},
  ParentalControl: {PCPolicy: 'RatingsBased', SupportedPCRatings: authorities},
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
  Download: {DownloadEnabled: true},
};

/** Sections are merged key by key, as the client does it. */
const merged = (run: TestRun, sections: Record<string, object>) => {
  const names = new Set([...Object.keys(sections), ...Object.keys(run.configuration)]);
  return Object.fromEntries([...names].map(name => [name, {...sections[name], ...run.configuration[name]}]));
};

/** Sends a client to this operator, with every feature that it can show. */
export const deploymentOverride = (run: TestRun) => merged(run, {Environment: environment, ...features});

/** What a client with remote configuration asks for; how to reach the operator it knows by then. */
export const remoteConfiguration = (run: TestRun) =>
  merged(run, {Environment: {...environment, EnabledRemoteZVFD: true}, ...features});
