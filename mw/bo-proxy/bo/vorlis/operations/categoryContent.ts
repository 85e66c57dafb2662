import {Log} from '@/foundation/core/log';
import {compactMap} from '@/foundation/utils';
import type {JsonObject} from '@/foundation/utils/json';
import type {ContentQuery, PageIterator} from '@/mw/bo-proxy/bo/BOAdapter';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Connection} from '../Connection';
import {entriesOf, listOf} from '../language/answerHelpers';
import type {PageWindow} from '../language/queryUtils';
import {ChannelMapper} from '../mappers/ChannelMapper';
import {EventMapper} from '../mappers/EventMapper';
import {RecordingMapper} from '../mappers/RecordingMapper';
import {SeriesMapper} from '../mappers/SeriesMapper';
import {TitleMapper} from '../mappers/TitleMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {TAG} from '../sendRequestImpl';
import {pagesOf, type LoadedPage} from './pagers';

function mediaOfResult({Title, Series, Event, Channel, Recording}: JsonObject): MediaObject | undefined {
  if (Title) return TitleMapper.eventOrTitleFromJson(Title);
  if (Series) return SeriesMapper.fromJSON(Series);
  if (Event) return EventMapper.fromJSON(Event);
  if (Channel) return ChannelMapper.toChannel(Channel);
  return Recording ? RecordingMapper.fromJSON(Recording) : undefined;
}

/** One category lists media of every kind, several together only their titles. A page that fails ends the list. */
export function categoryContent(
  connection: Connection,
  filters: readonly CMSFilter[],
  query: ContentQuery,
): PageIterator {
  async function load(window: PageWindow): Promise<LoadedPage<MediaObject>> {
    const [filter] = filters;
    if (!filter) return {items: [], count: 0};
    if (filters.length > 1) {
      const answer = await connection.query(() =>
        VorlisQueries.getMultipleCategoriesQuery(filters, window, query),
      );
      const titles = entriesOf(answer, 'Titles', 'Title');
      return {items: TitleMapper.eventsOrTitlesFromJsonArray(titles), count: titles.length};
    }
    const answer = await connection.query(() =>
      VorlisQueries.getCategoryRelationsQuery(filter, window, query),
    );
    const results = listOf(answer, 'Results', 'Result');
    return {items: compactMap(results, mediaOfResult), count: results.length};
  }

  return pagesOf(query, async window => {
    const page = `page of size ${window.pageSize} at offset ${window.offset} of ${filters.map(({value}) => value).join()}`;
    Log.debug(TAG, `Fetching ${page}`);
    try {
      return await load(window);
    } catch (error) {
      Log.error(TAG, `Error sending request for ${page}`, error);
      return {items: [], count: 0};
    }
  });
}
