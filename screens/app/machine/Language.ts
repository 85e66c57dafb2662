import {AppState} from '@/components/app/AppState';
import {Log} from '@/foundation/core/log';
import {i18n} from '@/i18n';
import {changeLanguage, type LanguageChange} from '@/i18n/language';
import {appTag, type AppStore} from './AppStore';
import type {Entrance} from './Entrance';

/** Follows the language of the customer and his profiles. */
export class Language {
  /** Chosen since the start has read the texts. */
  isOperatorNew = false;
  /** The latest wish, until it is fulfilled. */
  private pending: LanguageChange | undefined;

  constructor(
    private readonly store: AppStore,
    private readonly entrance: Entrance,
    private readonly unmountApp: () => Promise<void>,
  ) {}

  readonly onInitialChange = (change: LanguageChange): void => {
    Log.info(appTag, 'onInitLanguageChange');
    const changing = changeLanguage(change, {
      loadTranslationOpts: {force: this.isOperatorNew},
      unmountApp: this.unmountApp,
    }).catch((error: unknown) => Log.error(appTag, 'error while setting initial language:', error));
    this.entrance.askAhead(changing);
  };

  readonly onChange = async (change: LanguageChange): Promise<void> => {
    const {store, unmountApp} = this;
    if (change.to === (this.pending?.to ?? i18n.language)) {
      Log.info(appTag, 'Trying to change language to the same - skipping');
      return;
    }
    Log.info(appTag, 'Language will be changed to ', change.to);
    // Any other state has its own way to `Ready`, which a language must not cut short.
    const interrupts = [AppState.Ready, AppState.LoadingUILanguageChange].includes(store.values.state);
    if (interrupts) store.enter(AppState.LoadingUILanguageChange);
    const isOvertaken = store.watch();
    this.pending = change;
    try {
      await changeLanguage(change, {unmountApp});
      Log.info(appTag, 'Language changed, reloading application menu');
      await this.entrance.fetchMenuInTime();
    } catch (error) {
      Log.error(appTag, 'Error while changing language', error);
    }
    if (this.pending === change) this.pending = undefined;
    if (interrupts && !isOvertaken()) store.enter(AppState.Ready);
  };
}
