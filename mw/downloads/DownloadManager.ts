import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {DownloadInternalErrorType, DownloadStatus, isContent} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {BODownload} from '@/mw/bo-proxy/bo/BOAdapter';
import {BODownloadStatus} from '@/mw/bo-proxy/bo/BODownloadStatus';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Device} from '@/mw/customer/Device';
import {SystemNotification} from '@/mw/developer/SystemNotification';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import {mw} from '@/mw/mw';
import type {PlaybackParameters, PlaybackParametersProvider} from '@/mw/playback/PlaybackParameters';
import type {PlaybackAsset} from '@/mw/playback/sessions/PlaybackAsset';
import type {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';
import type {DownloadTracks, NativeDownloadChange} from '@/platform/downloads';
import {getApprovalErrorCode, isApprovalRetried} from './approvalErrors';
import {DownloadEvent, type DownloadEvents} from './DownloadEvent';
import {DownloadManagerModule} from './DownloadManagerModule';
import type {DownloadSubscription} from './DownloadManagerModuleImpl';
import type {DownloadObject} from './DownloadObject';
import type {DownloadSession} from './DownloadSession';
import {getDownloadNotification, type DownloadState} from './getDownloadNotification';

const TAG = 'DownloadManager';

interface Approval {
  approved: boolean;
  downloadStatus: DownloadStatus;
  errorCode: number;
}

const statusAfter = (approved: boolean): DownloadStatus =>
  approved ? DownloadStatus.Complete : DownloadStatus.Failed;

const applyApproval = (download: DownloadObject, approval: Approval): void => {
  download.approved = approval.approved;
  download.status = approval.downloadStatus;
  download.errorCode = approval.errorCode;
};

/** Only the sessions of some back offices name the stream. */
const getStreamId = (asset: PlaybackAsset | undefined): string | undefined =>
  asset && 'streamId' in asset && typeof asset.streamId === 'string' ? asset.streamId : undefined;

/** The titles that the customer keeps on this phone or tablet. */
export class DownloadManager extends EventEmitter<DownloadEvents> implements PlaybackParametersProvider {
  readonly downloads = new Map<string, DownloadObject>();
  downloadEventSubscriptions: DownloadSubscription[] = [];
  /** Of the records at the back office, by media id. They never reject. */
  private readonly removals = new Map<string, Promise<unknown>>();

  constructor(protected readonly device = DownloadManagerModule) {
    super();
  }

  /** Answers the downloads that both sides know; what only one of them has is removed there. */
  async ensureConsistency(downloads: DownloadObject[], records: BODownload[]): Promise<DownloadObject[]> {
    const localIds = new Set(downloads.map(({id}) => id));
    const registeredIds = new Set(records.map(({assetId}) => assetId));
    const kept = downloads.filter(({id}) => registeredIds.has(id));
    const localOnly = downloads.flatMap(({id}) => (registeredIds.has(id) ? [] : [id]));
    const registeredOnly = records.flatMap(({assetId}) => (localIds.has(assetId) ? [] : [assetId]));
    if (registeredOnly.length) {
      const found = `${registeredOnly.length} downloads present in BO, but not present in local storage`;
      Log.info(TAG, `ensureConsistency: ${found}, deleting...`);
      this.removeBODownloadsLater(registeredOnly);
    }
    if (localOnly.length) {
      const found = `${localOnly.length} downloads present in local storage, but not present in BO`;
      Log.info(TAG, `ensureConsistency: ${found}, deleting...`);
      void this.removeNativeDownloads(localOnly);
    }
    await this.alignNativeDownloadApprovalWithBO(
      kept,
      records.filter(({assetId}) => localIds.has(assetId)),
    );
    await this.retryNativeDownloadApprovalAfterPreviousError(kept.filter(({approved}) => !approved));
    return kept;
  }

  async removeNativeDownloads(ids: string[]): Promise<void> {
    try {
      await this.device.removeDownloads(ids);
    } catch (error) {
      Log.error(TAG, 'removeNativeDownloads: Error deleting downloads in local storage:', error);
    }
  }

  async removeBODownloads(assetIds: string[]): Promise<void> {
    const {currentDevice} = mw.customer;
    if (!currentDevice) {
      Log.error(TAG, 'removeBODownloads: Current device is null! Cannot delete downloads in BO.');
      throw new Error(ErrorType.ImproperConfiguration);
    }
    try {
      await boProxy.bo.deleteDownloads(currentDevice, assetIds);
      const what = `${assetIds.length} downloads in BO that are not present in local storage`;
      Log.info(TAG, `removeBODownloads: Deleted ${what}.`);
    } catch (error) {
      Log.error(TAG, 'removeBODownloads: Error deleting downloads in BO:', error);
    }
  }

  private removeBODownloadsLater(ids: string[]): void {
    const removal = Promise.allSettled([
      this.removeBODownloads(ids),
      ...ids.map(id => this.removals.get(id)),
    ]);
    for (const id of ids) this.removals.set(id, removal);
  }

  async alignNativeDownloadApprovalWithBO(downloads: DownloadObject[], records: BODownload[]): Promise<void> {
    await Promise.all(downloads.map(download => this.alignApproval(download, records)));
  }

  private async alignApproval(download: DownloadObject, records: BODownload[]): Promise<void> {
    const {approved: wasApproved, id} = download;
    const record = records.find(({assetId}) => assetId === id);
    if (!record) {
      Log.error(TAG, `alignNativeDownloadApprovalWithBO: BO record of download ${id} not found`);
      return;
    }
    const approved = record.status === BODownloadStatus.Approved;
    if (approved === wasApproved) return;
    Log.info(TAG, `Approval of download ${id}: ${wasApproved} on the device, ${approved} in BO`);
    const errorCode = approved ? DownloadInternalErrorType.NoError : download.errorCode;
    try {
      await this.device.setDownloadProperties(id, {approved, errorCode});
      applyApproval(download, {approved, downloadStatus: statusAfter(approved), errorCode});
    } catch (error) {
      Log.error(TAG, `Aligning the approval of download ${id} failed`, error);
    }
  }

  /** Also asks for those that finished while the application was closed: nobody has done so yet. */
  async retryNativeDownloadApprovalAfterPreviousError(downloads: DownloadObject[]): Promise<void> {
    const retried = downloads.filter(
      ({errorCode, status}) => isApprovalRetried(errorCode) || status === DownloadStatus.Downloaded,
    );
    await Promise.all(
      retried.map(async download => {
        const which = `${download.id} after previous error: ${download.errorCode}`;
        Log.info(
          TAG,
          `retryNativeDownloadApprovalAfterPreviousError: Retrying approve of download: ${which}`,
        );
        applyApproval(download, await this.approveDownload(download));
      }),
    );
  }

  /** Never fails. */
  async approveDownload(download: DownloadObject): Promise<Approval> {
    const {id} = download;
    try {
      await boProxy.bo.approveDownload(id);
      Log.info(TAG, `approveDownload: Download: ${id} approved.`);
    } catch (error) {
      if (!(error instanceof Error && error.type === ErrorType.HttpConflict)) {
        Log.error(TAG, `approveDownload: Error approving download: ${id}`, error);
        return this.onDownloadApproval(download, false, getApprovalErrorCode(error));
      }
      Log.info(TAG, 'approveDownload: Download is already approved');
    }
    return this.onDownloadApproval(download, true, DownloadInternalErrorType.NoError);
  }

  /** Without the device's record of it an approval does not count. */
  async onDownloadApproval(
    download: DownloadObject,
    approved: boolean,
    errorCode: number,
  ): Promise<Approval> {
    try {
      await this.device.setDownloadProperties(download.id, {approved, errorCode});
      return {approved, downloadStatus: statusAfter(approved), errorCode};
    } catch (error) {
      const which = `failed to set properties for download with id ${download.id}`;
      Log.error(TAG, `onDownloadApprove: ${which} - got error`, error);
      return {approved: download.approved, downloadStatus: download.status, errorCode: download.errorCode};
    }
  }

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
      // The late removal of an earlier download would take this one's record along, and the next start its file.
      await this.removals.get(media.id);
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
          isAdult: media.isAdult,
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
    for (const id of ids) {
      this.downloads.delete(id);
      this.notify(DownloadEvent.DownloadRemoved, {id});
    }
    // Nobody waits for the back office: a record that stays there is removed at the next sign-in.
    this.removeBODownloadsLater(ids);
  }

  /** In the back office only: the device may be another one. */
  async deleteAllDownloads(device: Device): Promise<void> {
    await boProxy.bo.deleteAllDownloads(device);
  }
}
