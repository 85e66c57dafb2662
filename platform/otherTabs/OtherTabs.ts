/** The application's other tabs in the same browser. */
export interface OtherTabs {
  tell(message: string): void;
  /** Hears what others tell, never its own; answers how to stop. */
  listen(listener: (message: string) => void): () => void;
}
