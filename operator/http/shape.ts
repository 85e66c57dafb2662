/*
 * Checks values of unknown type and hands them back typed. A shape names a reader for each member;
 * readers for lists and optional members wrap other readers, and a whole body is read by running
 * its shape over it. Whatever does not fit throws a 400 that names the member, so the first fault
 * ends the reading.
 */
import {badRequest} from './answers.ts';

/** Reads one value of a request body, or throws with the name of the faulty member. */
export type Reader<T> = (value: unknown, name: string) => T;
type Shape = Record<string, Reader<unknown>>;
type Read<S extends Shape> = {[K in keyof S]: ReturnType<S[K]>};

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const must = (holds: boolean, name: string, what: string) => {
  if (!holds) {
    throw badRequest(`"${name}" must be ${what}`);
  }
};

export const text: Reader<string> = (value, name) => {
  must(typeof value === 'string' && value !== '', name, 'a text');
  // Changes nothing after the check; it is there for the compiler, which learns no type from
  // `must`.
  return String(value);
};

export const number: Reader<number> = (value, name) => {
  must(typeof value === 'number' && Number.isFinite(value), name, 'a number');
  return Number(value);
};

export const flag: Reader<boolean> = (value, name) => {
  must(typeof value === 'boolean', name, 'true or false');
  return value === true;
};

/** Ids come as numbers or as texts. */
export const id: Reader<string> = (value, name) => {
  // The number 7 and the text "7" both come out as "7".
  must((typeof value === 'string' && value !== '') || typeof value === 'number', name, 'an id');
  return String(value);
};

export const record: Reader<Record<string, unknown>> = (value, name) => {
  must(isRecord(value), name, 'an object');
  return isRecord(value) ? value : {};
};

export const oneOf =
  <T extends string>(...allowed: T[]): Reader<T> =>
  (value, name) => {
    const found = allowed.find(entry => entry === value);
    if (found === undefined) {
      throw badRequest(`"${name}" must be one of ${allowed.join(', ')}`);
    }
    return found;
  };

/**
 * Null counts as left out, but an empty text still goes to the inner reader.
 */
export const optional =
  <T>(reader: Reader<T>): Reader<T | undefined> =>
  (value, name) =>
    value === undefined || value === null ? undefined : reader(value, name);

export const listOf =
  <T>(reader: Reader<T>): Reader<T[]> =>
  (value, name) => {
    must(Array.isArray(value), name, 'a list');
    // Entries are named by position, so a fault in the second of "items" is reported as
    // "items[1]".
    return Array.isArray(value) ? value.map((entry, index) => reader(entry, `${name}[${index}]`)) : [];
  };

/**
 * Goes through the shape and not the body: unknown members are dropped, missing ones reach their
 * reader as undefined.
 */
export const read = <S extends Shape>(value: unknown, shape: S): Read<S> => {
  const source = record(value, 'body');
  const entries = Object.entries(shape).map(([name, reader]) => [name, reader(source[name], name)]);
  return Object.fromEntries(entries) as Read<S>;
};

/** A whole number from the query, at least 1. */
export const positive = (query: URLSearchParams, name: string, otherwise: number) => {
  const value = query.get(name);
  if (value === null) {
    return otherwise;
  }
  // Refuses "0", "07", "1.5" and the empty text.
  if (!/^[1-9]\d*$/.test(value)) {
    throw badRequest(`"${name}" must be a whole number from 1`);
  }
  return Number(value);
};
