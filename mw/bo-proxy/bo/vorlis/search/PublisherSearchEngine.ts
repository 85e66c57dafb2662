/*
 * Runs a search over the requested sources and returns a promise of media objects for each group.
 * Every group has a query builder and a mapper, and find joins them: it sends the query, maps the
 * answer and logs the outcome. Recordings take one of two routes, depending on whether the server
 * offers the relation for recorded titles. The summary reuses the single searches with smaller
 * limits and merges them into one short list.
 */
import {Log} from '@/foundation/core/log';
import {
  searchEpgFilterFuture,
  searchEpgFilterNow,
  searchEpgFilterPast,
  SearchSource,
  type SearchEpgFilter,
} from '@/foundation/domain';
import type {SearchRequest, SearchResult} from '@/mw/bo-proxy/bo/BOAdapter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {joinFound} from '../../joinFound';
import type {Connection, RequestBuilder} from '../Connection';
import {listOf} from '../language/answerHelpers';
import {resources} from '../language/resources';
import {Relations, Resources} from '../language/vocabulary';
import {ChannelMapper} from '../mappers/ChannelMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {SearchMapper} from './SearchMapper';

const TAG = 'PublisherSearchEngine';

type Results = Promise<MediaObject[]>;

/** Asks for all requested groups at once; each answers or fails by itself. */
export class PublisherSearchEngine {
  constructor(private readonly connection: Pick<Connection, 'query'>) {}

  /**
   * Returns at once with the promises already running. A source that was not requested has no key
   * in the result, and Epg alone starts four groups.
   */
  search(request: SearchRequest): SearchResult {
    const {sources} = request;
    return {
      ...(sources.includes(SearchSource.Channel) && {channel: this.searchChannels(request)}),
      ...(sources.includes(SearchSource.Epg) && {
        epgPast: this.searchEpg(request, searchEpgFilterPast, true),
        epgNow: this.searchEpg(request, searchEpgFilterNow, true),
        epgFuture: this.searchEpg(request, searchEpgFilterFuture, true),
        epgPvr: this.searchRecordings(request),
      }),
      ...(sources.includes(SearchSource.EpgSummary) && {epgSummary: this.summarizeEpg(request)}),
      ...(sources.includes(SearchSource.Vod) && {vod: this.searchVod(request)}),
    };
  }

  searchChannels(request: SearchRequest): Results {
    return this.find(
      'Channel',
      request,
      () => VorlisQueries.searchChannelsQuery(request),
      answer => ChannelMapper.toChannels(listOf(answer, 'Channels', 'Channel')),
    );
  }

  /**
   * The filter picks the time span and also names the group in the log. The grouped flag does not
   * touch the query; it only goes to the mapper.
   */
  searchEpg(request: SearchRequest, filter: SearchEpgFilter, grouped = false): Results {
    return this.find(
      `Epg ${filter.availabilityInTime}`,
      request,
      () => VorlisQueries.searchEpgQuery(request, filter),
      answer => SearchMapper.eventsFromJSON(answer, grouped),
    );
  }

  /**
   * An empty list, not an error, is the answer when network recording is disabled, so the other
   * groups and the summary go on as usual.
   */
  async searchRecordings(request: SearchRequest): Results {
    if (!mw.configuration.isNPVREnabled) return [];
    // Prefers the server's own search over recorded titles. The route decides the mapper too,
    // because the answers start from different relations.
    if (resources.hasRelation(Resources.Root, Relations.RecordedTitles)) {
      return this.find(
        'PVR',
        request,
        () => VorlisQueries.searchPvrQuery(request),
        SearchMapper.eventsFromRecordedTitlesJSON,
      );
    }
    // Without a word there is no filter, and every recording would match.
    if (!VorlisQueries.preparePvrFilterProperty(request)) return [];
    return this.find(
      'PVR',
      request,
      () => VorlisQueries.searchPvrAlternativeQuery(request),
      SearchMapper.eventsFromRecordingsJSON,
    );
  }

  searchVod(request: SearchRequest): Results {
    return this.find(
      'Vod',
      request,
      () => VorlisQueries.searchVodQuery(request),
      SearchMapper.titlesFromJSON,
    );
  }

  /** A few events for the list under the search field: what runs now before all else. */
  private async summarizeEpg(request: SearchRequest): Results {
    const limit = request.limit ?? mw.configuration.searchAsYouTypeResultsLimit;
    // Rounded up, so a limit of 5 asks for 3 from each guide search. No single one of them can
    // then fill the list, yet two together can.
    const half = {...request, limit: Math.ceil(limit / 2)};
    // The order of this list is the order of preference. Recordings are asked for with the
    // original request, not the halved limit.
    const found = await joinFound([
      this.searchEpg(half, searchEpgFilterNow),
      this.searchEpg(half, searchEpgFilterPast),
      this.searchRecordings(request),
      this.searchEpg(half, searchEpgFilterFuture, true),
    ]);
    // With a limit of 5 the guide searches may bring 3 + 3 + 3 and the recordings more, so the
    // surplus is cut from the end, where the future events are.
    return found.slice(0, limit);
  }

  private async find(
    group: string,
    {phrase, sources}: SearchRequest,
    build: RequestBuilder,
    map: (answer: unknown) => MediaObject[],
  ): Results {
    try {
      // Mapping happens inside the try as well, so an answer that cannot be mapped is logged and
      // rejected like a failed request.
      const results = map(await this.connection.query(build));
      Log.debug(TAG, `${group} search query for phrase: ${phrase} returned ${results.length} results.`);
      return results;
    } catch (error) {
      Log.error(TAG, `Error while searching for ${phrase} in ${sources.join(',')}. Error: `, error);
      // Thrown again after logging, so that the caller can tell a failed group from one that found
      // nothing.
      throw error;
    }
  }
}
