import {Error} from './errors/Error';

/** In rising order: the current level lets through entries of its own level and above. */
export enum LogLevel {
  TRACE,
  DEBUG,
  PROFILER,
  INFO,
  WARN,
  ERROR,
  /** The test-automation channel alone. */
  TA,
}

/** The level while developer mode is off. */
export const defaultLogLevel = LogLevel.INFO;

type Write = (...values: unknown[]) => void;

/** Straight to the host's console, whatever the level. */
export const nativeConsole: {log: Write} = {log: (...values) => console.log(...values)};

const writers: Record<LogLevel, Write> = {
  [LogLevel.TRACE]: (...values) => console.debug(...values),
  [LogLevel.DEBUG]: (...values) => console.debug(...values),
  [LogLevel.PROFILER]: (...values) => console.info(...values),
  [LogLevel.INFO]: (...values) => console.info(...values),
  [LogLevel.WARN]: (...values) => console.warn(...values),
  [LogLevel.ERROR]: (...values) => console.error(...values),
  [LogLevel.TA]: (...values) => console.info(...values),
};

const maxTextLength = 10_000;
let level = defaultLogLevel as LogLevel;
let limited = true;

/** Long texts of an entry (whole server answers) are cut unless the limit is switched off. */
export const setLimitPerLogEnabled = (enabled: boolean): void => {
  limited = enabled;
};

const limit = (value: unknown): unknown =>
  limited && typeof value === 'string' && value.length > maxTextLength
    ? `${value.slice(0, maxTextLength)}… (${value.length} characters)`
    : value;

const write = (entryLevel: LogLevel, tag: string, values: unknown[]): void => {
  if (entryLevel >= level) writers[entryLevel](`[${tag}]`, ...values.map(limit));
};

type LogEntry = (tag: string, ...values: unknown[]) => void;
const at =
  (entryLevel: LogLevel): LogEntry =>
  (tag, ...values) =>
    write(entryLevel, tag, values);

export const Log = {
  trace: at(LogLevel.TRACE),
  debug: at(LogLevel.DEBUG),
  profiler: at(LogLevel.PROFILER),
  info: at(LogLevel.INFO),
  warn: at(LogLevel.WARN),
  error: at(LogLevel.ERROR),
  ta: at(LogLevel.TA),
  log: (entryLevel: LogLevel, tag: string, ...values: unknown[]): void => write(entryLevel, tag, values),
  get level(): LogLevel {
    return level;
  },
  setLogLevel: (newLevel: LogLevel): void => {
    level = newLevel;
  },
};

const describeError = (error: globalThis.Error): string => {
  const kind = error instanceof Error ? `${error.name}(${error.type})` : error.name;
  return error.message ? `${kind}: ${error.message}` : kind;
};

/** The text form of any value; records and lists give their JSON text. Never throws. */
export const stringify = (value: unknown): string => {
  if (typeof value === 'string') return value;
  if (value instanceof globalThis.Error) return describeError(value);
  try {
    return JSON.stringify(value) ?? String(value);
  } catch {
    // A cycle, or a getter that fails.
    return Object.prototype.toString.call(value);
  }
};

export {stringify as toString};
