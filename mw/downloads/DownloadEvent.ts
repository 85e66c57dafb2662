import type {NativeDownloadChange} from '@/platform/downloads';

/** What the download manager announces. */
export enum DownloadEvent {
  DownloadChanged = 'downloadChanged',
  DownloadRemoved = 'downloadRemoved',
  Initialized = 'initialized',
  DeviceStorageLow = 'deviceStorageLow',
}

export interface DownloadEvents {
  [DownloadEvent.DownloadChanged]: NativeDownloadChange;
  [DownloadEvent.DownloadRemoved]: {id: string};
  [DownloadEvent.Initialized]: void;
  [DownloadEvent.DeviceStorageLow]: void;
}
