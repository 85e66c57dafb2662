import {DateUtils} from '@/foundation/core/dates';
import {int32Hash} from '@/foundation/core/encoding';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EventEmitter, Timer} from '@/foundation/events';
import {FilesStorage, PrefetchImages, RemovePredicates, type FilesSource} from '@/foundation/files';
import {isTVOS, isWeb} from '@/foundation/platform';
import {asyncStorage} from '@/foundation/storage';
import type {CrossLoginDataEntry, CrossLoginDataProvider} from '@/mw/backOffice/CrossLoginDataProvider';
import type {StylingRecord} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {CMSEvent, type CMSEvents} from './CMSEvent';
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

/**
 * The operator's look. It is announced with `newStyling`; only when the user interface has confirmed it with
 * `stylingApplied` does it count as the cached one and do the pictures of the others go.
 */
export class DynamicStyling extends EventEmitter<CMSEvents> implements CrossLoginDataProvider {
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
    if (!minutes) {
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
}
