/*
 * Gives playback failures one error class that carries the media concerned, and converts whatever
 * was thrown into it. `Error` is the imported application class here and hides the built-in one,
 * which is reached through `globalThis.Error`.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {stringify} from '@/foundation/core/log';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** A failure of playback, with the media that was playing. */
export class PlayerError extends Error {
  readonly media?: MediaObject;

  constructor(type: ErrorType, message?: string, code?: string, extra?: unknown, media?: MediaObject) {
    super(type, message, code, extra);
    if (media) this.media = media;
  }

  /**
   * Accepts any thrown value: an application error keeps its type and details, a built-in one only
   * its message, and the original stays attached as the underlying error.
   */
  static from(failure: unknown, media?: MediaObject): PlayerError {
    if (failure instanceof Error) {
      const {type, message, code, extra} = failure;
      return new PlayerError(type, message, code, extra, media).setUnderlyingError(failure);
    }
    const message = failure instanceof globalThis.Error ? failure.message : undefined;
    return new PlayerError(ErrorType.UnknownError, message, undefined, undefined, media).setUnderlyingError(
      failure,
    );
  }

  override toString(): string {
    const details = {message: this.message, errorCode: this.code, extra: this.extra, mediaId: this.media?.id};
    // Empty strings are left out like undefined, whereas 0, false or null would still be printed.
    const present = Object.entries(details).filter(([, value]) => value !== undefined && value !== '');
    const shown = present.map(([name, value]) => ` ${name}=${stringify(value)}`).join('');
    return `[PlayerError] type=${ErrorType[this.type]}(${this.type})${shown}`;
  }
}
