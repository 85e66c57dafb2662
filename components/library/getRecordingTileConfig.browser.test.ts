/*
 * Checks the title and the info line that tiles get for series and for single recordings, as a
 * table of cases. The builders make recordings with just the fields that the config reads.
 */
import {beforeEach, expect, it} from 'vitest';
import {Metadata, RecordingStatus, RecordingType, SeriesType} from '@/foundation/domain';
import {i18n} from '@/i18n';
import {EventObject} from '@/mw/model/media/EventObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {installMw} from '@/testing/installMw';
import {getRecordingTileConfig} from './getRecordingTileConfig';

// The settings are read from mw on each call, so they must be installed before a case runs. The
// recordings in the table are built earlier still, when the tests are collected.
beforeEach(() => {
  installMw({
    customer: {currentProfile: {isPCEnabled: false}},
    configuration: {
      dateFormat: 'DD/MM/YYYY',
      hideEpisodeMetadata: false,
      showEpisodeTitleInsteadOfSeriesTitle: false,
    },
  });
});

const series = (seasonNumber: number | undefined, seasonsCount: number, episodesCount: number) =>
  Object.assign(new RecordingObject('series', RecordingType.Series, 'Kite'), {
    series: new SeriesObject('kite', 'Kite', new Metadata(), SeriesType.Season, seasonNumber),
    seasonsCount,
    episodesCount,
  });

function episode(status: RecordingStatus, duration: number) {
  // Months count from zero, so this start is 3 May 2020 and is shown as 03/05/2020.
  const event = new EventObject(
    'event',
    'Pilot',
    undefined,
    new Date(2020, 4, 3),
    new Date(2020, 4, 4),
    'one',
  );
  Object.assign(event.title, {
    episode: {
      seriesId: 'kite',
      seasonId: 'first',
      seasonNumber: 1,
      number: 5,
      title: 'Pilot',
      seriesName: 'Kite',
    },
  });
  return Object.assign(new RecordingObject('single', RecordingType.Single, ''), {event, status, duration});
}

// Zero counts and a missing season number leave no trace in the line. A duration of 2700 seconds
// becomes 45min, while 0 is dropped. Only the folder tile is titled with its episode.
it.each([
  [series(2, 3, 12), false, 'Kite', 'Season 2 • 3 seasons • 12 episodes'],
  [series(undefined, 0, 0), false, 'Kite', ''],
  [episode(RecordingStatus.Recorded, 2700), false, 'Kite', 'S01E05 • Recorded 03/05/2020 • 45min'],
  [episode(RecordingStatus.Scheduled, 0), true, 'Pilot', 'S01E05 • Airing 03/05/2020'],
  [episode(RecordingStatus.Failed, 0), false, 'Kite', 'S01E05 • Aired 03/05/2020'],
])('describes recording %#', (recording, isFolderTile, title, infoSection) => {
  expect(getRecordingTileConfig(recording, i18n.t, isFolderTile)).toMatchObject({title, infoSection});
});
