import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';

const changes = new EventEmitter<{change: boolean}>();
let shouldDisplay = true;

function set(value: boolean): void {
  Log.info('MobileHeaderBackButton', `Setting back button shouldDisplay to ${value}`);
  shouldDisplay = value;
  changes.notify('change', value);
}

/** The one switch for the back button that the stacks of phones and tablets draw above their screens. */
export const MobileBackButtonManager = Object.freeze({
  show: () => set(true),
  hide: () => set(false),
  shouldDisplay: () => shouldDisplay,
  subscribe: (listener: () => void) => {
    changes.on('change', listener);
    return () => changes.off('change', listener);
  },
});
