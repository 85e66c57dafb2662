import type {zelvoAppState} from '@/foundation/core/appState';
import type {DeviceManager, deviceInfo} from '@/foundation/device';
import type {UserAgreement} from '@/mw/agreement/UserAgreement';
import type {BackOffice} from '@/mw/backOffice/BackOffice';
import type {Catalog} from '@/mw/catalog/Catalog';
import type {CMS} from '@/mw/cms/CMS';
import type {Configuration} from '@/mw/configuration/Configuration';
import type {Customer} from '@/mw/customer/Customer';
import type {Downloads} from '@/mw/downloads/NoDownloads';
import type {EAS} from '@/mw/eas/EAS';
import type {InactivityMonitor} from '@/mw/inactivity/InactivityMonitor';
import type {LiveEventStatusUpdater} from '@/mw/liveEvents/LiveEventStatusUpdater';
import type {locationService} from '@/mw/location/LocationService';
import type {ExternalCookiesHandler} from '@/mw/network/ExternalCookiesHandler';
import type {NetworkConnectionEventNotifier} from '@/mw/network/NetworkConnectionEventNotifier';
import type {PaymentModule} from '@/mw/payment/PaymentModule';
import type {AdService} from '@/mw/playback/ads/AdService';
import type {PlayersManager} from '@/mw/players/PlayersManager';
import type {PopupNotification} from '@/mw/popups/PopupNotification';
import type {PVR} from '@/mw/pvr/PVR';
import type {WakeupDetector} from '@/mw/reporting/WakeupDetector';
import type {Subscriptions} from '@/mw/subscriptions/Subscriptions';
import type {System} from '@/mw/system/System';

/** What the middleware is made of. */
export interface MiddlewareParts {
  /** Made anew after each logout. */
  modules: {
    configuration: () => Configuration;
    bo: (cookies: ExternalCookiesHandler) => BackOffice;
    customer: (cookies: ExternalCookiesHandler) => Customer;
    catalog: () => Catalog;
    pvr: () => PVR;
    eas: () => EAS;
    players: () => PlayersManager;
    cms: () => CMS;
    system: () => System;
    userAgreement: () => UserAgreement;
    downloadManager: () => Downloads;
    subscriptions: (...options: ConstructorParameters<typeof Subscriptions>) => Subscriptions;
    inactivityMonitor: () => InactivityMonitor;
    disabledAdService: () => AdService;
    amazonAdService: (
      adIds: Configuration['amazonAdIds'],
      getChannelName: (channelId: string) => string | undefined,
    ) => AdService;
    unauthenticatedPayment: () => PaymentModule;
    payment: () => Promise<PaymentModule>;
  };
  /** Made once, with the facade. */
  services: {
    externalCookiesHandler: (getDomain: () => string | null | undefined) => ExternalCookiesHandler;
    popupNotifications: () => PopupNotification;
    networkConnectionManager: (options: {
      networkStateRefreshDelayInMS: number;
    }) => NetworkConnectionEventNotifier;
    wakeupDetector: () => WakeupDetector;
  };
  /** There before the facade. */
  surroundings: {
    appState: Pick<typeof zelvoAppState, 'initialize' | 'addEventListener'>;
    deviceInfo: Pick<typeof deviceInfo, 'applyConfiguration' | 'isDeviceSupported'>;
    deviceManager: () => Pick<DeviceManager, 'setId' | 'setCastId'>;
    liveEventStatusUpdater: LiveEventStatusUpdater;
    locationService: Pick<typeof locationService, 'initialize' | 'uninitialize'>;
    /** Hands the host's playback events to the current players. */
    routePlaybackEvents: (players: PlayersManager) => void;
  };
}
