import type {IFAType} from '@/foundation/domain';
import {hostModule} from '@/platform/hostModule';
import {televisionSystem} from './televisionSystem';

export type NativeApplication = {
  packageName: string;
  label: string;
  isGame: boolean;
  /** Base64 of a PNG, like `banner`, which is shown in its place when present. */
  icon: string;
  banner?: string;
};

export type NativeNotification = {
  id: string;
  title: string;
  text: string;
  icon: string;
  isDismissable: boolean;
  isClickable: boolean;
};

type HostIFAParameters = {ifa: string; ifaType: IFAType; limitAdTracking: boolean};

/** The event "search" of the host. */
export type SystemSearchRequest = {id: string; searchTerm: string};

/** The host's own system module. */
export interface SystemHost {
  /** Only below API level 28. */
  getSerial(): Promise<string | null>;
  getSerialNumber(): Promise<string | null>;
  isLauncher(): Promise<boolean | null>;
  isDVBCapable(): Promise<boolean | null>;
  getNativeApplications(): Promise<NativeApplication[] | null>;
  openNativeApplication(packageName: string): Promise<void>;
  openNativeApplicationLink(url: string): Promise<void>;
  openSystemSettings(): Promise<void>;
  startSearchAssistant(): Promise<void>;
  getNativeNotifications(): Promise<Record<string, NativeNotification> | null>;
  dismissNativeNotification(id: string): Promise<void>;
  invokeNativeNotificationsAction(id: string): Promise<void>;
  closeApp(): Promise<void>;
  sendSearchResult(result: string | null, requestId: string): Promise<void>;
  getIFAParameters(): Promise<HostIFAParameters>;
  getStartScreenId(): Promise<string | null>;
  checkFirstBoot(): Promise<boolean>;
  setScreenReaderState(enabled: boolean): Promise<void>;
}

/** The application's page in the system settings of Apple devices. */
export interface AppSettingsManager {
  shouldClearCacheOnStart(): Promise<boolean>;
  shouldEnableDeveloperModeOnStart(): Promise<boolean>;
}

/** Not every host has all of it. */
export const systemHost: Partial<SystemHost> | undefined =
  hostModule<SystemHost>('NativeSystemModule') ?? televisionSystem;
export const appSettingsManager: AppSettingsManager | undefined =
  hostModule<AppSettingsManager>('AppSettingsManager');
