let toldTime: number | undefined;

/** When that happened which is being reported, in milliseconds since the epoch: its report may come later. */
export const eventTime = (): number => toldTime ?? Date.now();

/** Reports what happened earlier; this reaches as far as the action's first `await`. */
export const atTime = <Answer>(time: number, action: () => Answer): Answer => {
  const outerTime = toldTime;
  toldTime = time;
  try {
    return action();
  } finally {
    toldTime = outerTime;
  }
};
