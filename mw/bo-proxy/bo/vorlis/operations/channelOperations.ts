/*
 * Reads channels, programmes and favourites over the connection and leaves the reading of the JSON
 * to the mappers. Channel lists and the EPG share one reader because their answers have the same
 * outer shape, Channels holding Channel; the other answers are unwrapped where they are asked for.
 * Two live-event operations are refused as NotSupported.
 */
import {ErrorType} from '@/foundation/core/errors';
import type {ChannelOperations} from '@/mw/bo-proxy/bo/BOAdapter';
import {refuse} from '@/mw/bo-proxy/bo/refusals';
import type {Connection, RequestBuilder} from '../Connection';
import {entriesOf, listOf} from '../language/answerHelpers';
import {ChannelMapper} from '../mappers/ChannelMapper';
import {EventMapper} from '../mappers/EventMapper';
import {VorlisQueries} from '../queries/VorlisQueries';

export function channelOperations(connection: Connection): ChannelOperations {
  const readChannels = async (build: RequestBuilder) =>
    listOf(await connection.query(build), 'Channels', 'Channel');

  return {
    ...refuse(ErrorType.NotSupported, ['getLiveEventById', 'getLiveEventsStatuses']),

    getChannels: async () => ChannelMapper.toChannels(await readChannels(VorlisQueries.getChannels)),
    getChannelsByIds: async ids =>
      ChannelMapper.toChannels(await readChannels(() => VorlisQueries.getChannelsByIds(ids))),
    // Programmes come nested in their channels, so the mapper is given channels and returns
    // events.
    getEPG: async request => ChannelMapper.toEvents(await readChannels(() => VorlisQueries.getEPG(request))),

    async getEventById(id) {
      const {Event} = await connection.query(() => VorlisQueries.getEventById(id));
      return EventMapper.fromJSON(Event);
    },

    async getChannelUrls() {
      const answer = await connection.query(VorlisQueries.getChannelLocations);
      return ChannelMapper.toChannelUrls(listOf(answer, 'ChannelLocations', 'ChannelLocation'));
    },

    async getPPVEventsState(events) {
      const answer = await connection.query(() => VorlisQueries.getPPVEventsStatus(events));
      return EventMapper.getPPVEventsStateData(entriesOf(answer, 'Events', 'Event'));
    },

    // The mapper gets the whole answer here, not a list taken out of it.
    getFavoriteChannels: async ({id}) =>
      ChannelMapper.toChannelsIdsArray(await connection.query(() => VorlisQueries.getFavoriteChannels(id))),

    // The answer is awaited but not returned, so a refusal still rejects while success gives no
    // value.
    async addChannelToFavorites({id}, channelId) {
      await connection.query(() => VorlisQueries.addChannelToFavorites(id, channelId));
    },

    async removeChannelFromFavorites({id}, channelId) {
      await connection.query(() => VorlisQueries.removeChannelFromFavorites(id, channelId));
    },
  };
}
