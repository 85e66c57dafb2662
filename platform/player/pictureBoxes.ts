/** The boxes on the screen that can show a picture, by view id. */
const boxes = new Map<number, HTMLElement[]>();
const listeners = new Set<() => void>();

const notify = (): void => [...listeners].forEach(listener => listener());

/** The box of that view; of two on their way in and out, the newer one. */
export const findPlayerView = (viewId: number): HTMLElement | undefined => boxes.get(viewId)?.at(-1);

export const onPlayerViewsChanged = (listener: () => void): (() => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

/** Offers a box; the answer takes it back, and must be called while the box is still in the document. */
export const addPlayerView = (viewId: number, box: HTMLElement): (() => void) => {
  boxes.set(viewId, [...(boxes.get(viewId) ?? []), box]);
  notify();
  return () => {
    const others = (boxes.get(viewId) ?? []).filter(other => other !== box);
    if (others.length > 0) boxes.set(viewId, others);
    else boxes.delete(viewId);
    notify();
  };
};

/** Whether the view is there, if need be after a wait. */
export const awaitPlayerView = (viewId: number, patience: number): Promise<boolean> =>
  new Promise(resolve => {
    const settle = (isThere: boolean) => {
      clearTimeout(timer);
      stopListening();
      resolve(isThere);
    };
    const check = () => {
      if (findPlayerView(viewId)) settle(true);
    };
    const timer = setTimeout(() => settle(false), patience);
    const stopListening = onPlayerViewsChanged(check);
    check();
  });
