import {Error, ErrorType} from '@/foundation/core/errors';
import {CRV8Requester, defaultMaxRetries} from '@/foundation/http';
import {DynamicImageService, ImageFormats, imageFormatsSupported} from '@/foundation/images';
import {BODependantFeatures} from '@/mw/bo-proxy/bo/BODependantFeatures';
import {BOEvent} from '@/mw/bo-proxy/bo/BOEvent';
import type {NotificationsManager} from '@/mw/bo-proxy/bo/NotificationsManager';
import {Utils} from '@/mw/bo-proxy/bo/Utils';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {UXManager} from '@/mw/cms/UXManager';
import {mw} from '@/mw/mw';
import {CRV8Api} from '../CRV8Api';
import {UnsupportedOperations} from './UnsupportedOperations';

export const TAG = 'CRV8CatalogAdapter';

/** The connections to the back office and what they need of the session. */
export abstract class ConnectedAdapter extends UnsupportedOperations {
  /** Without an address until `setParameters` has run. */
  protected readonly crv8Requester: CRV8Requester;
  /** For what happens before a login; it tells nobody of its failures. */
  protected readonly unauthenticatedRequester: CRV8Requester;
  protected readonly uxManager: UXManager;
  protected readonly dynamicImageService: DynamicImageService;
  protected url = '';

  constructor() {
    super();
    const {BOURL, Tenant, ImageServiceURL, ImageServiceSecurityKey} = mw.configuration.environment;
    const connection = {
      tenant: Tenant,
      maxRetries: (error: Error) => defaultMaxRetries(error, mw.configuration.ssoTokenMaxRetries),
    };
    this.crv8Requester = new CRV8Requester({
      ...connection,
      useSSOToken: true,
      publicEndpoints: CRV8Api.publicEndpoints,
      onInvalidateAuthorization: token => boProxy.sso.invalidateToken(token),
      onServiceUnauthorized: this.notifyUnauthorized,
      onServiceUnavailable: error => this.notify(BOEvent.BOUnavailable, error),
      onBOUserActionRequired: error => Utils.waitForUserActionIfNeeded(error, this),
    });
    this.unauthenticatedRequester = new CRV8Requester({...connection, url: BOURL});
    this.uxManager = new UXManager(this.unauthenticatedRequester);
    this.dynamicImageService = new DynamicImageService(
      ImageServiceURL || `${BOURL}/${CRV8Api.DynamicImageService}`,
      {securityKey: ImageServiceSecurityKey ?? ''},
    );
    void this.chooseImageFormat();
  }

  get uiLanguage(): string | undefined {
    return mw.customer.currentProfile?.uiLanguage;
  }

  get profileId(): string | undefined {
    return mw.customer.currentProfile?.id;
  }

  async setParameters(): Promise<void> {
    this.url = await boProxy.sso.getBoUrl();
    this.crv8Requester.setUrl(this.url);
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

  protected readonly notifyUnauthorized = (error: Error): void => {
    this.notify(BOEvent.BOUnauthorized, error);
  };

  private async chooseImageFormat(): Promise<void> {
    const {webp, avif} = await imageFormatsSupported;
    if (webp) this.dynamicImageService.setImageFormat(ImageFormats.WEBP);
    else if (avif) this.dynamicImageService.setImageFormat(ImageFormats.AVIF);
  }
}
