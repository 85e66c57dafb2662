import {AppState} from '@/components/app/AppState';
import {getOperatorLogoUrl, routeNameForMenu} from '@/components/navigation/menuItems';
import {delay, newestAnswer} from '@/foundation/core/async';
import {AskedAhead} from '@/foundation/core/async/AskedAhead';
import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {ConsentType} from '@/foundation/domain';
import {Reattempts} from '@/foundation/http/Reattempts';
import {AppRoutes} from '@/foundation/ui/routes';
import type {Consent} from '@/mw/bo-proxy/bo/BOAdapter/CustomerOperations';
import {cmsInTime} from '@/mw/cms/cmsInTime';
import type {Menu} from '@/mw/cms/model/Menu';
import {mw} from '@/mw/mw';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {appTag, keepIfEqual, type AppStore} from './AppStore';

/** Milliseconds between two looks whether late consents would interrupt the viewer. */
const consentsPause = 2000;

interface ConsentsQuestion {
  asking: Promise<Consent[]>;
  /** Whether the answer comes in time. */
  promptness: Promise<boolean>;
}

const isHome = ({screen}: Menu): boolean => screen === String(AppRoutes.Home);

/** A preview and the small player in the corner may go on for ever: whom they play to can be asked. */
const isWatching = (): boolean => {
  const {wish} = mw.players.main;
  if (!wish || wish.hasEnded) return false;
  return (
    [PlayerViews.Fullscreen, PlayerViews.Zapper].includes(wish.viewId) || wish.viewId >= PlayerViews.Reel
  );
};

/** The last steps to `Ready`: the main menu and the consents. */
export class Entrance {
  private readonly askForMenu = newestAnswer();
  private readonly reattempts = new Reattempts();
  /** The latest request. */
  private newConsents: Promise<Consent[]> | undefined;
  private readonly menuAhead = new AskedAhead<Promise<Menu>>();
  private readonly consentsAhead = new AskedAhead<ConsentsQuestion>();

  constructor(
    private readonly store: AppStore,
    private readonly fail: (error: Error) => void,
  ) {}

  /** The menu of one session or profile is not that of the next. */
  forgetMenu(mainMenu?: Menu): void {
    this.menuAhead.forget();
    this.consentsAhead.forget();
    this.askForMenu()();
    this.reattempts.end();
    this.store.set({mainMenu, operatorLogoUrl: ''});
  }

  /** As soon as somebody is chosen, and beside his channels. The menu's titles wait for `language`. */
  askAhead(language: Promise<void>): void {
    const menu = mw.cms.getMainMenu(cmsInTime(language));
    menu.then(({items}) => {
      const home = items.find(isHome);
      if (home?.link) mw.cms.preparePage(home.link);
    }, doNothing);
    this.menuAhead.keep(menu, mw.customer.currentProfile);
    this.consentsAhead.keep(this.askForConsents(), mw.customer.currentProfile);
  }

  async fetchAppMenu({keepsHeld = false} = {}): Promise<void> {
    const isNews = this.askForMenu();
    const menu = await (this.menuAhead.take(mw.customer.currentProfile) ?? mw.cms.getMainMenu());
    if (!isNews()) return;
    if (menu.isStandIn) this.reattempts.schedule(this.refreshMenu);
    else this.reattempts.end();
    if (menu.isStandIn && keepsHeld && this.store.values.mainMenu) return;
    const home = menu.items.find(isHome);
    this.store.set({
      operatorLogoUrl: getOperatorLogoUrl(menu, home && routeNameForMenu(home)),
      mainMenu: keepIfEqual(this.store.values.mainMenu, menu),
    });
  }

  /** The built-in one, until the operator's own comes in. */
  async fetchMenuInTime(): Promise<void> {
    const {store} = this;
    const isOvertaken = store.watch();
    const held = store.values.mainMenu;
    if (await cmsInTime(this.fetchAppMenu())) return;
    const mainMenu = await mw.cms.getBuiltInMainMenu();
    // A later request may have been faster.
    if (store.values.mainMenu === held && !isOvertaken()) store.set({mainMenu});
  }

  /** A failure leaves the menu that is there. */
  readonly refreshMenu = (): Promise<void> =>
    this.fetchAppMenu({keepsHeld: true}).catch((error: unknown) =>
      Log.error(appTag, 'Failed to fetch the main menu', error),
    );

  /** Consents that take long are asked for once they are there and nobody watches, whatever else has come in between. */
  async checkNewConsents(): Promise<void> {
    const {store} = this;
    const {signal} = store.start;
    const isOvertaken = store.watch();
    const {asking, promptness} = this.consentsAhead.take(mw.customer.currentProfile) ?? this.askForConsents();
    this.newConsents = asking;
    try {
      const isInTime = await promptness;
      if (isOvertaken()) return;
      this.showConsents(isInTime ? await asking : []);
      if (isInTime || (await asking).length === 0) return;
      while (this.newConsents === asking && !signal.aborted) {
        if (store.values.state === AppState.Ready && !isWatching()) return this.showConsents(await asking);
        await delay(consentsPause);
      }
    } catch (error) {
      Log.error(appTag, 'Failed to get new consents', error);
      if (!isOvertaken()) this.fail(toError(error));
    }
  }

  private showConsents(newConsents: Consent[]): void {
    if (newConsents.length > 0) this.store.enter(AppState.Consents, {newConsents, appError: undefined});
    else this.store.enter(AppState.Ready, {newConsents});
  }

  private askForConsents(): ConsentsQuestion {
    const asking = this.getNewConsents();
    const promptness = cmsInTime(asking);
    promptness.catch(doNothing);
    return {asking, promptness};
  }

  private async getNewConsents(): Promise<Consent[]> {
    const consents = await mw.customer.getNewConsents();
    const newConsents = consents.filter(({type}) => type !== ConsentType.Disclaimer);
    Log.info(appTag, `New consents: ${newConsents.length}`);
    return newConsents;
  }

  /** Without a menu there is nothing to show but the failure. */
  async pass(): Promise<void> {
    const isOvertaken = this.store.watch();
    try {
      await this.fetchMenuInTime();
    } catch (error) {
      Log.error(appTag, 'loggedIn', error);
      if (!isOvertaken()) this.fail(new Error(ErrorType.InitializationFailed).setUnderlyingError(error));
      return;
    }
    if (!isOvertaken()) await this.checkNewConsents();
  }
}
