import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {Consent, ConsentInfo, TranslationTable} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {adjustMainMenu} from './adjustMainMenu';
import {DynamicStyling} from './DynamicStyling';
import {LinkType, type CMSLink} from './model/CMSLink';
import {CMSMapper} from './model/CMSMapper';
import {Menu, MenuAlignment} from './model/Menu';
import type {Page} from './model/Page';
import {
  FeedbackType,
  parseFeedbackPageResponse,
  parseTextPageResponse,
  parseWelcomePage,
  type FeedbackDefinition,
  type WelcomePageDefinition,
} from './pageReaders';
import {makeSettingsMenu, predefinedMenus} from './predefinedMenus';

export {CMSEvent} from './CMSEvent';
export {CMSState} from './DynamicStyling';
export {CustomMenuItemRoute, DefaultMenuItemScreen, DefaultMenuItemSlug} from './predefinedMenus';

const TAG = 'CMS';

/** By language code. */
type Translations = Record<string, TranslationTable>;

/** What the operator's CMS says about the application: its menus, pages, look and texts. */
export class CMS extends DynamicStyling {
  static readonly predefinedMenus = predefinedMenus;

  translationsVersion: string | null = null;
  uiLanguages: string[] = [];
  defaultUILanguage = '';

  // Pages and menus

  getPage(link: CMSLink): Promise<Page> {
    return boProxy.bo.getPage(link);
  }

  getMenu(slug: string, depth: number): Promise<Menu> {
    return boProxy.bo.getMenu(slug, depth);
  }

  async getMainMenu(): Promise<Menu> {
    return this.adjustMainMenu(await boProxy.bo.getMainMenu());
  }

  getUnauthenticatedMainMenu(): Menu {
    return this.adjustMainMenu(CMSMapper.getMainMenu(), true);
  }

  getCheckSubscriptionMenu(): Menu {
    const items = [predefinedMenus.checkSubscription(), makeSettingsMenu(MenuAlignment.BOTTOM)];
    return new Menu({title: '', slug: '', screen: '', items});
  }

  /** Changes the given menu. */
  adjustMainMenu(menu: Menu, unauthenticated = false): Menu {
    return adjustMainMenu(menu, unauthenticated);
  }

  // Special pages: none of these fails

  async getWelcomePage(): Promise<WelcomePageDefinition | null> {
    try {
      const page = await this.getPageBySlug(mw.configuration.welcomePage);
      return page && parseWelcomePage(page);
    } catch (error) {
      Log.error(TAG, 'Error fetching welcome page:', error);
      return null;
    }
  }

  async getFeedbackDefinition(): Promise<FeedbackDefinition> {
    try {
      const page = await this.getPageBySlug(mw.configuration.customerFeedbackSlug);
      if (page) return parseFeedbackPageResponse(page);
    } catch (error) {
      Log.error(TAG, 'getFeedbackDefinition: Error loading feedback', error);
    }
    return {type: FeedbackType.None};
  }

  async getTextPageDefinition(slug: string | null): Promise<string | null> {
    try {
      const page = await this.getPageBySlug(slug);
      return page && parseTextPageResponse(page);
    } catch (error) {
      Log.error(TAG, `getTextPageDefinition: Error loading page ${slug}`, error);
      return null;
    }
  }

  // Screens pass these around as plain functions.
  readonly getStoreBannerDefinition = (): Promise<string | null> =>
    this.getTextPageDefinition(mw.configuration.appStoreRedirectionSlug);

  readonly getPurchaseTermsDefinition = (): Promise<string | null> =>
    this.getTextPageDefinition(mw.configuration.purchaseTermsSlug);

  readonly getOxxoPurchaseTermsDefinition = (): Promise<string | null> =>
    this.getTextPageDefinition(mw.configuration.oxxoPurchaseTermsSlug);

  private async getPageBySlug(slug: string | null): Promise<Page | null> {
    return slug ? this.getPage({type: LinkType.PAGE, slug}) : null;
  }

  // Languages and translations

  setSupportedTranslationsVersion(version: string): void {
    this.translationsVersion = version;
  }

  async getBOAvailableUILanguages(): Promise<string[]> {
    try {
      return await boProxy.bo.getAvailableUILanguages();
    } catch (error) {
      Log.error(TAG, 'getBOAvailableUILanguages: no UI languages available', error);
      throw error;
    }
  }

  async getBODefaultUILanguage(): Promise<string> {
    try {
      return await boProxy.bo.getDefaultUILanguage();
    } catch (error) {
      Log.error(TAG, 'getBODefaultUILanguage: no default UI language available', error);
      throw error;
    }
  }

  async getBOTranslations(): Promise<Translations> {
    if (!this.translationsVersion) {
      throw new Error(ErrorType.ImproperConfiguration, 'no translations version');
    }
    try {
      return await boProxy.bo.getTranslations(this.translationsVersion);
    } catch (error) {
      Log.error(TAG, 'getBOTranslations: no translations available', error);
      return {};
    }
  }

  async retrieveAvailableUILanguages(): Promise<void> {
    this.uiLanguages = await this.getBOAvailableUILanguages();
  }

  async retrieveDefaultUILanguage(): Promise<void> {
    this.defaultUILanguage = await this.getBODefaultUILanguage();
  }

  getUILanguages(): string[] {
    return this.uiLanguages;
  }

  getDefaultUILanguage(): string {
    return this.defaultUILanguage;
  }

  /** Never fails. */
  async getTranslations(): Promise<Translations> {
    try {
      return this.filterTranslations(await this.getBOTranslations());
    } catch (error) {
      Log.error(TAG, 'Failed to get translations', error);
      return {};
    }
  }

  /** Those of the languages that the application offers. */
  filterTranslations(translations: Translations): Translations {
    const {uiLanguages} = mw.configuration;
    return Object.fromEntries(Object.entries(translations).filter(([code]) => uiLanguages.includes(code)));
  }

  /** Takes the language that the user chose last, else the operator's own. */
  async initializeI18N(): Promise<void> {
    try {
      await this.retrieveAvailableUILanguages();
    } catch {
      Log.info(TAG, 'Unable to get available UI languages from BO');
    }
    const language = (await mw.customer.getSavedUILanguage()) || (await this.findDefaultUILanguage());
    if (language) mw.configuration.uiLanguage = language;
    const {uiLanguage} = mw.configuration;
    Log.debug(TAG, `Got preconfigured UI language ${uiLanguage} - sending notification`);
  }

  private async findDefaultUILanguage(): Promise<string> {
    try {
      await this.retrieveDefaultUILanguage();
    } catch {
      Log.info(TAG, 'Unable to get default UI language from BO');
    }
    return this.defaultUILanguage;
  }

  // Consents

  getConsentList(): Promise<Consent[]> {
    return boProxy.bo.getConsentList();
  }

  getConsentInfoList(): Promise<ConsentInfo[]> {
    return boProxy.bo.getConsentInfoList();
  }
}
