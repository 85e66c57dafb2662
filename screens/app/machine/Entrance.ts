import {AppState} from '@/components/app/AppState';
import {getOperatorLogoUrl, routeNameForMenu} from '@/components/navigation/menuItems';
import {briefly, newestAnswer} from '@/foundation/core/async';
import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {ConsentType} from '@/foundation/domain';
import {Reattempts} from '@/foundation/http/Reattempts';
import {AppRoutes} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';
import {appTag, keepIfEqual, type AppStore} from './AppStore';

/** The last steps to `Ready`: the main menu and the consents. */
export class Entrance {
  private readonly askForMenu = newestAnswer();
  private readonly reattempts = new Reattempts();

  constructor(
    private readonly store: AppStore,
    private readonly fail: (error: Error) => void,
  ) {}

  /** The menu of one session is not that of the next. */
  forgetMenu(): void {
    this.askForMenu()();
    this.reattempts.end();
    this.store.set({mainMenu: undefined, operatorLogoUrl: ''});
  }

  async fetchAppMenu({keepsHeld = false} = {}): Promise<void> {
    const isNews = this.askForMenu();
    const menu = await mw.cms.getMainMenu();
    if (!isNews()) return;
    if (menu.isStandIn) this.reattempts.schedule(this.refreshMenu);
    else this.reattempts.end();
    if (menu.isStandIn && keepsHeld && this.store.values.mainMenu) return;
    const home = menu.items.find(({screen}) => screen === String(AppRoutes.Home));
    this.store.set({
      operatorLogoUrl: getOperatorLogoUrl(menu, home && routeNameForMenu(home)),
      mainMenu: keepIfEqual(this.store.values.mainMenu, menu),
    });
  }

  /** A failure leaves the menu that is there. */
  readonly refreshMenu = (): Promise<void> =>
    this.fetchAppMenu({keepsHeld: true}).catch((error: unknown) =>
      Log.error(appTag, 'Failed to fetch the main menu', error),
    );

  async checkNewConsents(): Promise<void> {
    const {store} = this;
    const isOvertaken = store.watch();
    try {
      const newConsents = (await mw.customer.getNewConsents()).filter(
        ({type}) => type !== ConsentType.Disclaimer,
      );
      if (isOvertaken()) return;
      Log.info(appTag, `New consents: ${newConsents.length}`);
      if (newConsents.length > 0) store.enter(AppState.Consents, {newConsents, appError: undefined});
      else store.enter(AppState.Ready, {newConsents});
    } catch (error) {
      Log.error(appTag, 'Failed to get new consents', error);
      if (!isOvertaken()) this.fail(toError(error));
    }
  }

  /** Without a menu there is nothing to show but the failure. The menu's titles wait for `language`. */
  async pass(language?: Promise<void>): Promise<void> {
    const isOvertaken = this.store.watch();
    try {
      await briefly(language);
      await this.fetchAppMenu();
    } catch (error) {
      Log.error(appTag, 'loggedIn', error);
      if (!isOvertaken()) this.fail(new Error(ErrorType.InitializationFailed).setUnderlyingError(error));
      return;
    }
    if (!isOvertaken()) await this.checkNewConsents();
  }
}
