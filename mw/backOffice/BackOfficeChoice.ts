import {Error, ErrorType} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {isChromecast} from '@/foundation/platform';
import {asyncStorage} from '@/foundation/storage';
import {KnownVarsValues, environment} from '@/mw/configuration/environment';
import {mw, type BuildProfile} from '@/mw/mw';
import {pageAddress} from '@/platform/pageAddress';
import {AsyncStorageKey} from './AsyncStorageKey';
import {BackOfficeEvent} from './BackOfficeEvent';
import {isRemoteConfigurationError} from './loginErrors';

const TAG = 'BackOffice';

/** From the address, or the build: it holds as long as the page stays open. */
const getCodeOfVisit = (): string => environment.getString(KnownVarsValues.BOCode);

const findOffered = (...codes: (string | null | undefined)[]): string | undefined =>
  codes.find(wanted => mw.configuration.selectableBackOffices.some(({code}) => code === wanted)) ?? undefined;

/** Which back office the application talks to, whoever is signed in there. */
export class BackOfficeChoice {
  constructor(
    private readonly notify: (event: BackOfficeEvent, payload?: unknown) => void,
    /** Makes the adapters of the one that is set. */
    private readonly connect: () => Promise<void>,
  ) {}

  async initialize({Profile, BackOffice: defaultCode}: BuildProfile): Promise<void> {
    mw.configuration.setZvffProfile(Profile);
    this.notify(BackOfficeEvent.zvffProfileSet);
    const chosenCode = isChromecast ? null : await this.getChosen();
    const code = isChromecast ? defaultCode : await this.find({Profile, BackOffice: defaultCode});
    if (!code) {
      Log.error(TAG, 'initialize failed, error: no backOffice to set');
      throw new Error(ErrorType.UnknownBackOffice);
    }
    await this.set(code, {initial: true});
    if (isChromecast) return;
    // The choice may be offered only by the configuration that has just been fetched.
    const offeredCode = findOffered(getCodeOfVisit(), chosenCode);
    if (offeredCode && offeredCode !== code) await this.set(offeredCode, {initial: true});
  }

  async find({BackOffice: defaultCode}: BuildProfile): Promise<string | null> {
    const {selectableBackOffices, defaultBO} = mw.configuration;
    const savedCode = findOffered(getCodeOfVisit(), await this.getChosen());
    return savedCode ?? (defaultCode || (findOffered(defaultBO) ?? selectableBackOffices[0]?.code ?? null));
  }

  async set(code: string, {initial = false}: {initial?: boolean} = {}): Promise<void> {
    this.notify(BackOfficeEvent.backOfficeChange);
    if (!initial) this.endVisit();
    try {
      await mw.configuration.setBackOffice(code);
    } catch (error) {
      await this.handleConfigurationError(error);
      throw error;
    }
    this.notify(
      initial ? BackOfficeEvent.backOfficeConfigInitialized : BackOfficeEvent.backOfficeConfigChanged,
    );

    const {isChromeCast, isAnonymous} = mw.options;
    if (isChromeCast && isAnonymous) {
      this.notify(BackOfficeEvent.backOfficeChanged);
      return;
    }
    await this.connect();
    this.notify(BackOfficeEvent.backOfficeChanged);
    if (isChromeCast || (initial && getCodeOfVisit())) return;
    await this.save(code);
  }

  private async handleConfigurationError(error: unknown): Promise<void> {
    Log.error(TAG, 'setBackOffice failed', error);
    this.notify(BackOfficeEvent.backOfficeChangeFailed);
    const isOffline = error instanceof Error && error.type === ErrorType.NetworkNoConnection;
    // The next try must not go to another one, where the customer's login is not good.
    if (!isPassingError(error) && !getCodeOfVisit()) await this.clear();
    if (isOffline || isRemoteConfigurationError(error)) this.notify(BackOfficeEvent.remoteZvfdError, error);
  }

  /** The user has chosen another one, also for the next reload. */
  endVisit(): void {
    delete environment.values[KnownVarsValues.BOCode];
    const address = pageAddress?.read() ?? '';
    const withoutCode = address.replace(/([?&])BO_CODE=[^&#/]*&?/g, '$1');
    if (withoutCode !== address) pageAddress?.replace(withoutCode);
  }

  async getSaved(): Promise<string | null> {
    return getCodeOfVisit() || this.getChosen();
  }

  /** By the user, or with the login that is saved. */
  private getChosen(): Promise<string | null> {
    return asyncStorage.getSecureItem(AsyncStorageKey.BackOfficeCode);
  }

  save(code: string): Promise<void> {
    return asyncStorage.setSecureItem(AsyncStorageKey.BackOfficeCode, code);
  }

  clear(): Promise<void> {
    Log.debug(TAG, 'clearBackOffice');
    return asyncStorage.removeSecureItem(AsyncStorageKey.BackOfficeCode);
  }
}
