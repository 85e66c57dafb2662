import {EventEmitter} from '@/foundation/events';
import type {AsyncReducer} from './AsyncReducer';

/** Holds a state, and feeds what the reducer's effects give back in as actions. */
export class Store<State, Action, Environment> extends EventEmitter<{stateChange: State}> {
  constructor(
    private current: State,
    private readonly reducer: AsyncReducer<State, Action, Environment>,
    private readonly environment: Environment,
  ) {
    super();
  }

  get state(): State {
    return this.current;
  }

  /** Listeners hear of the change before its effects run. */
  dispatch(action: Action): void {
    const {state, effects = []} = this.reducer.run(this.current, action, this.environment);
    if (state !== this.current) {
      this.current = state;
      this.notify('stateChange', state);
    }
    for (const effect of effects) {
      effect.run(next => {
        if (next !== undefined) this.dispatch(next);
      });
    }
  }
}
