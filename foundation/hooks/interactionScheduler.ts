import {InteractionManager} from 'react-native';

/** Runs work when no animation and no open interaction is left. */
export const interactionScheduler = {
  open: (): number => InteractionManager.createInteractionHandle(),
  close: (handle: number): void => InteractionManager.clearInteractionHandle(handle),
  runAfter: (work: () => void): void => {
    InteractionManager.runAfterInteractions(work);
  },
};
