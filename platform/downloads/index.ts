import {hostModule} from '@/platform/hostModule';
import type {NativeDownloadsModule} from './NativeDownloadsModule';

export type * from './NativeDownloadsModule';

/** Absent where the device cannot keep media. */
export const nativeDownloadsModule = hostModule<NativeDownloadsModule>('DownloadManagerModule');
