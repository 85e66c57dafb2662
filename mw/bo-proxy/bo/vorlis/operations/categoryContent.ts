/*
 * Pages through the media of CMS filters. The number of filters decides both the query and where
 * its answer keeps the results; the two shapes are then made alike so that one mapping serves
 * both.
 */
import {Log} from '@/foundation/core/log';
import type {JsonObject} from '@/foundation/utils/json';
import type {ContentQuery, PageIterator} from '@/mw/bo-proxy/bo/BOAdapter';
import {readMedia} from '@/mw/bo-proxy/bo/readMedia';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Connection} from '../Connection';
import {entriesOf, listOf} from '../language/answerHelpers';
import {ChannelMapper} from '../mappers/ChannelMapper';
import {EventMapper} from '../mappers/EventMapper';
import {RecordingMapper} from '../mappers/RecordingMapper';
import {SeriesMapper} from '../mappers/SeriesMapper';
import {TitleMapper} from '../mappers/TitleMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {TAG} from '../sendRequestImpl';
import {pagesOf} from './pagers';

/**
 * The first kind present wins, and a result of none of these kinds gives undefined.
 */
function mediaOfResult({Title, Series, Event, Channel, Recording}: JsonObject): MediaObject | undefined {
  if (Title) return TitleMapper.eventOrTitleFromJson(Title);
  if (Series) return SeriesMapper.fromJSON(Series);
  if (Event) return EventMapper.fromJSON(Event);
  if (Channel) return ChannelMapper.toChannel(Channel);
  return Recording ? RecordingMapper.fromJSON(Recording) : undefined;
}

/** One category lists media of every kind, several together only their titles. */
export function categoryContent(
  connection: Connection,
  filters: readonly CMSFilter[],
  query: ContentQuery,
): PageIterator {
  return pagesOf(query, async window => {
    const [filter] = filters;
    // Without a filter the page is empty and no request is made.
    if (!filter) return {items: [], count: 0};
    Log.debug(TAG, 'Fetching a page of', filters.map(({value}) => value).join(), window);
    const answer = await connection.query(() =>
      filters.length > 1
        ? VorlisQueries.getMultipleCategoriesQuery(filters, window, query)
        : VorlisQueries.getCategoryRelationsQuery(filter, window, query),
    );
    // Bare titles are wrapped as {Title}, the shape in which a result of a single category comes,
    // so mediaOfResult can read them.
    const results =
      filters.length > 1
        ? entriesOf(answer, 'Titles', 'Title').map(Title => ({Title}))
        : listOf(answer, 'Results', 'Result');
    // Counted before mapping, so a result without a known kind still fills its place in the page.
    return {items: readMedia(results, mediaOfResult), count: results.length};
  });
}
