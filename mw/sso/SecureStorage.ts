import {Error, ErrorType} from '@/foundation/core/errors';
import {isRefusal} from '@/foundation/core/errors/isRefusal';
import {doNothing, shortId} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {asyncStorage} from '@/foundation/storage';
import {AsyncStorageKey} from '@/mw/backOffice/AsyncStorageKey';
import {mw} from '@/mw/mw';
import {inTurn} from '@/platform/otherTabs/inTurn';

const TAG = 'SecureStorage';
/** Milliseconds for which a tab may keep the others waiting. */
const patience = 20_000;

export enum LoginInfoKey {
  Ostreva = 'OstrevaSSOAdapter-LoginInfo',
  Vantor = 'VantorSSOAdapter-LoginInfo',
  None = 'NoSSOAdapter-LoginInfo',
}

/** Its entries go only by way of `SecureStorage`: long values lie in several, whose names begin alike. */
export const isLoginInfoKey = (key: string): boolean =>
  Object.values(LoginInfoKey).some(name => key.startsWith(name));

export interface LoginInfo {
  /** Made at each sign-in and kept by its renewals. Earlier versions stored none, nor the next two. */
  id?: string;
  renewals?: number;
  /** Where it is good. */
  backOffice?: string;

  refreshToken?: string;
  /** Milliseconds since the epoch; 0 when the server gave a lifetime of 0, absent when it gave none. */
  refreshTokenExpiration?: number;
  /** Where the refresh token was last taken. */
  tokenEndpoint?: string;

  /** Of the XML sign-on: logs the user in without a password. */
  persistCookie?: string;
  username?: string;
  /** By user name, what the server gave this device; outlives a logout. */
  accounts?: Record<string, {appId: string; deviceId: string}> | undefined;

  /** Where there is no sign-on server, the whole of a login. */
  customerId?: string;
}

const idOf = (info: LoginInfo | undefined): string | undefined =>
  info && (info.refreshToken || info.persistCookie || info.customerId) ? (info.id ?? 'earlier') : undefined;

const parse = (text: string | null): LoginInfo => {
  try {
    const value = JSON.parse(text || '{}') as LoginInfo | string | null;
    return typeof value === 'string' ? {customerId: value} : (value ?? {});
  } catch {
    // The engine's own message would quote the stored secret.
    Log.error(TAG, 'What is stored is not valid JSON');
    return {};
  }
};

const twice = async <T>(operation: () => Promise<T>): Promise<T> => {
  try {
    return await operation();
  } catch (error) {
    Log.warn(TAG, 'The store has failed, trying again', error);
    return operation();
  }
};

/**
 * The one login that all tabs of a browser share. Each changes or removes only the one that it goes by itself: by now
 * the customer may have signed out in another tab, or in again.
 */
export class SecureStorage {
  private own: LoginInfo | undefined;
  /** What was never stored, or is no more by this tab's own doing, cannot be missed in the store. */
  private isShared = false;
  private code: string | undefined;

  constructor(
    private readonly tag: LoginInfoKey,
    /** Hears that the store holds another login than this tab's, or none. */
    private readonly onReplaced: () => void = doNothing,
  ) {}

  /** As it was at first: a renewal may end when the next set of modules is there. */
  private get backOffice(): string {
    return (this.code ??= mw.configuration.backOfficeCode);
  }

  /** As far as this tab has read it. */
  get known(): LoginInfo {
    return this.own ?? {};
  }

  /** Rejects when there is none at hand and the store cannot be read, which is not the same as empty. */
  async get(): Promise<LoginInfo> {
    const {own} = this;
    let stored: LoginInfo;
    try {
      stored = await this.read();
    } catch (error) {
      if (!this.own) throw error;
      return this.own;
    }
    // By now another one may have begun here.
    if (this.own !== own) return this.known;
    if (!this.own) {
      this.own = stored;
      this.isShared = true;
    } else if (this.isShared) {
      this.assertSame(stored);
      // The newer one: the store may have refused the last renewal, or another tab have made it.
      if ((stored.renewals ?? 0) > (this.own.renewals ?? 0)) this.own = stored;
    }
    return this.own;
  }

  async hasLogin(): Promise<boolean> {
    return idOf(await this.get()) !== undefined;
  }

  /** Whether the store still holds the login that this tab goes by, or still none. */
  async isCurrent(): Promise<boolean> {
    const {own} = this;
    if (own && !this.isShared) return true;
    try {
      return idOf(await this.read()) === idOf(own);
    } catch {
      return true;
    }
  }

  /** A new sign-in, in place of whoever was signed in. */
  async save(info: LoginInfo): Promise<void> {
    const own = {...info, id: shortId(), renewals: 0, backOffice: this.backOffice};
    await this.inTurn(async () => {
      this.isShared = await this.write(own);
      this.own = own;
    });
  }

  /** Reads, asks and writes in one turn: the server may take each refresh token only once. */
  renew<Answer extends {loginInfo?: LoginInfo}>(ask: (info: LoginInfo) => Promise<Answer>): Promise<Answer> {
    const run = async (isItsTurn: boolean): Promise<Answer> => {
      const began = Date.now();
      const info = await this.get();
      if (!idOf(info)) throw new Error(ErrorType.SSONoCredentials);
      try {
        const answer = await ask(info);
        if (answer.loginInfo) await this.keep({...info, ...answer.loginInfo});
        return answer;
      } catch (error) {
        if (!isRefusal(error)) throw error;
        const isAlone = isItsTurn && Date.now() - began < patience;
        // Another tab may have used up the token meanwhile, and hold the next one.
        if (!isAlone) throw new Error(ErrorType.SSOUnavailableError).setUnderlyingError(error);
        await this.forget();
        throw error;
      }
    };
    return inTurn(`${this.tag} renewal`, run, {patience});
  }

  private async keep(renewed: LoginInfo): Promise<void> {
    // This tab has signed out meanwhile.
    if (idOf(this.own) !== idOf(renewed)) return;
    const own = {...renewed, renewals: (renewed.renewals ?? 0) + 1, backOffice: this.backOffice};
    this.own = own;
    await this.inTurn(async () => {
      if (!this.isShared) return;
      const stored = await this.read().catch(doNothing);
      if (stored) this.assertSame(stored, own);
      await this.write(own);
    });
  }

  private assertSame(stored: LoginInfo, own = this.own): void {
    if (idOf(stored) === idOf(own)) return;
    this.onReplaced();
    throw new Error(ErrorType.SSONotLoggedIn, 'The customer has changed in another tab');
  }

  /** Takes the login out of the store. In memory it is still good for what a sign-out has left to do. */
  async leave(): Promise<void> {
    await this.inTurn(async () => {
      // One that nobody can read goes, too: else there would be no way past it.
      const stored = await this.read().catch(() => this.own);
      // Who signs out before this tab has looked means what is there.
      this.own ??= stored ?? {};
      const accounts = stored?.accounts;
      const isGone =
        idOf(stored) !== idOf(this.own) || (await (accounts ? this.write({accounts}) : this.remove()));
      if (isGone) this.isShared = false;
    });
  }

  /** From now on this tab goes by nobody's login. */
  async forget(): Promise<void> {
    await this.leave();
    this.own = {accounts: this.known.accounts};
    this.isShared = true;
  }

  private inTurn(task: () => Promise<void>): Promise<void> {
    return inTurn(this.tag, task, {patience});
  }

  private async read(): Promise<LoginInfo> {
    const info = parse(await twice(() => asyncStorage.secure.getItem(this.tag)));
    const backOffice = info.backOffice ?? (await asyncStorage.getSecureItem(AsyncStorageKey.BackOfficeCode));
    // A visit to another back office must not take the customer's login there.
    return !backOffice || backOffice === this.backOffice ? info : {accounts: info.accounts};
  }

  private write(info: LoginInfo): Promise<boolean> {
    return this.attempt(() => asyncStorage.secure.setItem(this.tag, JSON.stringify(info)));
  }

  private remove(): Promise<boolean> {
    return this.attempt(() => asyncStorage.secure.removeItem(this.tag));
  }

  private async attempt(operation: () => Promise<void>): Promise<boolean> {
    try {
      await twice(operation);
      return true;
    } catch (error) {
      Log.error(TAG, 'The store has failed', error);
      return false;
    }
  }
}
