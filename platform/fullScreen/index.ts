import fscreen from 'fscreen';

/** The whole page without the browser around it. */
export const fullScreen = {
  isActive: (): boolean => !!fscreen.fullscreenElement,
  /** Rejects when the browser refuses, as it does without a gesture of the user. */
  enter: async (): Promise<unknown> => fscreen.requestFullscreen(document.body),
  exit: async (): Promise<unknown> => fscreen.exitFullscreen(),
  onChange(listener: () => void): () => void {
    fscreen.addEventListener('fullscreenchange', listener);
    return () => fscreen.removeEventListener('fullscreenchange', listener);
  },
};
