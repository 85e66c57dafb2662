import {convertJSONDateToJSDate} from '@/foundation/core/dates';

// Readers of answers that may be broken: each gives what it can use, and nothing where it cannot.

export type JsonObject = Readonly<Record<string, unknown>>;

const empty: JsonObject = Object.freeze({});

export const isJsonObject = (value: unknown): value is JsonObject =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const toObject = (value: unknown): JsonObject => (isJsonObject(value) ? value : empty);

export const toArray = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);

/** Where a list is meant, a single entry may stand alone. */
export const toList = (value: unknown): readonly unknown[] => {
  if (Array.isArray(value)) return value;
  return value ? [value] : [];
};

/** Ids come as numbers from some services and as texts from others. */
export const toOptionalText = (value: unknown): string | undefined => {
  if (typeof value === 'string') return value;
  return typeof value === 'number' ? String(value) : undefined;
};

export const toText = (value: unknown): string => toOptionalText(value) ?? '';

export const toOptionalNumber = (value: unknown): number | undefined =>
  typeof value === 'number' && Number.isFinite(value) ? value : undefined;

export const toNumber = (value: unknown, defaultValue = 0): number => toOptionalNumber(value) ?? defaultValue;

/** The whole number with which the value begins. */
export const toInteger = (value: unknown): number =>
  typeof value === 'number' ? Math.trunc(value) : Number.parseInt(toText(value), 10);

export const toOptionalBoolean = (value: unknown): boolean | undefined =>
  typeof value === 'boolean' ? value : undefined;

const utcDate = /^\d{4}-\d\d-(\d\d)T\d\d:\d\d:\d\d(?:\.\d{1,3})?Z$/;

/** A guide names the same instants over and over, so the latest texts are kept with what they mean. */
const times = new Map<string, number>();
const timesLimit = 2000;

/**
 * The platform reads the usual form many times faster than the date library. That one judges all others,
 * and days that a month does not have, which the platform moves into the next.
 */
function parseTime(text: string): number {
  const day = utcDate.exec(text)?.[1];
  const time = day ? Date.parse(text) : Number.NaN;
  if (new Date(time).getUTCDate() === Number(day)) return time;
  return convertJSONDateToJSDate(text)?.getTime() ?? Number.NaN;
}

export const toDate = (value: unknown): Date | undefined => {
  if (typeof value !== 'string') return undefined;
  let time = times.get(value);
  if (time === undefined) {
    if (times.size >= timesLimit) times.clear();
    time = parseTime(value);
    times.set(value, time);
  }
  return Number.isNaN(time) ? undefined : new Date(time);
};

/** A text of a known vocabulary. One outside it passes through; whoever compares it meets no match. */
export const toMember = <Member extends string>(value: unknown): Member => toText(value) as Member;

/** An amount that is missing must never read as 0, which means free. */
export const toAmount = (value: unknown): number => toOptionalNumber(value) ?? Number.NaN;
