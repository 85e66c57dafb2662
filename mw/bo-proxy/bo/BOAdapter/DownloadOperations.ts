import type {BODownloadStatus} from '@/mw/bo-proxy/bo/BODownloadStatus';
import type {Device} from '@/mw/customer/Device';

/** What the back office keeps of a download; further members as the server sent them. */
export interface BODownload {
  /** The id of the downloaded media. */
  assetId: string;
  status: BODownloadStatus;
  [member: string]: unknown;
}

export interface DownloadOperations {
  getDownloadsList(device: Device): Promise<BODownload[]>;
  deleteDownloads(device: Device, assetIds: string[]): Promise<void>;
  deleteAllDownloads(device: Device): Promise<void>;
  /** Resolves to the id of the download's record. */
  startDownload(mediaId: string): Promise<string>;
  /** Resolves only when the back office approves. */
  approveDownload(assetId: string): Promise<void>;
}
