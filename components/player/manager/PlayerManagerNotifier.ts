import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {TuneRequestState, type TuneRequest} from './TuneRequest';

/** Tells the interface of every state of every tune request. */
export class TuneNotifier extends EventEmitter<Record<TuneRequestState, TuneRequest>> {
  /** The one most recently accepted. */
  lastRequest: TuneRequest | null = null;
  /** Until `lastRequest` ends, whatever becomes of earlier ones. */
  tuning = false;

  override notify(state: TuneRequestState, request: TuneRequest): void {
    if (state === TuneRequestState.Accepted) {
      this.lastRequest = request;
      this.tuning = true;
    } else if (request === this.lastRequest) {
      this.tuning = false;
    }
    super.notify(state, request);
    Log.debug('PlayerManagerNotifier', 'state:', state, ', request:', `${request.media}`, request.playerView);
  }
}

export const PlayerManagerNotifier = new TuneNotifier();
export default PlayerManagerNotifier;
