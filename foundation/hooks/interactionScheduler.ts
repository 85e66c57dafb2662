import {InteractionManager} from 'react-native';

/** A busy page never has the idle moment for which the manager may wait. */
const longestWait = 500;
const open = new Set<number>();

/** Runs work when no animation and no open interaction is left. */
export const interactionScheduler = {
  open: (): number => {
    const handle = InteractionManager.createInteractionHandle();
    open.add(handle);
    return handle;
  },
  close: (handle: number): void => {
    open.delete(handle);
    InteractionManager.clearInteractionHandle(handle);
  },
  runAfter: (work: () => void): void => {
    const run = () => {
      clearInterval(deadline);
      waiting.cancel();
      work();
    };
    const deadline = setInterval(() => open.size === 0 && run(), longestWait);
    const waiting = InteractionManager.runAfterInteractions(run);
  },
};
