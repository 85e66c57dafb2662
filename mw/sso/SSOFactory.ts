/*
 * Chooses and builds the sign-on adapter for the configured type, and keeps the flag that says
 * whether this installation goes on as a guest. `createSSOAdapter` takes the guest decision as an
 * argument and does not read the flag itself. The flag lives in local settings, with `hasLeft` in
 * memory overruling it after a sign-out.
 */
import {Log} from '@/foundation/core/log';
import {createLocalSettings} from '@/foundation/storage';
import {getPlatformFeatures} from '@/mw/configuration/environment';
import {mw} from '@/mw/mw';
import {AuthenticationType} from '@/packages/brand/current';
import {LoginInfoKey, SecureStorage} from './SecureStorage';
import type {SSOAdapter} from './SSOAdapter';

const TAG = 'SSOFactory';
const configurationKey = 'SSOFactoryConfigurationData';
const settings = createLocalSettings(() => 'SSOFactory_');

// Loaded when first chosen: an installation uses one of them.
const loadAdapter = async (ssoType: string | undefined): Promise<new (signal: AbortSignal) => SSOAdapter> => {
  // An undefined or unknown type ends in the default, the adapter without a server.
  switch (ssoType) {
    case 'Vantor':
      return (await import('./VantorSSOAdapter')).VantorSSOAdapter;
    case 'Ostreva':
      return getPlatformFeatures().Authentication === AuthenticationType.SerialNumber
        ? (await import('./HandsFreeSSOAdapter')).HandsFreeSSOAdapter
        : (await import('./OstrevaSSOAdapter')).OstrevaSSOAdapter;
    default:
      return (await import('./NoSSOAdapter')).NoSSOAdapter;
  }
};

/**
 * Falls back to `None` for the same types as `loadAdapter`, so the two have to change together.
 * Both 'Ostreva' adapters come under one key.
 */
const createLoginStorage = (): SecureStorage => {
  const {SSOType} = mw.configuration.environment;
  return new SecureStorage(
    SSOType === 'Vantor' || SSOType === 'Ostreva' ? LoginInfoKey[SSOType] : LoginInfoKey.None,
  );
};

export class SSOFactory {
  /** Somebody has signed out here: that his other tab goes on as a guest is no choice of this one. */
  private static hasLeft = false;

  /** One that cannot be read keeps no guest out. */
  static hasSavedLogin(): Promise<boolean> {
    return createLoginStorage()
      .hasLogin()
      .catch(() => false);
  }

  static noteSignOut(): void {
    this.hasLeft = true;
  }

  static async isAnonymousAccount(): Promise<boolean> {
    // Checked before the store, where another tab may have set the flag again.
    if (this.hasLeft) return false;
    const text = await settings.get(configurationKey);
    if (!text) return false;
    try {
      // The text may be any JSON, hence the `null` in the type and the strict comparison: `"true"`
      // in quotes does not count.
      const data = JSON.parse(text) as {isAnonymousAccount?: unknown} | null;
      return data?.isAnonymousAccount === true;
    } catch {
      return false;
    }
  }

  static setAnonymousAccount(): Promise<void> {
    // Choosing to be a guest here lifts the earlier sign-out; otherwise `isAnonymousAccount` would
    // go on answering false.
    this.hasLeft = false;
    return settings.set(configurationKey, JSON.stringify({isAnonymousAccount: true}));
  }

  static clearAnonymousAccount(): Promise<void> {
    return settings.remove(configurationKey);
  }

  static async createSSOAdapter(isAnonymous: boolean, signal: AbortSignal): Promise<SSOAdapter> {
    if (isAnonymous) {
      const {AnonymousSSOAdapter} = await import('./AnonymousSSOAdapter');
      return new AnonymousSSOAdapter(createLoginStorage());
    }
    const {SSOType} = mw.configuration.environment;
    Log.debug(TAG, 'SSOType', SSOType);
    const Adapter = await loadAdapter(SSOType);
    const adapter = new Adapter(signal);
    // On a receiver the configured adapter is still built, as the one that `RedirectedSSO` falls
    // back on.
    if (!mw.options.isChromeCast) return adapter;
    const {RedirectedSSO} = await import('./RedirectedSSO');
    return RedirectedSSO.reconfigure(adapter);
  }
}
