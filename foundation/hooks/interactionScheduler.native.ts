// The native toolkit has given up its own scheduler: open interactions are counted here.
const open = new Set<number>();
let waiting: (() => void)[] = [];
let lastHandle = 0;

const runWaiting = (): void => {
  if (open.size > 0) return;
  const work = waiting;
  waiting = [];
  for (const run of work) run();
};

/** Runs work when no open interaction is left. */
export const interactionScheduler = {
  open: (): number => {
    open.add(++lastHandle);
    return lastHandle;
  },
  close: (handle: number): void => {
    open.delete(handle);
    setImmediate(runWaiting);
  },
  runAfter: (work: () => void): void => {
    waiting.push(work);
    setImmediate(runWaiting);
  },
};
