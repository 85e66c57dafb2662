import type {Error} from '@/foundation/core/errors';
import type {EventEmitter} from '@/foundation/events';
import type {UserAgreement} from '@/mw/agreement/UserAgreement';
import type {BackOffice} from '@/mw/backOffice/BackOffice';
import type {Catalog} from '@/mw/catalog/Catalog';
import type {CMS} from '@/mw/cms/CMS';
import type {Configuration} from '@/mw/configuration/Configuration';
import type {BaseConfiguration} from '@/mw/configuration/ConfigurationTree';
import type {Customer} from '@/mw/customer/Customer';
import type {Downloads} from '@/mw/downloads/NoDownloads';
import type {EAS} from '@/mw/eas/EAS';
import type {InactivityMonitor} from '@/mw/inactivity/InactivityMonitor';
import type {LiveEventStatusUpdater} from '@/mw/liveEvents/LiveEventStatusUpdater';
import type {ExternalCookiesHandler} from '@/mw/network/ExternalCookiesHandler';
import type {NetworkConnectionEventNotifier} from '@/mw/network/NetworkConnectionEventNotifier';
import type {MWEvent, MWModulesEmitterEvent} from '@/mw/MWEvent';
import type {PaymentModule} from '@/mw/payment/PaymentModule';
import type {AdService} from '@/mw/playback/ads/AdService';
import type {PlayersManager} from '@/mw/players/PlayersManager';
import type {PopupNotification} from '@/mw/popups/PopupNotification';
import type {PVR} from '@/mw/pvr/PVR';
import type {WakeupDetector} from '@/mw/reporting/WakeupDetector';
import type {LoginRenewal} from '@/mw/sso/SSOAdapter';
import type {Subscriptions} from '@/mw/subscriptions/Subscriptions';
import type {System} from '@/mw/system/System';

export interface MWEvents {
  [MWEvent.initialized]: void;
  [MWEvent.initializationFailed]: unknown;
  [MWEvent.registrationInitialized]: void;
  [MWEvent.uninitialized]: void;
  [MWEvent.uninitializationFailed]: unknown;
  [MWEvent.boInvalidCustomerID]: Error;
  [MWEvent.deviceNotSupported]: void;
  [MWEvent.appStateActiveHandled]: LoginRenewal;
}

export interface MWModulesEvents {
  [MWModulesEmitterEvent.Reinitialized]: void;
}

/** The profile of the configuration and the back office that a build starts with. */
export type BuildProfile = {Profile: string; BackOffice: string};

/** Start options of a cast receiver; empty on every other device. */
export type MWOptions = {
  isChromeCast?: boolean;
  isAnonymous?: boolean;
  customerId?: string;
  deviceId?: string;
  profileId?: string;
  mainProfileId?: string;
  simSubRegionId?: string;
};

/** The way to every middleware module. Read its members at call time: a logout replaces most of them. */
export interface MW extends EventEmitter<MWEvents> {
  readonly bo: BackOffice;
  readonly customer: Customer;
  readonly catalog: Catalog;
  readonly pvr: PVR;
  readonly eas: EAS;
  readonly popupNotifications: PopupNotification;
  readonly configuration: Configuration;
  readonly liveEventStatusUpdater: LiveEventStatusUpdater;
  readonly players: PlayersManager;
  readonly cms: CMS;
  readonly system: System;
  readonly userAgreement: UserAgreement;
  readonly isInitialized: boolean;
  readonly downloadManager: Downloads;
  readonly adService: AdService;
  readonly payment: PaymentModule;
  readonly subscriptions: Subscriptions;
  readonly isConfigurationInitialized: boolean;
  readonly networkConnectionManager: NetworkConnectionEventNotifier;
  readonly externalCookiesHandler: ExternalCookiesHandler;
  readonly inactivityMonitor: InactivityMonitor;
  readonly wakeupDetector: WakeupDetector;

  /** Settles once requests can name the viewer's country, or after a while without; never rejects. */
  readonly locating: Promise<void>;

  readonly options: MWOptions;
  /** Sends `MWModulesEmitterEvent.Reinitialized` when a logout has replaced the modules. */
  readonly modulesEmitter: EventEmitter<MWModulesEvents>;

  /** Rejects with `OperationCanceled` when the start is over meanwhile: that is no failure. */
  initialize(start?: AbortController): Promise<void>;
  initializeRegistration(): void;
  initializeCastReceiver(
    options: MWOptions | undefined,
    profile: BuildProfile | undefined,
    baseConfiguration: BaseConfiguration,
  ): Promise<void>;
  initializeBackOffice(profile?: BuildProfile): Promise<void>;
  baseInitialize(): Promise<void>;
  initializePaymentModule(payment: PaymentModule): Promise<void>;
  uninitialize(): Promise<void>;
  clearOnLogoutInProgress(): void;
  refreshCatalogCacheAndValidatePlayingMedia(): Promise<void>;
}

/** Set when the facade's module loads; a test sets a stand-in. */
export let mw: MW;

export const setMw = (instance: MW): void => {
  mw = instance;
};
