import {startTimeout} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {clone} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {CRV8Requester} from '@/foundation/http';
import {isAnyBrowser} from '@/foundation/platform';
import {Storage} from '@/foundation/storage';
import {baseConfig, brandedLocalConfig} from '@/packages/brand/current';
import type {
  BackOfficeEntry,
  BaseConfiguration,
  ConfigurationLayer,
  ConfigurationProfile,
  ConfigurationTree,
  SelectableBackOffice,
} from './ConfigurationTree';
import {defaults} from './defaults';
import {fetchRemoteConfiguration} from './fetchRemoteConfiguration';
import {localConfig, type LocalOverride} from './localConfig';
import {title as schemaTitle} from './schema.json';
import {isLayer} from './ZvfdMapper';

const TAG = 'ZVFF';
/** Milliseconds; what the configuration says of time-outs is not known yet. */
const webOverrideTimeout = 15_000;
const neverMerged = new Set(['Profiles', 'BackOffices']);

type Sources = {
  baseConfig: BaseConfiguration;
  localConfig: LocalOverride;
  brandedLocalConfig: LocalOverride;
  isAnyBrowser: boolean;
};

const build: Sources = {baseConfig, localConfig, brandedLocalConfig, isAnyBrowser};

// Required keys of the environment come with the layers.
const freshDefaults = (): ConfigurationTree => clone(defaults) as ConfigurationTree;

/** Merges the layers of the configuration, section by section, into the one tree that the application reads. */
export class ZvffLoader {
  private currentProfileJson: ConfigurationProfile | undefined;
  private currentProfileTag = '';
  private currentBackOfficeTag = '';
  private backOffices: Record<string, BackOfficeEntry> = {};
  private useProfileJson: ConfigurationProfile = {};
  private baseConfig: BaseConfiguration;
  private config = freshDefaults();
  private readonly schemaVersion: string;
  private readonly devConfigStorage = new Storage<ConfigurationLayer>('zvffDevConfigStorage');

  public constructor(private readonly sources: Sources = build) {
    this.baseConfig = sources.baseConfig;
    const {Enabled, SchemaVersion} = sources.localConfig;
    this.schemaVersion = (Enabled && SchemaVersion) || schemaTitle;
  }

  /** Rebuilds the tree up to the profile; the overrides come with the back office. */
  public setProfile(name: string): void {
    const {Profiles} = this.baseConfig;
    if (!Profiles) throw new Error(ErrorType.ImproperConfiguration, 'Profiles node is missing!');
    const profile = Profiles[name];
    if (!profile) throw new Error(ErrorType.ImproperConfiguration, `Profile ${name} is missing!`);
    this.currentProfileJson = profile;
    this.currentProfileTag = name;
    this.useProfileJson = (profile.UseProfile && Profiles[profile.UseProfile]) || {};
    this.resetConfig();
    this.applyConfig(this.useProfileJson);
    this.applyConfig(profile);
    this.backOffices = profile.BackOffices ?? this.useProfileJson.BackOffices ?? {};
  }

  /** One call at a time: a second one would mix its layers with the first one's. */
  public async setBackOffice(code: string): Promise<void> {
    const profile = this.currentProfileJson;
    if (!profile) throw new Error(ErrorType.ImproperConfiguration, 'Profile not set!');
    const entry = this.backOffices[code];
    if (!entry) throw new Error(ErrorType.ImproperConfiguration, `Backoffice ${code} is missing!`);
    this.currentBackOfficeTag = code;
    this.resetConfig();
    this.applyConfig(this.useProfileJson);
    this.applyConfig(profile);
    this.applyConfig((entry.UseFeatures && this.backOffices[entry.UseFeatures]) || {});
    this.applyConfig(entry);
    // Before the remote configuration, since they may redirect it, and after it, since they win.
    await this.applyConfigOverrides();
    const {EnabledRemoteZVFD, UXMURL, UXMTenant} = this.config.Environment;
    if (!EnabledRemoteZVFD || !UXMURL || !UXMTenant) return;
    const requester = new CRV8Requester({url: UXMURL, tenant: UXMTenant});
    this.applyConfig(await fetchRemoteConfiguration(requester, this.schemaVersion));
    await this.applyConfigOverrides();
  }

  /** Members of a section replace those of the tree, whole: nested records are not merged. */
  public applyConfig(layer: ConfigurationLayer): void {
    const tree: ConfigurationLayer = this.config;
    for (const [name, section] of Object.entries(layer)) {
      if (typeof section !== 'object' || neverMerged.has(name)) continue;
      tree[name] = Object.assign({}, tree[name], section);
    }
  }

  public resetConfig(): void {
    this.config = freshDefaults();
  }

  public async applyConfigOverrides(): Promise<void> {
    const {brandedLocalConfig: branded, localConfig: local} = this.sources;
    if (branded.Enabled) this.applyConfig(branded);
    if (local.Enabled) {
      this.applyConfig(local);
      this.applyConfig({DemoFeatures: {EnabledBOSelection: false}});
    }
    if (this.sources.isAnyBrowser) await this.applyWebOverride();
    if (this.config.Debugging.EnabledZvfdOverride) this.applyConfig((await this.getDevConfig()) ?? {});
  }

  /** The live tree: read it, never change it. */
  public getConfig(): ConfigurationTree {
    return this.config;
  }

  public getEnvironmentConfig(): ConfigurationTree['Environment'] {
    return this.config.Environment;
  }

  public getSelectableBackOffices(): SelectableBackOffice[] {
    const {EnabledBOSelection, SelectableBO} = this.config.DemoFeatures;
    return (EnabledBOSelection && SelectableBO) || [];
  }

  public getProfileName(): string {
    return this.currentProfileTag;
  }

  public getBackOfficeCode(): string {
    return this.currentBackOfficeTag;
  }

  /** A layer that lies beside the web application's page. */
  public async getWebOverride(): Promise<ConfigurationLayer> {
    const type = 'application/json';
    const expired = new AbortController();
    const cancelExpiry = startTimeout(() => expired.abort(), webOverrideTimeout);
    try {
      const response = await fetch('zvfd-deploy-override.json', {
        headers: {'Content-Type': type, Accept: type},
        signal: expired.signal,
      });
      if (!response.ok) throw new Error(ErrorType.UnknownError, `http error ${response.status}`);
      const layer: unknown = await response.json();
      if (!isLayer(layer)) throw new Error(ErrorType.ParsingError, 'The web configuration is not an object.');
      return layer;
    } finally {
      cancelExpiry();
    }
  }

  /** What a cast sender passes to its receiver, which layers the same profile. */
  public getChromecastZvfd(): BaseConfiguration {
    return this.baseConfig;
  }

  public overrideBaseConfig(config: BaseConfiguration): void {
    this.baseConfig = config;
  }

  /** In force from the next `setBackOffice` on. */
  public saveDevConfig(layer: ConfigurationLayer): Promise<void> {
    return this.devConfigStorage.save(layer);
  }

  public async getDevConfig(): Promise<ConfigurationLayer | undefined> {
    return (await this.devConfigStorage.get()) ?? undefined;
  }

  private async applyWebOverride(): Promise<void> {
    try {
      const layer = await this.getWebOverride();
      // The names alone: the sections hold passwords and keys.
      Log.info(TAG, 'applyConfigOverrides: Configuration overridden', Object.keys(layer));
      this.applyConfig(layer);
    } catch (error) {
      Log.error(TAG, 'applyConfigOverrides: Web configuration not overridden', error);
    }
  }
}

export const zvff = new ZvffLoader();
export {zvff as zvffConfig};
