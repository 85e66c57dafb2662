export {CallbackRegistry} from './CallbackRegistry';
export {EventEmitter, type AnyEvents, type EventEmitterCallbacks} from './EventEmitter';
export {LazyEventEmitter} from './LazyEventEmitter';
export {Timer} from './Timer';
