import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {toObject, toText} from '@/foundation/utils/json';
import type {BODownload} from '@/mw/bo-proxy/bo/BOAdapter';
import {BODownloadStatus} from '@/mw/bo-proxy/bo/BODownloadStatus';
import type {Device} from '@/mw/customer/Device';
import {mw} from '@/mw/mw';
import {removeEach} from '../../remove';
import {TAG, type Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {handleStartDownloadError} from '../errorMapping';
import {handled} from '../requests/handled';

const getCurrentDeviceId = (): string => {
  const {currentDevice} = mw.customer;
  if (!currentDevice) throw new Error(ErrorType.ImproperConfiguration, 'Device is null!');
  return currentDevice.id;
};

/** The back office's register of what each device has downloaded. */
export class Downloads {
  constructor(private readonly connection: Connection) {}

  async getDownloadsList({id}: Device): Promise<BODownload[]> {
    const answer = await this.connection.requester.sendRequest<BODownload[]>(CRV8Api.getDownloads(id));
    if (!Array.isArray(answer)) {
      throw new Error(ErrorType.ParsingError, 'Invalid downloads list response', undefined, answer);
    }
    return answer;
  }

  async deleteDownloads({id}: Device, downloadIds: string[]): Promise<void> {
    await removeEach(downloadIds, downloadId =>
      this.connection.requester.sendRequest(CRV8Api.deleteDownload(id, downloadId)),
    );
  }

  async deleteAllDownloads({id}: Device): Promise<void> {
    await this.connection.requester.sendRequest(CRV8Api.deleteAllDownloads(id));
    Log.info(TAG, `Deleted all downloads of device ${id}`);
  }

  async startDownload(assetId: string): Promise<string> {
    const answer = await this.connection.requester
      .sendRequest(CRV8Api.startDownload(getCurrentDeviceId(), assetId))
      .catch(handled(handleStartDownloadError));
    return toText(toObject(answer)['id']);
  }

  async approveDownload(assetId: string): Promise<void> {
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.approveDownload(getCurrentDeviceId(), assetId),
    );
    if (toObject(answer)['status'] !== BODownloadStatus.Approved) {
      throw new Error(ErrorType.UnknownError, 'Invalid approve download status', undefined, answer);
    }
  }
}
