import {ErrorType} from './ErrorType';

/** The one error of the application: callers tell failures apart by `type`. */
export class Error extends globalThis.Error {
  public readonly type: ErrorType;
  /** The name of the type: texts of the error begin with it. */
  public override readonly name: string;
  /** The server's own error code. */
  public readonly code: string | undefined;
  public readonly extra: unknown;

  public constructor(type: ErrorType, message?: string, code?: string, extra?: unknown) {
    super(message);
    this.type = type;
    this.name = ErrorType[type];
    this.code = code;
    this.extra = extra;
  }

  public setUnderlyingError(cause?: unknown): this {
    this.cause = cause;
    return this;
  }
}

/** The back office refused to create an order. */
export class MWOrderError extends Error {
  public constructor(type: ErrorType, message?: string, code?: string) {
    super(type, message, code);
  }
}

/** A login into an account that still awaits its activation; the login can be repeated with what it carries. */
export class AccountNotActivatedError extends Error {
  readonly #password: string;

  public constructor(
    public readonly username: string,
    password: string,
    message?: string,
  ) {
    super(ErrorType.AccountNotActivated, message);
    this.#password = password;
  }

  /** Reachable by name only, so that no log or JSON text shows it. */
  public get password(): string {
    return this.#password;
  }
}

/** A fresh error at each reading: a shared one would keep the cause and stack of its last use. */
export const Errors = {
  get BpkNoUrl() {
    return new Error(ErrorType.BPKNoUrl);
  },
  get MainProfileNotFound() {
    return new Error(ErrorType.MainProfileNotFound);
  },
  get NativePlayerNoSignal() {
    return new Error(ErrorType.NativePlayerNoDVBSignal);
  },
  get PlaybackSessionMissing() {
    return new Error(ErrorType.PlaybackSessionMissing);
  },
  get PlaybackSessionNoAsset() {
    return new Error(ErrorType.PlaybackSessionNoAsset);
  },
  get PlaybackSourceError() {
    return new Error(ErrorType.PlaybackSourceError);
  },
  get PlaybackSourceMissing() {
    return new Error(ErrorType.PlaybackSourceMissing);
  },
  get PlayerNotStarted() {
    return new Error(ErrorType.PlayerNotStarted);
  },
  get PlayerNotSupportedSource() {
    return new Error(ErrorType.PlayerNotSupportedSource);
  },
  get PlayerSourceMissing() {
    return new Error(ErrorType.PlayerSourceMissing);
  },
};
