import {longDelay} from './timeouts';

const patience = 4000;

/** For what a start can do without: it waits some seconds, no more, and the step goes on all the same. */
export const briefly = async (step: Promise<unknown> | undefined): Promise<void> => {
  const end = longDelay(patience);
  await Promise.race([step, end.promise]).finally(end.cancel);
};
