import {Log} from '@/foundation/core/log';
import {InvalidMedia} from '@/mw/model/media/InvalidMedia';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/**
 * One item for each result, so that places in a list stay those of the server. An `InvalidMedia` stands for what
 * nobody can read or show.
 */
export const readMedia = <Result>(
  results: readonly Result[],
  read: (result: Result) => MediaObject | undefined,
): MediaObject[] =>
  results.map(result => {
    try {
      return read(result) ?? new InvalidMedia();
    } catch (error) {
      Log.error('readMedia', 'An item could not be read', error);
      return new InvalidMedia();
    }
  });
