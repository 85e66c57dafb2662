import type {ErrorType} from '@/foundation/core/errors';
import type {PlaybackStopReason} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';

/** What reports read of the payloads of player events; each event fills its own members. */
export interface PlayerEventParams {
  position?: number | undefined;
  beginPosition?: number | undefined;
  playRate?: number | undefined;
  /** How far the viewer moves, by a button. */
  skip?: number | undefined;
  url?: string | undefined;
  contentLocation?: ContentLocation | undefined;
  /** The step of trick play. */
  delta?: number | undefined;
  ad?: {id?: string | undefined; sequence?: string | undefined} | undefined;
  adBreak?: object | undefined;
  /** Of a change of programme. */
  event?: EventObject | undefined;
  changedPosition?: number | undefined;
  updatedOnPositionChangeRequest?: boolean | undefined;
  /** Of a requested stop. */
  reason?: PlaybackStopReason | undefined;
  error?: unknown;
  /** Of a failure. */
  type?: ErrorType | undefined;
  message?: string | undefined;
}

const hasParams = (payload: unknown): payload is PlayerEventParams =>
  typeof payload === 'object' && payload !== null;

/** Empty for an event without a record. */
export const toPlayerEventParams = (payload: unknown): PlayerEventParams =>
  hasParams(payload) ? payload : {};
