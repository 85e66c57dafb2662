import type {Error} from './Error';

/** The outcome of an operation that does not throw. */
export type Result<T, E = Error> = {ok: true; value: T} | {ok: false; error: E};

export const Result = {
  success: <T>(value: T): {ok: true; value: T} => ({ok: true, value}),
  failure: <E = Error>(error: E): {ok: false; error: E} => ({ok: false, error}),
  unwrap: <T>(result: Result<T, unknown>): T | undefined => (result.ok ? result.value : undefined),
};
