/*
 * Gives a test a signed-in middleware without the full application around it. Each session has its
 * own address at a shared operator, and its control calls there change settings, prepare answers
 * and read back requests and letters. A test opens a session and then calls prepare, signIn or
 * enter, each of which includes the one before. They replace the global middleware and back office
 * proxy, so only the session prepared last is in effect.
 */
import {deviceInfo, DeviceManager} from '@/foundation/device';
import {asyncStorage} from '@/foundation/storage';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {Configuration} from '@/mw/configuration/Configuration';
import {zvff} from '@/mw/configuration/zvff';
import {Customer} from '@/mw/customer/Customer';
import type {Profile} from '@/mw/customer/Profile';
import {ExternalCookiesHandler} from '@/mw/network/ExternalCookiesHandler';
import {OstrevaSSOAdapter} from '@/mw/sso/OstrevaSSOAdapter';
import {startOperator, type Operator} from '@/operator/startOperator';
import {deviceStore} from '@/platform/keyValueStore';
import {fake} from './fake';
import {installMw} from './installMw';
import {CRV8CatalogAdapter} from '@/mw/bo-proxy/bo/crv8/CRV8CatalogAdapter';
import type {MediaObject} from '@/mw/model/media/MediaObject';

interface LoggedRequest {
  method: string;
  address: string;
  body: string;
}

/** For tests: real sessions of the real modules at a local operator, each in a run of its own. */
export class OperatorSession {
  private static runs = 0;

  readonly url: string;
  customer!: Customer;
  adapter!: CRV8CatalogAdapter;

  private constructor(operator: Operator) {
    // The counter belongs to the class, so sessions at one operator get session-0, session-1 and
    // so on, and none meets the state another has left.
    this.url = operator.runUrl(`session-${OperatorSession.runs++}`);
  }

  static async open(operator: Operator): Promise<OperatorSession> {
    deviceInfo.getDeviceName = () => 'Living room';
    await OperatorSession.changeDevice();
    return new OperatorSession(operator);
  }

  /** On another one nothing is known of what was done here. */
  static async changeDevice(): Promise<void> {
    // Storage outlives a session within one process, so it is emptied here. From the device store
    // only purchase entries and keys beginning with "place/" go; other keys stay.
    await asyncStorage.clear();
    const keys = await deviceStore.getAllKeys();
    await deviceStore.multiRemove(keys.filter(key => /[pP]urchase-|^place\//.test(key)));
  }

  static startOperator = (): Promise<Operator> => startOperator({port: 0});

  async control<T>(method: string, path: string, body?: unknown): Promise<T> {
    // Fails on any status outside 200 to 299, so a mistyped path breaks the test at once. The
    // answer is always parsed, so each control path has to reply with JSON.
    const response = await fetch(`${this.url}/control/${path}`, {
      method,
      headers: {'Content-Type': 'application/json'},
      ...(body ? {body: JSON.stringify(body)} : {}),
    });
    if (!response.ok) throw new TypeError(`${path}: ${response.status}`);
    return response.json();
  }

  requests = (path: string) => this.control<LoggedRequest[]>('GET', `requests?path=${path}`);
  nextAnswer = (answer: object) => this.control('POST', 'answers', answer);
  set = (settings: object) => this.control('PATCH', 'settings', settings);

  /** The code of the latest letter. */
  async readCode(): Promise<string> {
    // The last message counts; with none yet the code is an empty string, not an error.
    const messages = await this.control<{code: string}[]>('GET', 'messages');
    return messages.at(-1)?.code ?? '';
  }

  /** As the application stands before a login. */
  async prepare(): Promise<OstrevaSSOAdapter> {
    // The configuration object is shared by all sessions of the process: without the reset, values
    // of the previous one would remain. The back office type follows the operator's own
    // configuration as a layer of its own.
    zvff.resetConfig();
    zvff.applyConfig(await (await fetch(`${this.url}/zvfd-deploy-override.json`)).json());
    zvff.applyConfig({Environment: {BOType: 'CRV8CatalogOnly'}});
    this.customer = new Customer(new ExternalCookiesHandler(() => undefined));
    installMw({
      configuration: new Configuration(),
      customer: this.customer,
      cms: {getUILanguages: () => []},
      inactivityMonitor: {idleTimeMs: 0},
      bo: {isLoggedIn: true, isLoggedIntoAnIncompleteAccount: () => false, on: () => {}},
      catalog: {
        reportOwnedChange: () => {},
        on: () => {},
        getChannelById: () => undefined,
        getEpgCacheEventById: () => null,
        isChannelEntitled: () => true,
        hasChannels: () => true,
        refreshCache: async () => {},
        getLastPlayedChannel: () => Promise.reject(new TypeError('none yet')),
        // The adapter is created only at the end of prepare. These functions look it up at each
        // call, so they may be installed before it exists and follow it when it is replaced.
        getWatchList: (...args: Parameters<CRV8CatalogAdapter['getWatchList']>) =>
          this.adapter.getWatchList(...args),
        getContinueWatching: (...args: Parameters<CRV8CatalogAdapter['getContinueWatching']>) =>
          this.adapter.getContinueWatching(...args),
        updateMedia: (...args: Parameters<CRV8CatalogAdapter['updateMedia']>) =>
          this.adapter.updateMedia(...args),
        setBookmark: (media: MediaObject, position: number) => this.adapter.setBookmark(media, position),
      },
    });
    const sso = new OstrevaSSOAdapter(undefined, {tag: 'Test', retryPeriod: () => 0});
    const proxy = {sso, initialized: true, reportingManager: null, analytics: null};
    // Set twice on purpose: the adapter is constructed while a proxy with the sign-on is already
    // in place, and only then can the proxy hold the adapter. Reading "bo" in between throws an
    // error that names it.
    setBoProxy(fake<BOProxy>(proxy));
    this.adapter = new CRV8CatalogAdapter();
    setBoProxy(fake<BOProxy>({...proxy, bo: this.adapter}));
    return sso;
  }

  async signIn(username: string, password: string): Promise<void> {
    const sso = await this.prepare();
    // The order matters: the parameters are asked for by a customer who is logged in, and the
    // device's id is generated by the adapter after that.
    await sso.login({username, password});
    await this.adapter.setParameters();
    DeviceManager.getInstance().setId(this.adapter.generateCpeId());
  }

  /** With one of the family's profiles chosen. */
  async enter(name = 'Anna'): Promise<Profile> {
    await this.signIn('anna@kavrin.example', 'sunflower');
    await this.customer.initialize();
    await this.customer.registerDevice();
    // The name is looked up only here, after initialize, because the profiles are not there
    // before; an unknown name throws.
    await this.customer.setProfile(this.profile(name));
    return this.customer.getProfile();
  }

  profile(name: string): Profile {
    const profile = this.customer.profiles.find(each => each.name === name);
    if (!profile) throw new TypeError(`No profile ${name}`);
    return profile;
  }
}
