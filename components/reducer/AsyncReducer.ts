/*
 * Describes state changes as functions from a state and an action to the next state and its
 * effects, and builds larger reducers out of smaller ones. Running a reducer only returns the
 * effects; the caller has to start them. The combining methods wrap `run` in a new reducer and
 * leave the one they are called on unchanged.
 */
import {Log, LogLevel} from '@/foundation/core/log';
import type {ActionEffect} from './Effect';
import {objectDiff} from './objectDiff';

export interface ReducerResult<State, Action> {
  /** The very same object when nothing has changed. */
  state: State;
  effects?: ActionEffect<Action>[] | undefined;
}

interface Pullback<Key, Action, ParentAction, Environment, ParentEnvironment> {
  stateKey: Key;
  /**
   * `extract` gives undefined for a parent action that does not concern the child. `embed` goes
   * the other way and wraps what the child's effects give back, so that it can be dispatched as a
   * parent action.
   */
  action: {extract: (action: ParentAction) => Action | undefined; embed: (action: Action) => ParentAction};
  transformEnv: (environment: ParentEnvironment) => Environment;
}

/** Turns a state and an action into the next state and the work to start. */
export class AsyncReducer<State, Action, Environment> {
  constructor(
    readonly run: (state: State, action: Action, environment: Environment) => ReducerResult<State, Action>,
  ) {}

  /** Each runs on the state that the one before it has left. */
  static combine<State, Action, Environment>(
    ...reducers: AsyncReducer<State, Action, Environment>[]
  ): AsyncReducer<State, Action, Environment> {
    // The reducers all get the same action, while the state is handed from one to the next.
    // Effects are joined in reducer order: [x] followed by [y, z] gives [x, y, z]. If no reducer
    // returns any, `effects` stays undefined.
    return new AsyncReducer((initial, action, environment) =>
      reducers.reduce<ReducerResult<State, Action>>(
        (before, reducer) => {
          const {state, effects} = reducer.run(before.state, action, environment);
          return {state, effects: effects ? [...(before.effects ?? []), ...effects] : before.effects};
        },
        {state: initial},
      ),
    );
  }

  /** Does nothing while there is no state. */
  optional<Absent extends null | undefined = null>(): AsyncReducer<State | Absent, Action, Environment> {
    // Only null and undefined count as absent; a state of 0, false or an empty string still
    // reaches the reducer.
    const isPresent = (state: State | Absent): state is State => state !== null && state !== undefined;
    return new AsyncReducer<State | Absent, Action, Environment>((state, action, environment) =>
      isPresent(state) ? this.run(state, action, environment) : {state},
    );
  }

  /** Runs on one field of a larger state. */
  pullback<Key extends string, Parent extends Record<Key, State>, ParentAction, ParentEnvironment>({
    stateKey,
    action: {extract, embed},
    transformEnv,
  }: Pullback<Key, Action, ParentAction, Environment, ParentEnvironment>) {
    return new AsyncReducer<Parent, ParentAction, ParentEnvironment>((parent, parentAction, environment) => {
      const action = extract(parentAction);
      // Returning the same parent object tells the store that nothing changed, so its listeners
      // are not notified.
      if (action === undefined) return {state: parent};
      const {state, effects} = this.run(parent[stateKey], action, transformEnv(environment));
      return {state: {...parent, [stateKey]: state}, effects: effects?.map(effect => effect.map(embed))};
    });
  }

  /** Logs every step. */
  debug(tag: string, level = LogLevel.DEBUG): AsyncReducer<State, Action, Environment> {
    return new AsyncReducer((state, action, environment) => {
      Log.log(level, tag, 'Received action:', action);
      const result = this.run(state, action, environment);
      // The diff goes through all the fields, so it is worked out only when `Log.level` is at or
      // below `level`.
      const changes = Log.level <= level ? objectDiff(state, result.state) : {};
      Log.log(level, tag, 'Changed state diff:', changes);
      if (result.effects) Log.log(level, tag, 'Side effects produced:', result.effects);
      return result;
    });
  }
}
