import {AskedAhead} from '@/foundation/core/async/AskedAhead';
import {DateUtils} from '@/foundation/core/dates';
import {int32Hash} from '@/foundation/core/encoding';
import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {EventEmitter, Timer} from '@/foundation/events';
import {FilesStorage, PrefetchImages, RemovePredicates, type FilesSource} from '@/foundation/files';
import {isTVOS, isWeb} from '@/foundation/platform';
import {asyncStorage} from '@/foundation/storage';
import type {CrossLoginDataEntry, CrossLoginDataProvider} from '@/mw/backOffice/CrossLoginDataProvider';
import type {Consent, ConsentInfo, StylingRecord, TranslationTable} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {adjustMainMenu} from './adjustMainMenu';
import {cmsInTime} from './cmsInTime';
import {CMSEvent, type CMSEvents} from './CMSEvent';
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
import {cachedStylingKey, readStyling, stylingKey, writeStyling} from './storedStyling';

const TAG = 'CMS';

export enum CMSState {
  uninitialized = 0,
  initializing = 1,
  initialized = 2,
}

/** No revision has been confirmed. */
const noRevision = -1;

/** A document without a revision gets one of its content, so that it matches no other document. */
const revisionOf = (styling: StylingRecord): number =>
  styling.revision ?? int32Hash(JSON.stringify(styling)) >>> 0;

const isStylingNotFound = (error: unknown): boolean =>
  error instanceof Error && error.type === ErrorType.CMSStylingNotFound;

/** Another language or viewer may have another page. */
const getPageKey = ({slug}: CMSLink): string =>
  [slug, mw.configuration.uiLanguage, mw.customer.currentProfile?.id].join();

export {CMSEvent} from './CMSEvent';
export {CustomMenuItemRoute, DefaultMenuItemScreen, DefaultMenuItemSlug} from './predefinedMenus';

/** By language code. */
type Translations = Record<string, TranslationTable>;

/** What the operator's CMS says about the application: its menus, pages, look and texts. */
export class CMS extends EventEmitter<CMSEvents> implements CrossLoginDataProvider {
  /** Version of the palette that the user interface supports. */
  stylingVersion: string | null = null;
  /** The look to fetch. */
  stylingName: string | null | undefined;
  lastTriedRevision = noRevision;
  appliedStylingName: string | undefined;
  cmsState = CMSState.uninitialized;
  readonly refreshTimer = new Timer();
  readonly filesStorage: FilesSource = isWeb || isTVOS ? new PrefetchImages() : new FilesStorage('styling');
  private isInUse = true;
  translationsVersion: string | null = null;
  uiLanguages: string[] = [];
  defaultUILanguage = '';
  private readonly pageAhead = new AskedAhead<Promise<Page>>();
  /** Never rejects. */
  private languagesReading: Promise<unknown> | undefined;

  setSupportedStylingVersion(version: string): void {
    this.stylingVersion = version;
  }

  /** Never fails. After an announcement the state stays `initializing` until the look is confirmed. */
  async initialize(): Promise<void> {
    this.stylingName = mw.configuration.uiStylingDefaultName;
    this.cmsState = CMSState.initializing;
    try {
      if (await this.refreshStyling()) return;
      this.cmsState = CMSState.initialized;
    } catch (error) {
      Log.error(TAG, 'refreshStyling failed', error);
      this.cmsState = CMSState.initialized;
      this.notify(CMSEvent.newStyling, null);
    }
    this.notify(CMSEvent.cmsInitialized);
  }

  uninitialize(): void {
    this.isInUse = false;
    this.clear();
    this.cancelRefresh();
  }

  /** Fails when there is no such look: the default one does not stand in. */
  async setCustomerStyling(name?: string | null): Promise<StylingRecord | null> {
    if (!name) {
      Log.debug(TAG, 'no customer styling detected');
      return null;
    }
    if (name !== this.stylingName) this.lastTriedRevision = noRevision;
    this.stylingName = name;
    return this.refreshStyling(false);
  }

  /** The look that was announced; null when there is nothing new. */
  async refreshStyling(fallbackToDefault = true): Promise<StylingRecord | null> {
    const {stylingName, stylingVersion} = this;
    if (!stylingVersion) {
      Log.warn(TAG, 'refreshStyling: stylingVersion not set - dynamic branding not supported');
      throw new Error(ErrorType.ImproperConfiguration, 'no styling version');
    }
    if (!stylingName) {
      Log.warn(TAG, 'refreshStyling: stylingName not set - dynamic branding not supported');
      throw new Error(ErrorType.ImproperConfiguration, 'no styling name');
    }
    let fetched: Awaited<ReturnType<typeof this.getBOStyling>>;
    try {
      fetched = await this.getBOStyling(stylingName, stylingVersion, fallbackToDefault);
    } catch (error) {
      Log.error(TAG, 'refreshStyling: no styling available, returning cached styling', error);
      this.scheduleRefresh();
      throw error;
    }
    try {
      return await this.announceIfNew(fetched.styling, fetched.stylingName, stylingVersion);
    } finally {
      this.scheduleRefresh();
    }
  }

  private async announceIfNew(
    styling: StylingRecord,
    name: string,
    version: string,
  ): Promise<StylingRecord | null> {
    const cached = await this.readCachedStyling(name, version);
    const revision = revisionOf(styling);
    if (cached?.revision === revision && this.lastTriedRevision === noRevision) {
      Log.debug(TAG, `refreshStyling: notifying about cached styling ${revision}`);
      this.notify(CMSEvent.newStyling, cached);
      return cached;
    }
    if (revision === this.lastTriedRevision || revision === cached?.revision) {
      Log.debug(TAG, 'refreshStyling: no new styling available');
      return null;
    }
    const images = await this.filesStorage.downloadFiles(String(revision), styling.images ?? {});
    const stored = {...styling, revision, images};
    try {
      await writeStyling(stylingKey(revision), stored);
    } catch (error) {
      // A full storage must not keep the look from the screen.
      Log.error(TAG, `refreshStyling: failed to store revision ${revision}`, error);
    }
    Log.info(TAG, `refreshStyling: have revision ${revision}`);
    this.notify(CMSEvent.newStyling, stored);
    return stored;
  }

  private async readCachedStyling(name: string, version: string): Promise<StylingRecord | null> {
    try {
      const cached = await readStyling(cachedStylingKey);
      return cached?.brand === name && cached.version === version ? cached : null;
    } catch (error) {
      Log.warn(TAG, 'refreshStyling no valid cached styling', error);
      return null;
    }
  }

  async getBOStyling(
    name: string,
    version: string,
    fallbackToDefault: boolean,
  ): Promise<{styling: StylingRecord; stylingName: string}> {
    try {
      return {styling: await boProxy.bo.getStyling(name, version), stylingName: name};
    } catch (error) {
      Log.error(TAG, 'getBOStyling: no styling available', name, version);
      const {uiStylingDefaultName} = mw.configuration;
      if (!fallbackToDefault || !uiStylingDefaultName || !isStylingNotFound(error)) throw error;
      Log.warn(TAG, 'getBOStyling: try get default styling', uiStylingDefaultName);
      return this.getBOStyling(uiStylingDefaultName, version, false);
    }
  }

  /** Without an interval the look is not refreshed. */
  scheduleRefresh(): void {
    if (!this.isInUse) return;
    const minutes = mw.configuration.uiStylingRefreshInterval;
    if (!(minutes > 0)) {
      Log.error(TAG, 'scheduleRefresh: styling refresh interval is not defined');
      return;
    }
    this.refreshTimer.start(() => void this.refreshByTimer(), minutes * DateUtils.msInMin);
  }

  cancelRefresh(): void {
    this.refreshTimer.stop();
  }

  private async refreshByTimer(): Promise<void> {
    try {
      await this.refreshStyling();
    } catch (error) {
      Log.error(TAG, 'refreshStyling failed', error);
      if (!isStylingNotFound(error)) return;
      this.lastTriedRevision = noRevision;
      this.notify(CMSEvent.newStyling, null);
    }
  }

  /** The user interface has tried a look; null stands for the built-in one. */
  async stylingApplied(revision: number | null, applied: boolean): Promise<void> {
    if (revision === null) {
      await this.attempt(() => asyncStorage.removePersistentItem(cachedStylingKey));
      await this.attempt(() => this.filesStorage.removeNamespaces(RemovePredicates.All));
      this.appliedStylingName = '';
      this.lastTriedRevision = noRevision;
      this.notify(CMSEvent.newStylingApplied, null);
      return;
    }
    Log.info(TAG, `stylingApplied ${revision} applied: ${applied}`);
    this.lastTriedRevision = revision;
    const cached = await this.getCachedStyling();
    await this.removeOtherPictures(applied ? revision : cached?.revision);
    const kept = applied ? await this.keepStyling(revision, cached) : null;
    this.notify(CMSEvent.newStylingApplied, kept);
    if (this.cmsState === CMSState.initializing) {
      this.cmsState = CMSState.initialized;
      this.notify(CMSEvent.cmsInitialized);
    }
  }

  private async removeOtherPictures(revision: number | undefined): Promise<void> {
    await this.attempt(() =>
      revision === undefined
        ? this.filesStorage.removeNamespaces(RemovePredicates.All)
        : this.filesStorage.removeNamespaces(RemovePredicates.Except, [String(revision)]),
    );
  }

  private async keepStyling(revision: number, cached: StylingRecord | null): Promise<StylingRecord | null> {
    const styling = (await this.attempt(() => readStyling(stylingKey(revision)))) ?? null;
    if (styling) await this.attempt(() => writeStyling(cachedStylingKey, styling));
    this.appliedStylingName = styling?.brand || cached?.brand;
    return styling;
  }

  /** What storage refuses must not keep the application from its start. */
  private async attempt<T>(operation: () => Promise<T>): Promise<T | undefined> {
    try {
      return await operation();
    } catch (error) {
      Log.error(TAG, 'stylingApplied: storage failed', error);
      return undefined;
    }
  }

  /** The cached look, when the user interface supports it. */
  async getStyling(): Promise<StylingRecord | null> {
    if (!this.stylingVersion) throw new Error(ErrorType.ImproperConfiguration, 'no styling version');
    const cached = await this.getCachedStyling();
    return cached?.version === this.stylingVersion ? cached : null;
  }

  async getCachedStyling(): Promise<StylingRecord | null> {
    try {
      return await readStyling(cachedStylingKey);
    } catch (error) {
      Log.error(TAG, 'getCachedStyling error', error);
      return null;
    }
  }

  async getCachedImages(): Promise<StylingRecord['images']> {
    return (await this.getCachedStyling())?.images ?? null;
  }

  readonly getFirstLoadingImage = async (): Promise<string | undefined> =>
    (await this.getCachedImages())?.['loadingScreen.default'];

  getAppliedStylingName(): string {
    return this.appliedStylingName ?? '';
  }

  async getCrossLoginData(): Promise<CrossLoginDataEntry[]> {
    const cached = mw.configuration.uiStylingClearOnLogout ? null : await this.getCachedStyling();
    return cached ? [{key: cachedStylingKey, value: JSON.stringify(cached)}] : [];
  }

  static readonly predefinedMenus = predefinedMenus;

  // Pages and menus

  getPage(link: CMSLink): Promise<Page> {
    return this.pageAhead.take(getPageKey(link)) ?? boProxy.bo.getPage(link);
  }

  /** Asks for a page whose screen is still to be drawn; the next `getPage` finds it. */
  preparePage(link: CMSLink): void {
    const page = boProxy.bo.getPage(link);
    page.catch(doNothing);
    this.pageAhead.keep(page, getPageKey(link));
  }

  getMenu(slug: string, depth: number): Promise<Menu> {
    return boProxy.bo.getMenu(slug, depth);
  }

  /** The application's own items are named in the language that is there by then. */
  async getMainMenu(language?: Promise<unknown>): Promise<Menu> {
    const menu = await boProxy.bo.getMainMenu();
    await language;
    return this.adjustMainMenu(menu);
  }

  /** Without what this back office does not offer; asks no server. */
  async getBuiltInMainMenu(): Promise<Menu> {
    return this.adjustMainMenu(await boProxy.bo.getUnauthenticatedMainMenu());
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

  // Special pages: one that the operator lacks is no failure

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
      if (isPassingError(error)) throw error;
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
      if (isPassingError(error)) throw error;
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
      // Not every back office has one.
      if (toError(error).type !== ErrorType.NotSupported)
        Log.error(TAG, 'getBODefaultUILanguage: no default UI language available', error);
      throw error;
    }
  }

  async getBOTranslations(): Promise<Translations> {
    if (!this.translationsVersion) {
      throw new Error(ErrorType.ImproperConfiguration, 'no translations version');
    }
    return boProxy.bo.getTranslations(this.translationsVersion);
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

  /** None where the operator has none; fails when he could not be asked. */
  async getTranslations(): Promise<Translations> {
    try {
      const translations = await this.getBOTranslations();
      await this.languagesReading;
      return this.filterTranslations(translations);
    } catch (error) {
      Log.error(TAG, 'Failed to get translations', error);
      if (isPassingError(error)) throw error;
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
    this.languagesReading = cmsInTime(this.retrieveAvailableUILanguages()).catch(() =>
      Log.info(TAG, 'Unable to get available UI languages from BO'),
    );
    const language = (await mw.customer.getSavedUILanguage()) || (await this.findDefaultUILanguage());
    // Some only the operator offers.
    if (!mw.configuration.uiLanguages.includes(language)) await this.languagesReading;
    if (language) mw.configuration.uiLanguage = language;
    const {uiLanguage} = mw.configuration;
    Log.debug(TAG, `Got preconfigured UI language ${uiLanguage} - sending notification`);
  }

  private async findDefaultUILanguage(): Promise<string> {
    try {
      await cmsInTime(this.retrieveDefaultUILanguage());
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
