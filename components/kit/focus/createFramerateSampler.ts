export type SamplerOptions = {
  log?: boolean;
  /** Milliseconds between two lines of the log. */
  logInterval?: number;
  /** Decimals. */
  fpsPrecision?: number;
};

const defaultClock = {
  now: () => performance.now(),
  requestFrame: (step: (time: number) => void): number => requestAnimationFrame(step),
  cancelFrame: (handle: number): void => cancelAnimationFrame(handle),
};

/** Measures how many frames the application draws in a second; -1 until it has run. */
export const createFramerateSampler = (
  {log = true, logInterval = 2000, fpsPrecision = 2}: SamplerOptions = {},
  clock = defaultClock,
) => {
  const precision = 10 ** fpsPrecision;
  let framerate = -1;
  let previousFrame = 0;
  let lastLog = 0;
  let pending: number | undefined;

  const step = (time: number): void => {
    // The first step is no frame: no time has passed yet.
    if (time > previousFrame) framerate = Math.round((1000 / (time - previousFrame)) * precision) / precision;
    if (log && time - lastLog >= logInterval) {
      console.log(`[FPS] Framerate=${framerate} FPS`);
      lastLog = time;
    }
    previousFrame = time;
    pending = clock.requestFrame(step);
  };
  const stopSampling = (): void => {
    if (pending !== undefined) clock.cancelFrame(pending);
    pending = undefined;
  };
  return {
    runSampler: (): void => {
      stopSampling();
      previousFrame = clock.now();
      lastLog = previousFrame;
      step(previousFrame);
    },
    stopSampling,
    getFramerate: (): number => framerate,
  };
};
