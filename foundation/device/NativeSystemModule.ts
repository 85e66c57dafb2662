import {Linking} from 'react-native';
import {isATV} from '@/foundation/platform';
import {systemHost, type SystemHost} from '@/platform/system';
import {NativeSystemModuleImpl} from './NativeSystemModuleImpl';
import type {CatalogSearchAnswer} from './systemSearchResult';

const hostOperations = [
  'getSerial',
  'getSerialNumber',
  'isLauncher',
  'isDVBCapable',
  'getNativeApplications',
  'openNativeApplication',
  'openSystemSettings',
  'startSearchAssistant',
  'getNativeNotifications',
  'dismissNativeNotification',
  'invokeNativeNotificationsAction',
  'closeApp',
  'getIFAParameters',
  'getStartScreenId',
  'checkFirstBoot',
  'setScreenReaderState',
] as const satisfies readonly (keyof SystemHost)[];

const storeAddress = 'https://play.google.com/';

const storeSearchUrl = (searchText: string | undefined, onTV: boolean): string => {
  const query = `search?q=${encodeURIComponent(searchText ?? '')}&c=apps`;
  if (onTV) return `market://${query}`;
  return searchText ? `${storeAddress}store/${query}` : storeAddress;
};

/** The one way to the host's system module; without a host every operation is the base's. */
export class HostSystemModule extends NativeSystemModuleImpl {
  public constructor(
    private readonly host: Partial<SystemHost> | undefined = systemHost,
    private readonly onTV = isATV,
  ) {
    super();
    if (!host) return;
    for (const name of hostOperations) {
      const operation = host[name] as ((...values: unknown[]) => Promise<unknown>) | undefined;
      // What an older host lacks is refused like everything that has no host.
      if (!operation) continue;
      Object.assign(this, {[name]: (...values: unknown[]) => operation.apply(host, values)});
    }
  }

  public override openNativeApplicationLink(url: string): Promise<void> {
    return this.onTV && this.host?.openNativeApplicationLink
      ? this.host.openNativeApplicationLink(url)
      : super.openNativeApplicationLink(url);
  }

  public override async openNativeStoreLink(searchText?: string): Promise<void> {
    await Linking.openURL(storeSearchUrl(searchText, this.onTV));
  }

  public override async sendSearchResult(
    answer: CatalogSearchAnswer | null,
    requestId: string,
  ): Promise<void> {
    if (!this.onTV) return Promise.reject();
    if (!this.host?.sendSearchResult) return super.sendSearchResult(answer, requestId);
    // Only televisions are ever asked.
    const {systemSearchResult} = await import('./systemSearchResult');
    return this.host.sendSearchResult(answer && JSON.stringify(systemSearchResult(answer)), requestId);
  }
}

export const NativeSystemModule = new HostSystemModule();
