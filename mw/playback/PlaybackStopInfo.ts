import type {PlaybackStopReason} from '@/foundation/domain';

export interface PlaybackStopInfo {
  reason: PlaybackStopReason;
  /** The failure that led to the stop. */
  error?: unknown;
}
