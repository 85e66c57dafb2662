export interface LoginCredentials {
  username: string;
  /** Absent only in credentials restored from an earlier application. */
  password?: string;
}
