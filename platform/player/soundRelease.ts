/** Milliseconds from a touch to the click that follows from it, and what that orders. */
export const gestureLength = 500;

let releasedAt = -Infinity;

export const noteSoundRelease = (): void => {
  releasedAt = performance.now();
};

/** A gesture has just let out the sound that a browser had held back; it may also press the speaker button. */
export const isSoundJustReleased = (): boolean => performance.now() - releasedAt < gestureLength;
