import type {DownloadStatus} from '@/foundation/domain';
import type {PCRating} from '@/mw/model/media/PCRating';
import type {Track} from '@/platform/player/NativePlayerModule';

export interface DownloadThumbnail {
  mimeType: string;
  /** Base64. */
  data: string;
  width: number;
  height: number;
}

/** The record that the host keeps of a download. */
export interface NativeDownload {
  /** The id of the downloaded media. */
  id: string;
  url: string;
  mediaSize: number;
  /** Never "Complete": the host does not know of approvals. */
  status: DownloadStatus;
  /** Percent, with its fraction. */
  progress: number;
  data: {
    /** The id of the download's record on the back office. */
    downloadId: string;
    /** The id of the stream. */
    contentId: string;
    name: string;
    approved: boolean;
    parentalRatings: PCRating[];
    /** Absent from records of earlier versions. */
    isAdult?: boolean;
    duration: number;
    /** 0, or the code of the last failure. */
    errorCode: number;
    thumbnail?: DownloadThumbnail | undefined;
  };
}

export interface VideoResolution {
  width: number;
  height: number;
  bitrate?: number;
}

interface TrackChoice {
  /** -1 while none is chosen. */
  currentTrack: number;
  tracks: Track[];
}

/** What a stream offers, and what of it is to be downloaded. */
export interface DownloadTracks {
  audioTracks: TrackChoice;
  closedCaptionTracks: TrackChoice;
  subtitleTracks: TrackChoice;
  videoTracks: {currentResolution: number; videoResolutions: VideoResolution[]};
}

/** The payload of "downloadChanged". */
export interface NativeDownloadChange {
  id: string;
  /** Percent. */
  progress?: number | undefined;
  status?: DownloadStatus | undefined;
  error?: number | undefined;
}

export interface DownloadProperties {
  approved: boolean;
  errorCode: number;
}

/** The host's download engine; it sends "downloadChanged" and "deviceStorageLow" as device events. */
export interface NativeDownloadsModule {
  /** Opens the store of one user: the other operations see only its downloads. */
  initialize(namespace: string): Promise<unknown>;
  startDownload(download: NativeDownload, tracks: DownloadTracks): Promise<unknown>;
  removeDownloads(ids: string[]): Promise<unknown>;
  restartDownload(id: string): Promise<unknown>;
  getDownloads(): Promise<NativeDownload[]>;
  /** A JSON text of the lists `audioTracks`, `videoTracks` and `textTracks`. */
  getMediaDescription(url: string): Promise<string>;
  setDownloadProperties(id: string, properties: DownloadProperties): Promise<unknown>;
}
