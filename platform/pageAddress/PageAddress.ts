/** The address bar and the history of a browser. */
export interface PageAddress {
  read(): string;
  replace(address: string): void;
  push(address: string): void;
  /** Tells of the user's changes behind the "#", not of our own; answers the way to stop. */
  onChange(listener: () => void): () => void;
}
