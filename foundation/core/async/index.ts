export {awaitEvent, EventTimeoutException, isEventTimeoutException} from './awaitEvent';
export {
  cancelable,
  CancelResponse,
  isCancelResponse,
  makeCancelable,
  type Cancelable,
  type CancelablePromise,
} from './cancel';
export {createPromise, createVoidPromise, type SettledOutside} from './createPromise';
export {disposable, disposableCallback, type Disposable, type DisposableCallback} from './dispose';
export {inTime} from './inTime';
export {comesInTime} from './comesInTime';
export {fetchWholeGeneratorContent, isAsyncIterator} from './iterators';
export {newestAnswer} from './newestAnswer';
export {cancelablePipeline, CancelEvent, type CancelablePipeline} from './pipeline';
export {queued, queuedLatest, switchCalls} from './queues';
export {
  debounce,
  leadingPassDebounce,
  throttle,
  type Debounced,
  type LeadingPassDebounced,
  type LeadingPassOptions,
} from './rateLimits';
export {awaitImmediate, delay, longDelay, maxSafeTimeout, startTimeout, timeout} from './timeouts';
