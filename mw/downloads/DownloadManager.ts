import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {DownloadInternalErrorType, DownloadStatus, isContent} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Device} from '@/mw/customer/Device';
import {SystemNotification} from '@/mw/developer/SystemNotification';
import {mw} from '@/mw/mw';
import type {PlaybackParameters, PlaybackParametersProvider} from '@/mw/playback/PlaybackParameters';
import type {PlaybackAsset} from '@/mw/playback/sessions/PlaybackAsset';
import type {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';
import type {DownloadTracks, NativeDownloadChange} from '@/platform/downloads';
import {DownloadEvent} from './DownloadEvent';
import type {DownloadSubscription} from './DownloadManagerModuleImpl';
import type {DownloadObject} from './DownloadObject';
import type {DownloadSession} from './DownloadSession';
import {applyApproval, DownloadsRegister, TAG} from './DownloadsRegister';
import {getDownloadNotification, type DownloadState} from './getDownloadNotification';

/** Only the sessions of some back offices name the stream. */
const getStreamId = (asset: PlaybackAsset | undefined): string | undefined =>
  asset && 'streamId' in asset && typeof asset.streamId === 'string' ? asset.streamId : undefined;

/** The titles that the customer keeps on this phone or tablet. */
export class DownloadManager extends DownloadsRegister implements PlaybackParametersProvider {
  readonly downloads = new Map<string, DownloadObject>();
  downloadEventSubscriptions: DownloadSubscription[] = [];

  // Lifecycle

  async initialize(): Promise<void> {
    if (!mw.configuration.isDownloadEnabled) {
      Log.info(TAG, 'initialize: Download not supported, disabled in configuration');
      return;
    }
    const {currentDevice} = mw.customer;
    if (!currentDevice) {
      Log.error(TAG, 'initialize: currentDevice is null!');
      throw new Error(ErrorType.ImproperConfiguration);
    }
    this.endSubscriptions();
    this.downloadEventSubscriptions = [
      this.device.addListener(DownloadEvent.DownloadChanged, this.onDownloadChanged),
      this.device.addListener(DownloadEvent.DeviceStorageLow, this.onDeviceStorageLow),
    ];
    const downloads = await this.loadNativeDownloads();
    const records = await boProxy.bo.getDownloadsList(currentDevice).catch((error: unknown) => {
      Log.error(TAG, 'initialize: Failed to fetch downloads list:', error);
      throw error;
    });
    // Signed out meanwhile: the device's store may be the next user's by now.
    if (!this.downloadEventSubscriptions.length) return;
    for (const download of await this.ensureConsistency(downloads, records)) {
      this.downloads.set(download.id, download);
    }
  }

  private async loadNativeDownloads(): Promise<DownloadObject[]> {
    const owner = [mw.configuration.zvffProfileName, mw.bo.getBackOfficeCode(), boProxy.sso.getIdentity().id];
    try {
      await this.device.initialize(owner.join('/'));
      return await this.device.getDownloads();
    } catch (error) {
      Log.error(TAG, 'initialize: Failed to initialize native module:', error);
      throw error;
    }
  }

  async uninitialize(): Promise<void> {
    if (!mw.configuration.isDownloadEnabled) Log.info(TAG, 'uninitialize: Download not supported');
    this.downloads.clear();
    this.endSubscriptions();
  }

  private endSubscriptions(): void {
    for (const subscription of this.downloadEventSubscriptions) this.device.removeSubscription(subscription);
    this.downloadEventSubscriptions = [];
  }

  // What the device tells

  readonly onDownloadChanged = async (event: NativeDownloadChange | null | undefined): Promise<void> => {
    Log.info(TAG, 'onDownloadChanged', event);
    if (!event) return;
    const download = this.downloads.get(event.id);
    if (!download) {
      this.notify(DownloadEvent.DownloadChanged, event);
      return;
    }
    const {errorCode, name, progress, status} = download;
    const current = await this.follow(download, event);
    const change = {
      ...event,
      status: current.status || event.status,
      error: current.errorCode || event.error,
    };
    this.sendSystemNotificationIfNeeded({errorCode, progress, status}, change, name);
    this.notify(DownloadEvent.DownloadChanged, change);
  };

  private async follow(download: DownloadObject, event: NativeDownloadChange): Promise<DownloadObject> {
    const {error = DownloadInternalErrorType.NoError, progress, status} = event;
    if (progress !== undefined) download.progress = progress;
    if (status === DownloadStatus.Downloaded && download.status !== status) {
      const approval = await this.approveDownload(download);
      // Whoever has read the list meanwhile has put another object in its place.
      const current = this.downloads.get(download.id) ?? download;
      applyApproval(current, approval);
      return current;
    }
    if (status) download.status = status;
    download.errorCode = error;
    return download;
  }

  sendSystemNotificationIfNeeded(previous: DownloadState, event: NativeDownloadChange, name: string): void {
    const notification = getDownloadNotification(previous, event, name);
    if (notification) SystemNotification.notify(notification);
  }

  readonly onDeviceStorageLow = (): void => {
    Log.error(TAG, 'onDeviceStorageLow: insufficient storage');
    this.notify(DownloadEvent.DeviceStorageLow);
  };

  // Starting a download

  async createDownloadSession({
    media,
    playable,
  }: {
    media: MediaObject;
    playable: Playable;
  }): Promise<DownloadSession> {
    Log.info(TAG, 'createDownloadSession');
    const session = await boProxy.playbackSessionManager
      .createSession({playbackParametersProvider: this, playable, media, offline: true})
      .catch((error: unknown) => {
        Log.error(TAG, 'createDownloadSession: error when creating session', error);
        throw error;
      });
    try {
      const id = await boProxy.bo.startDownload(media.id);
      return {asset: session.getCurrentAsset(), id, media, playable};
    } catch (error) {
      Log.error(TAG, 'createDownloadSession: Error starting download in BO:', error);
      void this.endPlaybackSession(session);
      throw error;
    }
  }

  private async endPlaybackSession(session: PlaybackSession): Promise<void> {
    Log.info(TAG, 'createDownloadSession: Destroying playback session');
    try {
      await boProxy.playbackSessionManager.destroySession(session, SessionTerminationReason.Other);
    } catch (error) {
      Log.error(TAG, 'Error terminating offline playback session:', error);
    }
  }

  /** Nothing plays while a download's session is made. */
  getPosition(): number {
    return 0;
  }

  getPlaybackParameters(): PlaybackParameters {
    return {beginPosition: 0, endPosition: 0, duration: 0, audioMuted: false};
  }

  async destroyDownloadSession(_session: DownloadSession): Promise<void> {}

  getMediaDescription(session: DownloadSession): Promise<DownloadTracks> {
    return this.device.getMediaDescription(session);
  }

  /** Resolves to the download's id. */
  async startDownload(session: DownloadSession, tracks: DownloadTracks): Promise<string> {
    const {asset, id: downloadId, media, playable} = session;
    if (!isContent(playable)) {
      Log.error(TAG, 'startDownload: have no content');
      throw new Error(ErrorType.InvalidParameter, 'startDownload: session.playable has no content');
    }
    const contentId = getStreamId(asset);
    if (!asset || !contentId) {
      throw new Error(ErrorType.InvalidParameter, 'startDownload: no streamId for asset');
    }
    const download = await this.device.startDownload(
      {
        id: media.id,
        url: asset.url,
        mediaSize: 0,
        status: DownloadStatus.Registered,
        progress: 0,
        data: {
          downloadId,
          contentId,
          name: media.name,
          approved: false,
          parentalRatings: media.pcRatings,
          duration: playable.duration,
          errorCode: DownloadInternalErrorType.NoError,
        },
      },
      tracks,
    );
    this.downloads.set(download.id, download);
    return download.id;
  }

  async restartDownload(id: string): Promise<void> {
    await this.device.restartDownload(id);
  }

  // The downloads held

  async getDownloadById(id: string): Promise<DownloadObject> {
    const download = this.downloads.get(id);
    if (!download) throw new Error(ErrorType.InvalidParameter, `No download for given id ${id}`);
    return download;
  }

  async getDownloadForMediaId(mediaId: string): Promise<DownloadObject> {
    const download = [...this.downloads.values()].find(held => held.mediaId === mediaId);
    if (!download) throw new Error(ErrorType.InvalidParameter, `No download for given media id ${mediaId}`);
    return download;
  }

  async getDownloads(): Promise<DownloadObject[]> {
    for (const download of await this.device.getDownloads()) {
      if (download.status !== DownloadStatus.Removing) this.downloads.set(download.id, download);
    }
    return [...this.downloads.values()];
  }

  async removeDownloads(ids: string[]): Promise<void> {
    const {currentDevice} = mw.customer;
    if (!currentDevice) throw new Error(ErrorType.InvalidParameter, 'no current device');
    await this.device.removeDownloads(ids);
    await boProxy.bo.deleteDownloads(currentDevice, ids);
    for (const id of ids) {
      this.downloads.delete(id);
      this.notify(DownloadEvent.DownloadRemoved, {id});
    }
  }

  /** In the back office only: the device may be another one. */
  async deleteAllDownloads(device: Device): Promise<void> {
    await boProxy.bo.deleteAllDownloads(device);
  }
}
