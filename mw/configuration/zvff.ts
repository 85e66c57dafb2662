import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {clone} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {ContentTypeValues, CRV8Requester, httpFetch, HttpStatus} from '@/foundation/http';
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
import {parseLayer} from './ZvfdMapper';

const TAG = 'ZVFF';
/** Milliseconds; what the configuration says of time-outs is not known yet. */
const webOverrideTimeout = 15_000;
const webOverrideFile = 'zvfd-deploy-override.json';
const neverMerged = new Set(['Profiles', 'BackOffices']);
const required = ['BOURL', 'BOType', 'SSOType'] as const;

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
  /** Asked for once a back office: a second answer may fail, and other values would win. */
  private webOverride: Promise<ConfigurationLayer> | undefined;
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
    this.webOverride = undefined;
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
    // Without them the application would choose a sign-on that checks nothing.
    const missing = required.filter(key => !this.config.Environment[key]);
    if (missing.length > 0)
      throw new Error(ErrorType.RemoteZvfdUnknownError, `The configuration lacks ${missing.join(', ')}`);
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
    if (this.sources.isAnyBrowser) this.applyConfig(await (this.webOverride ??= this.readWebOverride()));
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
    const {ApplicationJson} = ContentTypeValues;
    const response = await httpFetch(
      webOverrideFile,
      {headers: {'Content-Type': ApplicationJson, Accept: ApplicationJson}, cache: 'no-cache'},
      {timeout: webOverrideTimeout, secret: true},
    );
    const {ok, status, url} = response;
    const type = status === HttpStatus.NotFound ? ErrorType.HttpNotFound : ErrorType.BOServerError;
    if (!ok) throw new Error(type, `http error ${status} from ${url}`);
    return parseLayer(await response.text());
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

  /** Only a 404 says that the page has none. While nobody knows, the viewer must not get to another operator. */
  private async readWebOverride(): Promise<ConfigurationLayer> {
    try {
      const layer = await this.getWebOverride();
      // The names alone: the sections hold passwords and keys.
      Log.info(TAG, 'applyConfigOverrides: Configuration overridden', Object.keys(layer));
      return layer;
    } catch (error) {
      Log.error(TAG, `applyConfigOverrides: Web configuration not overridden by ${webOverrideFile}`, error);
      const failure = toError(error);
      if (failure.type === ErrorType.HttpNotFound) return {};
      throw isPassingError(failure)
        ? failure
        : new Error(ErrorType.BOServerError).setUnderlyingError(failure);
    }
  }
}

export const zvff = new ZvffLoader();
export {zvff as zvffConfig};
