/*
 * Stands in for the download manager in browsers with the same set of operations. Starting and
 * stopping succeed without effect, the operations on local downloads reject, and only the deletion
 * of all downloads reaches the back office.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothingAsync} from '@/foundation/core/functions';
import {EventEmitter} from '@/foundation/events';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {DownloadEvents} from './DownloadEvent';
import type {DownloadManager} from './DownloadManager';

/**
 * Taken from the manager's type alone, which is erased at run time, so the manager itself is not
 * loaded.
 */
type Operations = Pick<
  DownloadManager,
  | 'initialize'
  | 'uninitialize'
  | 'getDownloadById'
  | 'getDownloadForMediaId'
  | 'getDownloads'
  | 'removeDownloads'
  | 'restartDownload'
  | 'createDownloadSession'
  | 'startDownload'
  | 'deleteAllDownloads'
>;
export type Downloads = EventEmitter<DownloadEvents> & Operations;

/**
 * Being async, it rejects instead of throwing at the call, and Promise<never> fits the result type
 * of each operation it fills.
 */
const refuse = async (): Promise<never> => {
  throw new Error(ErrorType.NotSupported, 'A browser keeps no downloads');
};

/** For browsers, whose every start would load the manager in vain. */
export class NoDownloads extends EventEmitter<DownloadEvents> implements Operations {
  initialize = doNothingAsync;
  uninitialize = doNothingAsync;
  getDownloadById = refuse;
  getDownloadForMediaId = refuse;
  getDownloads = refuse;
  removeDownloads = refuse;
  restartDownload = refuse;
  createDownloadSession = refuse;
  startDownload = refuse;
  /** Those of another device. */
  deleteAllDownloads: Operations['deleteAllDownloads'] = device => boProxy.bo.deleteAllDownloads(device);
}
