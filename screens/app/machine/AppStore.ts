import type {Credentials} from '@/components/app/AppContext';
import {AppState} from '@/components/app/AppState';
import type {Error} from '@/foundation/core/errors';
import {shallowEqual} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import type {Consent} from '@/mw/bo-proxy/bo/BOAdapter/CustomerOperations';
import type {Menu} from '@/mw/cms/model/Menu';
import type {WelcomePageDefinition} from '@/mw/cms/pageReaders';
import type {Profile} from '@/mw/customer/Profile';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import type {CustomSSOActionRequest} from '@/mw/sso/CustomSSOActionRequest';
import {Start} from './Start';

export const appTag = 'App';

/** All that the root draws from. */
export interface AppValues {
  state: AppState;
  /** A login has succeeded: what it leads to is worth fetching. */
  isSignedIn: boolean;
  appError?: Error | undefined;
  /** Trouble has stopped the start for a minute or so, perhaps for this customer alone. */
  isStuck: boolean;
  authError?: Error | undefined;
  errorVisible: boolean;
  profileSwitchError?: Error | undefined;

  defaultCredentials?: Credentials | undefined;
  volatileCredentials?: Credentials | undefined;
  inactiveAccountCredentials?: Credentials | undefined;
  welcomePage?: WelcomePageDefinition | null | undefined;
  customStep?: CustomSSOActionRequest | undefined;
  registrationCompleted: boolean;
  newConsents: readonly Consent[];

  isChoosingProfile: boolean;
  profileToUnlock?: Profile | undefined;
  isAskingUidAgreement: boolean;
  isShowingAppStoreBanner: boolean;
  /** The subscription must be seen to, in the middle of a session. */
  isCheckingSubscription: boolean;
  mainSubscription?: UserSubscriptionObject | undefined;

  mainMenu?: Menu | undefined;
  unauthenticatedMenu: Menu;
  checkSubscriptionMenu: Menu;
  operatorLogoUrl: string;
}

/** All navigators are drawn again for another menu object, so an equal one does not replace it. */
export const keepIfEqual = (held: Menu | undefined, fresh: Menu): Menu =>
  held && JSON.stringify(held) === JSON.stringify(fresh) ? held : fresh;

export const toCredentials = (
  given?: {username?: string | null; password?: string | null} | null,
): Credentials | undefined =>
  given?.username ? {username: given.username, password: given.password ?? undefined} : undefined;

export class AppStore {
  /** The present one. */
  start = new Start();
  values: AppValues = {
    state: AppState.Loading,
    isSignedIn: false,
    isStuck: false,
    errorVisible: true,
    registrationCompleted: false,
    newConsents: [],
    isChoosingProfile: false,
    isAskingUidAgreement: false,
    isShowingAppStoreBanner: false,
    isCheckingSubscription: false,
    unauthenticatedMenu: mw.cms.getUnauthenticatedMainMenu(),
    checkSubscriptionMenu: mw.cms.getCheckSubscriptionMenu(),
    operatorLogoUrl: '',
  };

  private readonly listeners = new Set<() => void>();
  private turn = 0;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  readonly getValues = (): AppValues => this.values;

  set(changes: Partial<AppValues>): void {
    const next = {...this.values, ...changes};
    if (shallowEqual(next, this.values)) return;
    this.values = next;
    for (const listener of this.listeners) listener();
  }

  /** Overtakes whatever is on its way to another state. */
  enter(state: AppState, changes?: Partial<AppValues>): void {
    Log.debug(appTag, 'state:', state);
    this.turn++;
    this.set({...changes, state, ...(state === AppState.Ready && {isShowingAppStoreBanner: false})});
  }

  /** For a step that waits: the answer tells whether a state has been entered since, or the start is over. */
  watch(): () => boolean {
    const {turn, start} = this;
    return () => turn !== this.turn || start.signal.aborted;
  }
}
