/*
 * Reconciles the device's downloads with the back office's records and carries approvals between
 * the two. A consistency run starts the removal of one-sided entries, then aligns the approvals of
 * the shared ones, then asks again for those still unapproved. The DownloadObjects are changed in
 * place, so whoever holds them sees the outcome. An approval is written to the device first and
 * shown on the object only afterwards, which keeps the two in step when a write fails.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {DownloadInternalErrorType, DownloadStatus} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {BODownload} from '@/mw/bo-proxy/bo/BOAdapter';
import {BODownloadStatus} from '@/mw/bo-proxy/bo/BODownloadStatus';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {getApprovalErrorCode, isApprovalRetried} from './approvalErrors';
import type {DownloadEvents} from './DownloadEvent';
import {DownloadManagerModule} from './DownloadManagerModule';
import type {DownloadObject} from './DownloadObject';

export const TAG = 'DownloadManager';

export interface Approval {
  approved: boolean;
  downloadStatus: DownloadStatus;
  errorCode: number;
}

/**
 * There is no middle state: a download refused approval becomes Failed, even if it was fully
 * downloaded.
 */
const statusAfter = (approved: boolean): DownloadStatus =>
  approved ? DownloadStatus.Complete : DownloadStatus.Failed;

/**
 * The three fields change together and without an await between them, so no other code sees a
 * half-applied approval.
 */
export const applyApproval = (download: DownloadObject, approval: Approval): void => {
  download.approved = approval.approved;
  download.status = approval.downloadStatus;
  download.errorCode = approval.errorCode;
};

/** Keeps the device's downloads and the back office's register of them alike. */
export class DownloadsRegister extends EventEmitter<DownloadEvents> {
  constructor(protected readonly device = DownloadManagerModule) {
    super();
  }

  /** Answers the downloads that both sides know; what only one of them has is removed there. */
  async ensureConsistency(downloads: DownloadObject[], records: BODownload[]): Promise<DownloadObject[]> {
    // The two sides are matched by download id and record assetId. With a and b on the device and
    // b and c in the records, b is kept, a is removed from the device and c from the back office.
    const localIds = new Set(downloads.map(({id}) => id));
    const registeredIds = new Set(records.map(({assetId}) => assetId));
    const kept = downloads.filter(({id}) => registeredIds.has(id));
    const localOnly = downloads.flatMap(({id}) => (registeredIds.has(id) ? [] : [id]));
    const registeredOnly = records.flatMap(({assetId}) => (localIds.has(assetId) ? [] : [assetId]));
    if (registeredOnly.length) {
      const found = `${registeredOnly.length} downloads present in BO, but not present in local storage`;
      Log.info(TAG, `ensureConsistency: ${found}, deleting...`);
      // Not awaited, so the answer does not wait for the deletion. The catch is needed because
      // removeBODownloads throws when there is no current device, which would otherwise be an
      // unhandled rejection.
      this.removeBODownloads(registeredOnly).catch((error: unknown) => {
        Log.error(TAG, 'ensureConsistency: BO downloads stay', error);
      });
    }
    if (localOnly.length) {
      const found = `${localOnly.length} downloads present in local storage, but not present in BO`;
      Log.info(TAG, `ensureConsistency: ${found}, deleting...`);
      // Needs no catch, since removeNativeDownloads handles its own failures.
      void this.removeNativeDownloads(localOnly);
    }
    // Must finish before the retry below: it updates approved on these same objects, and the
    // filter reads that field. A download just found approved in the back office is then not asked
    // for again.
    await this.alignNativeDownloadApprovalWithBO(
      kept,
      records.filter(({assetId}) => localIds.has(assetId)),
    );
    await this.retryNativeDownloadApprovalAfterPreviousError(kept.filter(({approved}) => !approved));
    return kept;
  }

  /**
   * A failure is only logged, so the promise resolves whether or not the downloads were deleted.
   */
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
      // Thrown outside the try, so the caller learns of it, whereas a failed request further down
      // is only logged.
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

  async alignNativeDownloadApprovalWithBO(downloads: DownloadObject[], records: BODownload[]): Promise<void> {
    // The downloads are aligned side by side. A failed device write is caught inside
    // alignApproval, so it does not cut the others short.
    await Promise.all(downloads.map(download => this.alignApproval(download, records)));
  }

  private async alignApproval(download: DownloadObject, records: BODownload[]): Promise<void> {
    const {approved: wasApproved, id} = download;
    const record = records.find(({assetId}) => assetId === id);
    if (!record) {
      Log.error(TAG, `alignNativeDownloadApprovalWithBO: BO record of download ${id} not found`);
      return;
    }
    // Every record status other than Approved counts as not approved, so an approval can also be
    // withdrawn here.
    const approved = record.status === BODownloadStatus.Approved;
    if (approved === wasApproved) return;
    Log.info(TAG, `Approval of download ${id}: ${wasApproved} on the device, ${approved} in BO`);
    // An approval clears the error code; a withdrawal keeps the one the download already had.
    const errorCode = approved ? DownloadInternalErrorType.NoError : download.errorCode;
    try {
      // The order matters: if this write fails, applyApproval is skipped and the object keeps its
      // former values.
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
        // approveDownload turns its failures into an Approval, so one refused download does not
        // reject the whole Promise.all.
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
      // A conflict means that the approval already exists, so it leaves the catch and is recorded
      // as a success. Any other failure is recorded with its code, which decides whether a later
      // run retries it.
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
      // Repeats the download's present values, so applying this result leaves the object as it
      // was.
      return {approved: download.approved, downloadStatus: download.status, errorCode: download.errorCode};
    }
  }
}
