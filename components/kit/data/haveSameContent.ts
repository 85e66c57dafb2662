import type {MediaObject} from '@/mw/model/media/MediaObject';

/** All that the server says of the items. The programmes of a title lead back to it. */
const describe = (items: readonly MediaObject[]): string =>
  JSON.stringify(items, (name, value: unknown) => (name === 'events' ? undefined : value));

/** For a list that was read again: nothing in it has changed. */
export const haveSameContent = (shown: readonly MediaObject[], read: readonly MediaObject[]): boolean =>
  describe(shown) === describe(read);
