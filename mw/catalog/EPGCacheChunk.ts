import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EPGTimespan} from './EPGTimespan';

/** What callers ask the guide for. */
export interface EPGRequestParams {
  channels: ChannelObject[];
  startTime: Date;
  endTime: Date;
  /** The most events of one channel. */
  limit?: number | undefined;
  /** Fetch everything anew. */
  refreshing?: boolean | undefined;
  /** Also find out which events are recorded. */
  includeIsRecorded?: boolean | undefined;
}

export interface EPGCacheRequest {
  /** Without the virtual ones. */
  channels: ChannelObject[];
  startTime: Date;
  endTime: Date;
  /** 0: none. */
  limit: number;
  refreshing: boolean;
  timespansGeneration: number;
}

/** Channels of a request that are fetched with one call. */
export class EPGCacheChunk {
  readonly requestedChannels: ChannelObject[] = [];
  readonly readyTimespans: EPGTimespan[] = [];
  missingStartTime: Date | null = null;
  missingEndTime: Date | null = null;
  /** Why the missing period did not come. */
  failure: unknown;
  chanTo: number;

  constructor(readonly chanFrom: number) {
    this.chanTo = chanFrom;
  }

  addChannel(channel: ChannelObject, position: number): void {
    this.requestedChannels.push(channel);
    this.chanTo = position;
  }

  addMissingPeriod(start: Date, end: Date): void {
    if (!this.missingStartTime || start < this.missingStartTime) this.missingStartTime = start;
    if (!this.missingEndTime || end > this.missingEndTime) this.missingEndTime = end;
  }

  clearMissingPeriod(): void {
    this.missingStartTime = null;
    this.missingEndTime = null;
  }
}
