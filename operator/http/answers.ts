/** Stands for the operator's own address in everything it answers; the address is filled in on the way out. */
export const here = '{here}';
/** The same address, for a WebSocket. */
export const hereBySocket = '{socket}';

/** A whole answer, for handlers that need more than "200 and this JSON". */
export class Reply {
  constructor(
    readonly status: number,
    readonly body: object | string | Buffer = '',
    readonly headers: Record<string, string> = {},
  ) {}
}

/** Thrown by a handler to end the request with an error answer. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly body: object = {message},
  ) {
    super(message);
  }
}

const errorBody = (message: string, code?: string) => ({
  message,
  ...(code === undefined ? {} : {errors: [{errorCode: code}]}),
});

export const badRequest = (message: string, code?: string) =>
  new Refusal(400, message, {statusCode: 400, ...errorBody(message, code)});

/** A 400 of the payment kind: without `statusCode`, and with details beside the code. */
export const declined = (message: string, code: string, details: object = {}) =>
  new Refusal(400, message, {message, errors: [{errorCode: code, ...details}]});

export const unauthorized = (message = 'Session token missing or expired') =>
  new Refusal(401, message, errorBody(message));

export const forbidden = (message: string, code?: string, status?: number) =>
  new Refusal(403, message, {...errorBody(message, code), ...(status === undefined ? {} : {status})});

export const notFound = (message = 'Not found', code?: string) =>
  new Refusal(404, message, errorBody(message, code));

export const conflict = (message: string, code: string) =>
  new Refusal(409, message, {error: message, errors: [{errorCode: code}]});

export interface FieldError {
  field?: string;
  errorCode: string;
  adyenError?: {errorCode: string; message?: string};
}

export const invalidFields = (errors: FieldError[]) =>
  new Refusal(422, 'Validation failed', {message: 'Validation failed', errors});
