/*
 * Gathers what a viewer can go on with: titles, episodes, events and recordings. Episodes take two
 * steps, for series and recorded series alike: the latest viewed one of each series is found
 * first, and if it was watched to its end, its successor is looked up with further requests. The
 * lists are read at the same time and joined in a fixed order, and a failure in one list fails the
 * whole result.
 */
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {filterMediaNotExcludedFromContinueWatching} from '@/foundation/media/lists';
import {compactMap} from '@/foundation/utils';
import type {BOAdapter} from '@/mw/bo-proxy/bo/BOAdapter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {unlessGone} from '../../remove';
import type {Connection, RequestBuilder} from '../Connection';
import {entriesOf} from '../language/answerHelpers';
import {resources} from '../language/resources';
import {Props, Relations, Resources} from '../language/vocabulary';
import {EventMapper} from '../mappers/EventMapper';
import {RecordingMapper} from '../mappers/RecordingMapper';
import {SeriesMapper} from '../mappers/SeriesMapper';
import {TitleMapper} from '../mappers/TitleMapper';
import {VorlisQueries} from '../queries/VorlisQueries';

const episodesPageSize = 100;

/** The episodes that were begun, then the successors of those that were watched to their end. A series may be gone. */
async function withSuccessors<Episode extends MediaObject>(
  latestBySeries: Map<string, Episode>,
  findNext: (seriesId: string, episode: Episode) => Promise<Episode | undefined>,
): Promise<MediaObject[]> {
  const finished = [...latestBySeries].filter(([, episode]) => episode.isViewedCompletely);
  // The catch sits on each lookup, so a series that is gone loses its own successor and leaves the
  // others alone.
  const successors = await Promise.all(
    finished.map(([seriesId, episode]) => findNext(seriesId, episode).catch(unlessGone)),
  );
  // Grouped by state and not by time: if series A is finished and B is begun, B's episode comes
  // before A's successor, even if A was viewed last.
  return [
    ...[...latestBySeries.values()].filter(episode => !episode.isViewedCompletely),
    ...compactMap(successors, next => next && filterMediaNotExcludedFromContinueWatching(next)),
  ];
}

export function continueWatchingOperations(
  connection: Connection,
  catalogue: Pick<BOAdapter, 'getSeriesEpisodesById'>,
): Pick<BOAdapter, 'getContinueWatching' | 'removeAssetFromContinueWatching'> {
  const readRecordings = async (build: RequestBuilder) =>
    VorlisQueries.mapRecordings(await connection.query(build));

  async function getViewedVodTitles(limit: number): Promise<MediaObject[]> {
    const answer = await connection.query(() => VorlisQueries.getLastViewedVodTitles(limit));
    return TitleMapper.toTitles(entriesOf(answer, 'Titles', 'Title'));
  }

  // Several of the viewed titles may belong to one series, so readCount of them are read to find
  // up to limit series, for example 50 for 5.
  async function getViewedSeriesTitles(limit: number, readCount: number): Promise<MediaObject[]> {
    const answer = await connection.query(() => VorlisQueries.getLastViewedSeriesTitles(readCount));
    return withSuccessors(SeriesMapper.extractViewedSeriesTitlesMap(answer, limit), async seriesId => {
      // The successor may be on a later page, so the pages are read to the end before it is
      // sought.
      const pages = catalogue.getSeriesEpisodesById(seriesId, {pageSize: episodesPageSize});
      return SeriesMapper.findLastNotViewedCompletelyEpisode(await fetchWholeGeneratorContent(pages));
    });
  }

  async function getViewedEvents(limit: number): Promise<MediaObject[]> {
    // A server that does not know this relation is not asked and adds nothing to the list.
    if (!resources.hasRelation(Resources.Root, Relations.ViewedEvents)) return [];
    const answer = await connection.query(() => VorlisQueries.getLastViewedEvents(limit));
    return EventMapper.fromJSONArray(entriesOf(answer, 'Events', 'Event'));
  }

  const getViewedRecordings = (limit: number) =>
    readRecordings(() => VorlisQueries.getLastViewedRecordings(limit));

  async function getViewedSeriesRecordings(limit: number, readCount: number): Promise<MediaObject[]> {
    const viewed = await readRecordings(() => VorlisQueries.getLastViewedSeriesRecordings(readCount));
    return withSuccessors(
      RecordingMapper.extractViewedSeriesRecordingsMap(viewed, limit),
      async (seriesId, episode) =>
        RecordingMapper.findLastNotViewedCompletelyEpisode(
          await readRecordings(() => VorlisQueries.getRecordingSeries(seriesId)),
          episode,
        ),
    );
  }

  return {
    async getContinueWatching({vods, series, events, pvr, maxRequested}) {
      const knowsViewedRecordings = resources.hasProperties(Resources.Recording, Props.LastViewDate);
      // Both recording lists get pvr as their own limit, so with 5 there may be 10 recordings in
      // all.
      const lists = await Promise.all([
        getViewedVodTitles(vods),
        getViewedSeriesTitles(series, maxRequested),
        getViewedEvents(events),
        ...(knowsViewedRecordings
          ? [getViewedRecordings(pvr), getViewedSeriesRecordings(pvr, maxRequested)]
          : []),
      ]);
      return lists.flat();
    },

    async removeAssetFromContinueWatching(media) {
      await connection.query(() => VorlisQueries.removeAssetFromContinueWatching(media));
    },
  };
}
