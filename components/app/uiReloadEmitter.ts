import {EventEmitter} from '@/foundation/events';

export enum UIReloadEmitter {
  Reload = 'Reload',
}

/** Asks the root to fetch the main menu again. */
export const uiReloadEmitter = new EventEmitter<{[UIReloadEmitter.Reload]: void}>();
