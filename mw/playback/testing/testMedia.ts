import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {ContentObject} from '@/mw/model/media/ContentObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {TitleObject} from '@/mw/model/media/TitleObject';

/** Sets also what is computed elsewhere. */
const withMembers = <Media extends object>(
  media: Media,
  members: {[Name in keyof Media]?: Media[Name]},
): Media => {
  for (const [name, value] of Object.entries(members)) {
    Object.defineProperty(media, name, {value, writable: true, configurable: true});
  }
  return media;
};

/** For tests: a film of 100 minutes; with `url` it needs no playback session. */
export const createTitle = (
  id: string,
  {url = '', ...members}: {url?: string} & Partial<TitleObject> = {},
): TitleObject => {
  const title = new TitleObject(id, id);
  const playable = Object.assign(new ContentObject(id), {duration: 6000, getUrl: () => url});
  return withMembers(title, {...members, getPlayable: () => playable, getAllowingProduct: () => undefined});
};

/** For tests: a programme between two seconds since the epoch, allowed to everybody and with time shift. */
export const createEvent = (
  id: string,
  start: number,
  end: number,
  {offset = 0, ...members}: {offset?: number} & Partial<EventObject> = {},
): EventObject => {
  const event = new EventObject(
    id,
    id,
    new TitleObject(id, id),
    new Date(start * 1000),
    new Date(end * 1000),
    'c',
  );
  const playable = Object.assign(new ContentObject(id), {recommendedPlaybackOffset: offset});
  return withMembers(event, {
    hasTstv: true,
    isBlocked: () => false,
    getPlayable: () => playable,
    getAllowingProduct: () => undefined,
    ...members,
  });
};

/** For tests. */
export const createChannel = (
  members: Partial<ChannelObject> = {},
  url = 'http://live/c.m3u8',
): ChannelObject => withMembers(new ChannelObject('c', 'One', 'Channel One', 1, url), members);
