/*
 * Passes download requests to the native host and settles, once at import, which implementation
 * all importers share. Nothing here catches a failure of the host, so it reaches the caller as a
 * rejected promise. The host's download records and its media description go through the parsers
 * first, so callers get DownloadObject and DownloadTracks instead of the raw answers.
 */
import {Log} from '@/foundation/core/log';
import {getBaseUrl} from '@/foundation/core/urls';
import {isWeb} from '@/foundation/platform';
import {deviceEvents} from '@/platform/deviceEvents';
import {
  nativeDownloadsModule,
  type DownloadProperties,
  type DownloadTracks,
  type NativeDownload,
  type NativeDownloadsModule,
} from '@/platform/downloads';
import {DownloadManagerModuleImpl, type DownloadSubscription} from './DownloadManagerModuleImpl';
import type {DownloadObject} from './DownloadObject';
import {downloadParser, downloadsArrayParser, mediaDescriptionParser} from './downloadParser';
import type {DownloadSession} from './DownloadSession';

const TAG = 'DownloadManagerModuleAndroidImpl';

/** The way to the device's downloads, where its host has an engine for them. */
export class DownloadManagerModuleAndroidImpl extends DownloadManagerModuleImpl {
  constructor(private readonly host: NativeDownloadsModule) {
    super();
  }

  override async initialize(namespace: string): Promise<void> {
    await this.host.initialize(namespace);
  }

  /**
   * Events come through deviceEvents, not through the host object. The payload type is the
   * caller's claim; nothing checks it at run time.
   */
  override addListener<Payload>(event: string, handler: (payload: Payload) => void): DownloadSubscription {
    return deviceEvents.addListener(event, handler);
  }

  override removeSubscription(subscription: DownloadSubscription): void {
    subscription.remove();
  }

  override async startDownload(download: NativeDownload, tracks: DownloadTracks): Promise<DownloadObject> {
    Log.debug(TAG, 'startDownload');
    await this.host.startDownload(download, tracks);
    // Built from the record that was passed in, not from an answer of the host, so it shows the
    // state the caller supplied.
    return downloadParser(download);
  }

  override async removeDownloads(ids: string[]): Promise<void> {
    await this.host.removeDownloads(ids);
  }

  override async restartDownload(id: string): Promise<void> {
    Log.debug(TAG, 'restartDownload');
    await this.host.restartDownload(id);
  }

  override async getDownloads(): Promise<DownloadObject[]> {
    return downloadsArrayParser(await this.host.getDownloads());
  }

  override async getMediaDescription({asset}: DownloadSession): Promise<DownloadTracks> {
    const url = asset?.url ?? '';
    // The query may hold a token.
    Log.info(TAG, 'getMediaDescription', getBaseUrl(url));
    return mediaDescriptionParser(await this.host.getMediaDescription(url));
  }

  override async setDownloadProperties(id: string, properties: DownloadProperties): Promise<void> {
    await this.host.setDownloadProperties(id, properties);
  }
}

/**
 * On the web, or where there is no native module, the base class stands in: the constant is always
 * an object, and its operations refuse.
 */
export const DownloadManagerModule: DownloadManagerModuleImpl =
  !isWeb && nativeDownloadsModule
    ? new DownloadManagerModuleAndroidImpl(nativeDownloadsModule)
    : new DownloadManagerModuleImpl();
