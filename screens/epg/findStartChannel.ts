/*
 * Picks the channel a guide opens at; a failed lookup is logged under the caller's tag and
 * answered from the given list, if it has any.
 */
import {Log} from '@/foundation/core/log';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';

/** The last played channel, else the first. */
export async function findStartChannel(
  channels: readonly ChannelObject[],
  tag: string,
): Promise<ChannelObject | undefined> {
  try {
    return await mw.catalog.getLastPlayedChannel();
  } catch (error) {
    Log.error(tag, 'Error while getting last played channel:', error);
    return channels[0];
  }
}
