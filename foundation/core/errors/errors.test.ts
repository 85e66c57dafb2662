import {expect, it} from 'vitest';
import {stringify} from '@/foundation/core/log';
import {
  AccountNotActivatedError,
  Error,
  Errors,
  ErrorType,
  isNotSupportedError,
  isSSORetryableErrorType,
  mapNativeError,
  MWOrderError,
  Result,
  ValidationError,
} from '.';
import {isPassingError} from './isPassingError';

it('gives every type its own lasting number, and HTTP errors their status', () => {
  const codes = Object.values(ErrorType).filter(value => typeof value === 'number');
  expect(new Set(codes).size).toBe(183);
  expect(codes).toHaveLength(183);
  // Shown to users and kept with stored downloads: a change here breaks both.
  expect(ErrorType).toMatchObject({
    HttpNotFound: 404,
    UnknownError: 1000,
    NetworkNoConnection: 1013,
    BOInvalidAuthentication: 1101,
    SSOInvalidToken: 1206,
    PlaybackSessionExpired: 1524,
    RemoteZvfdNotFound: 1740,
  });
  expect(ErrorType[ErrorType.HttpTimeout]).toBe('HttpTimeout');
});

it('keeps what an error was made of, and its cause', () => {
  const cause = new TypeError('socket');
  const error = new Error(ErrorType.BOBadResponse, 'refused', 'E7', {id: 1}).setUnderlyingError(cause);
  expect(error).toMatchObject({
    type: ErrorType.BOBadResponse,
    message: 'refused',
    code: 'E7',
    extra: {id: 1},
    cause,
  });
  expect(error).toBeInstanceOf(globalThis.Error);
  expect(new MWOrderError(ErrorType.TransactionFailed)).toBeInstanceOf(Error);
  expect(new ValidationError([{errorCode: 'NotEmpty'}])).toMatchObject({
    type: ErrorType.ValidationError,
    errors: [{errorCode: 'NotEmpty'}],
  });
  expect(Errors.PlayerNotStarted).not.toBe(Errors.PlayerNotStarted);
  expect(Errors.NativePlayerNoSignal.type).toBe(ErrorType.NativePlayerNoDVBSignal);
});

it('hides the password of a refused login from every text', () => {
  const error = new AccountNotActivatedError('ann', 'Secret-1', 'not yet');
  expect([error.username, error.password, error.type]).toEqual([
    'ann',
    'Secret-1',
    ErrorType.AccountNotActivated,
  ]);
  const texts = [
    stringify(error),
    JSON.stringify(error),
    String(error),
    error.stack,
    JSON.stringify({...error}),
  ];
  expect(texts.join()).not.toContain('Secret-1');
});

it('knows the errors of a kind', () => {
  expect(isNotSupportedError(new Error(ErrorType.NotImplemented))).toBe(true);
  expect(isNotSupportedError(new Error(ErrorType.UnknownError))).toBe(false);
  expect(isNotSupportedError({type: ErrorType.NotSupported})).toBe(false);
  expect(isSSORetryableErrorType(ErrorType.SSOTokenEndpointNotResponding)).toBe(true);
  expect(isSSORetryableErrorType(ErrorType.SSOUnauthorized)).toBe(false);
  expect(mapNativeError(ErrorType.PlaybackDecodingError, 'x', 5)).toMatchObject({
    type: ErrorType.PlaybackDecodingError,
    message: 'x',
    extra: 5,
  });
  expect(mapNativeError(-7).type).toBe(ErrorType.NativePlayerUnknownError);
});

it('reads results', () => {
  expect(Result.unwrap(Result.success(0))).toBe(0);
  expect(Result.unwrap(Result.failure(new Error(ErrorType.UnknownError)))).toBeUndefined();
});

it.each<[string, unknown, boolean]>([
  ['there is no network', new Error(ErrorType.NetworkNoConnection), true],
  ['a server breaks down', new Error(ErrorType.BOBadResponse), true],
  ['nobody knows what has happened', new TypeError('x is undefined'), true],
  ['it is not there', new Error(ErrorType.HttpNotFound), false],
  ['it is not offered', new Error(ErrorType.NotImplemented), false],
  [
    'a refusal lies under it',
    new Error(ErrorType.BOBadResponse).setUnderlyingError(new Error(ErrorType.HttpBadRequest)),
    false,
  ],
])('when %s the same question is worth asking again: %#', (_name, error, expected) => {
  expect(isPassingError(error)).toBe(expected);
});
