import {Error, ErrorType} from '@/foundation/core/errors';
import {CRV8Requester, defaultMaxRetries} from '@/foundation/http';
import type {DynamicImageService} from '@/foundation/images';
import {isBigScreen} from '@/foundation/platform';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {UXManager} from '@/mw/cms/UXManager';
import {mw} from '@/mw/mw';
import {BODependantFeatures} from '../BODependantFeatures';
import {BOEvent} from '../BOEvent';
import type {AdapterEvents} from '../composeAdapter';
import {createImageService} from '../createImageService';
import type {NotificationsManager} from '../NotificationsManager';
import {Utils} from '../Utils';
import {CRV8Api} from './CRV8Api';
import {OrderResponseHandler} from './OrderResponseHandler';
import {getAdultHeaders} from './requests/adultHeaders';

export const TAG = 'CRV8CatalogAdapter';

/** Longer than from a key to the request that it leads to. */
const patienceMs = 10_000;

/** Only big screens are left on with nobody there, and only they watch for it. */
const isViewerPresent = (): boolean => !isBigScreen || mw.inactivityMonitor.idleTimeMs < patienceMs;

/** What all areas share: the ways to the back office, and what these need of the session. */
export class Connection {
  /** Without an address until `setParameters` has run. */
  readonly requester: CRV8Requester;
  /** For what happens before a login; it tells nobody of its failures. */
  readonly unauthenticatedRequester: CRV8Requester;
  readonly uxManager: UXManager;
  readonly dynamicImageService: DynamicImageService;
  readonly orderResponseHandler = new OrderResponseHandler();
  /** By the customer's wish: that its login is refused is no news to him. */
  isAccountDeleted = false;

  constructor(private readonly events: AdapterEvents) {
    const {BOURL, Tenant, ImageServiceURL} = mw.configuration.environment;
    const shared = {
      tenant: Tenant,
      maxRetries: (error: Error) => defaultMaxRetries(error, mw.configuration.ssoTokenMaxRetries),
    };
    this.requester = new CRV8Requester({
      ...shared,
      useSSOToken: true,
      publicEndpoints: CRV8Api.publicEndpoints,
      onInvalidateAuthorization: token => boProxy.sso.invalidateToken(token),
      onServiceUnauthorized: this.notifyUnauthorized,
      onServiceUnavailable: error => events.notify(BOEvent.BOUnavailable, error),
      isViewerPresent,
      onBOUserActionRequired: error => Utils.waitForUserActionIfNeeded(error, events),
    });
    this.unauthenticatedRequester = new CRV8Requester({...shared, url: BOURL});
    this.uxManager = new UXManager(this.unauthenticatedRequester);
    this.dynamicImageService = createImageService(
      ImageServiceURL || `${BOURL}/${CRV8Api.DynamicImageService}`,
    );
  }

  get uiLanguage(): string | undefined {
    return mw.customer.currentProfile?.uiLanguage;
  }

  get profileId(): string | undefined {
    return mw.customer.currentProfile?.id;
  }

  async setParameters(): Promise<void> {
    this.isAccountDeleted = false;
    this.requester.setUrl(await boProxy.sso.getBoUrl());
  }

  getToken(): Promise<string> {
    return Utils.getToken(this.notifyUnauthorized);
  }

  generateCpeId(): string {
    return Utils.sha1ToUUID5(Utils.generateCpeId());
  }

  isFeatureSupported(feature: BODependantFeatures): boolean {
    return feature === BODependantFeatures.GuestBrowsing;
  }

  getNotificationsManager(): NotificationsManager | null {
    return null;
  }

  async sendLocation(): Promise<void> {
    throw new Error(ErrorType.NotSupported);
  }

  readonly notifyUnauthorized = (error: Error): void => {
    if (!this.isAccountDeleted) this.events.notify(BOEvent.BOUnauthorized, error);
  };

  requestAsset(id: string): Promise<unknown> {
    return this.requester.sendRequest(CRV8Api.getAssetById(id, this.uiLanguage, getAdultHeaders()));
  }
}
