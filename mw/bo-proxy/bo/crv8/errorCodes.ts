import type {ErrorType} from '@/foundation/core/errors';

export type ErrorTypes = Readonly<Record<string, ErrorType>>;

export const typeOfCode = (types: ErrorTypes, code: string | undefined): ErrorType | undefined =>
  code !== undefined && Object.hasOwn(types, code) ? types[code] : undefined;

export const isOneOf = <T extends string>(
  values: Readonly<Record<string, T>>,
  code: string | undefined,
): code is T => Object.values<string | undefined>(values).includes(code);
