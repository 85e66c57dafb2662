import {hostModule} from '@/platform/hostModule';

/** The host's files of the application's log. */
export interface LogFiles {
  syncLogFiles(): Promise<void>;
  getLogPaths(): Promise<string[]>;
  /** The address of one more file that the host itself writes. */
  getNativeLogUrl(): Promise<string | null>;
  deleteNativeLogFiles(): Promise<void>;
}

/** Serves log files from the device itself, on televisions without a share sheet. */
export interface LogsShareManager {
  start(
    paths: string[],
    port: number,
    path: string,
  ): Promise<{ipv4Address?: string | null; ipv6Address?: string | null}>;
  stop(): Promise<void>;
}

const withoutFiles: LogFiles = {
  syncLogFiles: async () => {},
  getLogPaths: async () => [],
  getNativeLogUrl: async () => null,
  deleteNativeLogFiles: async () => {},
};

export const logFiles: LogFiles = hostModule<LogFiles>('LogFiles') ?? withoutFiles;
export const logsShareManager: LogsShareManager | undefined =
  hostModule<LogsShareManager>('LogsShareManager');
