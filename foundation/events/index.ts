export {CallbackRegistry} from './CallbackRegistry';
export {EventEmitter, type AnyEvents, type EventEmitterCallbacks} from './EventEmitter';
export {Timer} from './Timer';
