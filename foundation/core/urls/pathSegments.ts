import {Error, ErrorType} from '@/foundation/core/errors';

/** Addresses fold "." and ".." away, escaped or not, and would then name another resource. */
export const escapedPathSegment = (text: string): string => {
  if (text === '.' || text === '..') {
    throw new Error(ErrorType.InvalidParameter, `"${text}" cannot be part of a path`);
  }
  return text;
};

/** A value as one segment of a path: whatever it holds, it cannot reach beyond it. */
export const pathSegment = (value: string | number): string => escapedPathSegment(encodeURIComponent(value));
