/** Encrypted texts by key, kept across launches. Every operation rejects when the store refuses it. */
export interface SecureStore {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  deleteItem(key: string): Promise<void>;
  /** In groups, as the host's stores list them. */
  getAllItems(): Promise<{key: string}[][]>;
}
