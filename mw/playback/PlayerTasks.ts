import {createPromise, type SettledOutside} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import type {PlayerType} from './PlayerType';

const TAG = 'Player';

interface StartTask {
  type: 'start';
  /** The view that playback will belong to. */
  viewId: number;
  run: () => Promise<void>;
  cancel: () => void;
}

interface StopTask {
  type: 'stop';
  run: () => Promise<void>;
}

type Task = StartTask | StopTask;

/** Starts and stops of one player: one runs, at most one waits, and a newer one takes the waiting one's place. */
export class PlayerTasks {
  private running: (Task & {promise: Promise<void>}) | undefined;
  private waiting: (Task & SettledOutside<void>) | undefined;

  constructor(private readonly playerType: PlayerType) {}

  /** What decides which view the player belongs to, and what it will play. */
  get next(): (Task & {promise: Promise<void>}) | undefined {
    return this.waiting ?? this.running;
  }

  get isStarting(): boolean {
    return this.running?.type === 'start';
  }

  get runningStop(): Promise<void> | undefined {
    return this.running?.type === 'stop' ? this.running.promise : undefined;
  }

  /** The playback that is being started now belongs to another view. */
  moveStart(viewId: number): void {
    if (this.running?.type === 'start') this.running.viewId = viewId;
  }

  /** Calls a running start off. */
  start(task: Omit<StartTask, 'type'>): Promise<void> {
    return this.running ? this.wait({...task, type: 'start'}) : this.run({...task, type: 'start'});
  }

  /** Calls a running start off; joins a stop that runs or waits. */
  stop(run: StopTask['run']): Promise<void> {
    if (this.running?.type === 'stop') {
      Log.debug(TAG, 'Stop is already being handled by player:', this.playerType);
      this.dropWaiting();
      return this.running.promise;
    }
    if (this.waiting?.type === 'stop') {
      Log.debug(TAG, 'There is already stop command pending in player:', this.playerType);
      return this.waiting.promise;
    }
    const task: StopTask = {type: 'stop', run};
    return this.running ? this.wait(task) : this.run(task);
  }

  /** Who waits for a task that had to wait is served in the order in which he came. */
  private run(task: Task, {promise, resolve} = createPromise<void>()): Promise<void> {
    this.running = {...task, promise};
    resolve(task.run().finally(this.onDone));
    return promise;
  }

  private wait(task: Task): Promise<void> {
    this.dropWaiting();
    const waiting = {...task, ...createPromise<void>()};
    this.waiting = waiting;
    if (this.running?.type === 'start') this.running.cancel();
    return waiting.promise;
  }

  private dropWaiting(): void {
    const dropped = this.waiting;
    this.waiting = undefined;
    if (dropped?.type === 'start') {
      dropped.reject(new Error(ErrorType.OperationCanceled, 'Replaced by a newer request'));
    }
    // The start in hand ends the playback that this stop was meant for.
    if (dropped?.type === 'stop') dropped.resolve(this.running?.promise.catch(doNothing));
  }

  private readonly onDone = (): void => {
    const next = this.waiting;
    this.running = undefined;
    this.waiting = undefined;
    if (next) void this.run(next, next);
  };
}
