/*
 * Names the real building blocks of the middleware in one table. Modules and services are given as
 * functions, so that each call makes a fresh object and nothing is built when this table is
 * loaded. The surroundings are the opposite: they belong to the application and are shared by one
 * set of modules after another. Tests can hand the middleware a table of the same shape instead.
 */
import {zelvoAppState} from '@/foundation/core/appState';
import {DeviceManager, deviceInfo} from '@/foundation/device';
import {isWeb} from '@/foundation/platform';
import {UserAgreement} from '@/mw/agreement/UserAgreement';
import {BackOffice} from '@/mw/backOffice/BackOffice';
import {Catalog} from '@/mw/catalog/Catalog';
import {CMS} from '@/mw/cms/CMS';
import {Configuration} from '@/mw/configuration/Configuration';
import {Customer} from '@/mw/customer/Customer';
import {DownloadManager} from '@/mw/downloads/DownloadManager';
import {NoDownloads} from '@/mw/downloads/NoDownloads';
import {EAS} from '@/mw/eas/EAS';
import {InactivityMonitor} from '@/mw/inactivity/InactivityMonitor';
import {liveEventStatusUpdater} from '@/mw/liveEvents/LiveEventStatusUpdater';
import {locationService} from '@/mw/location/LocationService';
import {ExternalCookiesHandler} from '@/mw/network/ExternalCookiesHandler';
import {NetworkConnectionEventNotifier} from '@/mw/network/NetworkConnectionEventNotifier';
import {UnauthenticatedPaymentModule} from '@/mw/payment/UnauthenticatedPaymentModule';
import {AmazonAdService} from '@/mw/playback/ads/AmazonAdService';
import {DisabledAdService} from '@/mw/playback/ads/DisabledAdService';
import {PlaybackEventEmitter} from '@/mw/players/PlaybackEventEmitter';
import {PlayersManager} from '@/mw/players/PlayersManager';
import {PopupNotification} from '@/mw/popups/PopupNotification';
import {PVR} from '@/mw/pvr/PVR';
import {WakeupDetector} from '@/mw/reporting/WakeupDetector';
import {Subscriptions} from '@/mw/subscriptions/Subscriptions';
import {System} from '@/mw/system/System';
import {fetchCode} from '@/platform/restart/fetchCode';
import type {MiddlewareParts} from './MiddlewareParts';

export const parts: MiddlewareParts = {
  modules: {
    configuration: () => new Configuration(),
    // The cookies handler is passed in by the caller, so this table does not decide whether
    // modules share one.
    bo: cookies => new BackOffice(cookies),
    customer: cookies => new Customer(cookies),
    catalog: () => new Catalog(),
    pvr: () => new PVR(),
    eas: () => new EAS(),
    players: () => new PlayersManager(),
    cms: () => new CMS(),
    system: () => new System(),
    userAgreement: () => new UserAgreement(),
    downloadManager: () => (isWeb ? new NoDownloads() : new DownloadManager()),
    subscriptions: (...options) => new Subscriptions(...options),
    // Each monitor is new, but all of them listen to the application's single state emitter. What
    // a monitor registers there outlives it unless it is removed.
    inactivityMonitor: () => new InactivityMonitor({appStateEmitter: zelvoAppState}),
    disabledAdService: () => new DisabledAdService(),
    // On the web the options are dropped and the disabled service is made, the same class as in
    // the entry above.
    amazonAdService: (...options) => (isWeb ? new DisabledAdService() : new AmazonAdService(...options)),
    unauthenticatedPayment: () => new UnauthenticatedPaymentModule(),
    // The one module that arrives as a promise: its code is imported when first asked for, through
    // `fetchCode`. A static import of this class here would pull it into the initial load.
    payment: () =>
      fetchCode(async () => new (await import('@/mw/payment/DefaultPaymentModule')).DefaultPaymentModule()),
  },
  services: {
    externalCookiesHandler: getDomain => new ExternalCookiesHandler(getDomain),
    popupNotifications: () => new PopupNotification(),
    networkConnectionManager: options => new NetworkConnectionEventNotifier(options),
    wakeupDetector: () => new WakeupDetector({}),
  },
  surroundings: {
    appState: zelvoAppState,
    deviceInfo,
    // Looked up at each call, so the instance is not needed when this table is loaded.
    deviceManager: () => DeviceManager.getInstance(),
    liveEventStatusUpdater,
    locationService,
    // The emitter is a single one for the application; handing it the new players turns the host's
    // playback events away from those of the session before.
    routePlaybackEvents: players => PlaybackEventEmitter.getInstance().setPlayers(players),
  },
};
