/*
 * Makes channels and events with predictable ids and times for the guide's tests. Times are
 * milliseconds since the epoch, so small numbers such as hour work with a fake clock that starts
 * at 0.
 */
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';

export const minute = 60_000;
export const hour = 60 * minute;

/**
 * Ids count from 0 and channel numbers from 1: the first is channel0 with number 1.
 */
export const createChannels = (count: number): ChannelObject[] =>
  Array.from(
    {length: count},
    (_, index) => new ChannelObject(`channel${index}`, `Channel ${index}`, '', index + 1),
  );

export const createEvent = (start: number, end: number, channelId = 'channel0'): EventObject =>
  new EventObject(
    `${channelId}@${start}`,
    `Programme ${start}`,
    undefined,
    new Date(start),
    new Date(end),
    channelId,
  );
