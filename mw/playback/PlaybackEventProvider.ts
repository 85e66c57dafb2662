/*
 * Fixes the generic emitter's type argument to PlayerEvents, adding no members of its own.
 */
import {EventEmitter} from '@/foundation/events';
import type {PlayerEvents} from './PlayerEvents';

export class PlaybackEventProvider extends EventEmitter<PlayerEvents> {}
