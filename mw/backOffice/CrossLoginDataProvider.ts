export interface CrossLoginDataEntry {
  key: string;
  value: string;
}

/** Names the stored entries that must outlive a logout; they are written back once storage has been cleared. */
export interface CrossLoginDataProvider {
  getCrossLoginData(): Promise<CrossLoginDataEntry[]>;
}
