/*
 * Gives the answers of a device without a download engine, and is the contract that the
 * implementation with an engine overrides. The asynchronous operations reject, so callers meet the
 * refusal as a failed promise, while removing a subscription quietly succeeds.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import type {DownloadProperties, DownloadTracks, NativeDownload} from '@/platform/downloads';
import type {DownloadObject} from './DownloadObject';
import type {DownloadSession} from './DownloadSession';

export interface DownloadSubscription {
  remove(): void;
}

/**
 * Only builds the error. The methods throw it themselves, which lets the compiler see that they
 * end without a value.
 */
const notSupported = (operation: string): Error =>
  new Error(ErrorType.NotSupported, `${operation} is not supported on this device`);

/** The way to the device's downloads, where it has none. */
export class DownloadManagerModuleImpl {
  async initialize(_namespace: string): Promise<void> {
    throw new Error(ErrorType.NotImplemented, 'initialize is not supported yet on this device');
  }

  /**
   * Not async, unlike the other refusals: it throws during the call itself, so a catch on a
   * promise would miss it.
   */
  addListener<Payload>(_event: string, _handler: (payload: Payload) => void): DownloadSubscription {
    throw notSupported('add Listener');
  }

  removeSubscription(_subscription: DownloadSubscription): void {}

  async startDownload(_download: NativeDownload, _tracks: DownloadTracks): Promise<DownloadObject> {
    throw notSupported('startDownload');
  }

  async removeDownloads(_ids: string[]): Promise<void> {
    throw notSupported('removeDownloads');
  }

  async restartDownload(_id: string): Promise<void> {
    throw notSupported('restartDownload');
  }

  async getDownloads(): Promise<DownloadObject[]> {
    throw notSupported('getDownloads');
  }

  async getMediaDescription(_session: DownloadSession): Promise<DownloadTracks> {
    throw notSupported('getMediaDescription');
  }

  async setDownloadProperties(_id: string, _properties: DownloadProperties): Promise<void> {
    throw notSupported('setDownloadProperties');
  }
}
