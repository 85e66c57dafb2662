/*
 * Checks which actions a media object and its data lead to, and how the menu behaves with real
 * layout in a browser. The table compares names from getActionsConfigs without rendering; the
 * second test mounts ActionsMenu in a view of fixed width and redraws it with new data. Both build
 * their data with makeData, after the setup that runs before each test.
 */
import {View} from 'react-native';
import {beforeEach, expect, it, vi} from 'vitest';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {click, find, mountHook} from '@/components/mediadetails/testing/DetailsPage';
import {installDetailsMw} from '@/components/mediadetails/testing/installDetailsMw';
import {
  makeEpisode,
  makeEvent,
  makeRecording,
  makeSeason,
  makeSeries,
  makeTitle,
} from '@/components/mediadetails/testing/madeMedia';
import {RecordingButtonState} from '@/components/recording/RecordingButtonState';
import {doNothing} from '@/foundation/core/functions';
import {DownloadStatus} from '@/foundation/domain';
import {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {fake} from '@/testing/fake';
import type {SectionsData} from '../data/useSectionsData';
import type {SectionsHandlers} from '../data/useSectionsHandlers';
import {ActionsMenu} from './ActionsMenu';
import {getAvailableWidths} from './actionWidths';
import {getActionsConfigs} from './useActionsConfigs';

/**
 * The defaults stand for media with no seasons, downloads or recordings; a case overrides just
 * what it is about, since data is spread last.
 */
const makeData = (media: MediaObject, data: Partial<SectionsData> = {}) =>
  fake<SectionsData>({
    media,
    mediaBlocked: false,
    seasons: [],
    selectedSeason: undefined,
    recommendedEpisode: undefined,
    download: undefined,
    downloadStatus: undefined,

    recordingButtonState: null,
    recordingStateLoading: false,
    playableRecording: undefined,
    singleRecording: undefined,
    ...data,
  });

const seasons = [makeSeason(1)];
const download = new DownloadObject('film');
const downloadable = () => makeTitle('film', {downloadable: true});

// void drops the result, as vitest would treat a returned function as a cleanup.
beforeEach(() => void installDetailsMw({configuration: {isDownloadEnabled: true}}));

// The second entry is a maker, so the media is made inside the test, after beforeEach. In the last
// case a channel that is entitled, with hasTstv and no playable recording, gives live and restart;
// the button state gives Record, the seasons give SelectSeason, and WatchList ends the list.
it.each<[string, () => MediaObject, Partial<SectionsData>, string]>([
  ['a locked film', makeTitle, {mediaBlocked: true}, 'Unlock'],
  [
    'an episode',
    () => makeEpisode(1, 1, {downloadable: true}),
    {},
    'StartTitlePlayback ScheduleDownload SelectSeason WatchList',
  ],
  [
    'a failed download',
    downloadable,
    {download, downloadStatus: DownloadStatus.Failed},
    'StartTitlePlayback RestartDownload WatchList',
  ],
  [
    'a download being removed',
    downloadable,
    {download, downloadStatus: DownloadStatus.Removing},
    'StartTitlePlayback WatchList',
  ],
  ['a series before its seasons', makeSeries, {}, 'WatchList'],
  [
    'a series',
    makeSeries,
    {seasons, recommendedEpisode: makeEpisode(1, 1)},
    'StartSeriesPlayback SelectSeason WatchList',
  ],
  [
    'a bought match',
    () => makeEvent(5, {isPPV: true, isEntitled: true}),
    {singleRecording: makeRecording()},
    'Countdown WatchList DeleteProtected',
  ],
  [
    'an episode on now',
    () => makeEvent(-0.5, {hasTstv: true, title: makeEpisode(1, 1)}),
    {seasons, recordingButtonState: RecordingButtonState.Record},
    'StartLivePlayback RestartPlayback Record SelectSeason WatchList',
  ],
])('%s', (_name, make, data, expected) => {
  // Names lose their "Action", so "StartTitlePlaybackAction" becomes "StartTitlePlayback"; joining
  // them checks content and order at once.
  expect(
    getActionsConfigs(makeData(make(), data))
      .map(({name}) => name.replace('Action', ''))
      .join(' '),
  ).toBe(expected);
});

it('snaps its buttons to the grid, shows them again after a change, and empties', async () => {
  // Reassigned below: the mounted function reads it again at each redraw.
  let data = makeData(downloadable(), {download, downloadStatus: DownloadStatus.InProgress});
  const openCancelDownloadPopup = vi.fn();
  const handlers = fake<SectionsHandlers>({openCancelDownloadPopup});
  const {redraw} = await mountHook(doNothing, () => (
    <View style={{width: 814}}>
      <ActionsMenu actionsConfigs={getActionsConfigs(data)} handlers={handlers} isLoading={false} />
    </View>
  ));
  // The menu renders its spinner for as long as it settles, so a missing progressbar means that
  // the widths are known.
  const isSettled = () => waitFor(() => expect(document.querySelector('[role="progressbar"]')).toBeNull());
  await isSettled();
  // If the button were missing, its width would be undefined, which the list of widths does not
  // contain, so this would fail too.
  expect(getAvailableWidths(814, [])).toContain(find('button_watch')?.offsetWidth);
  await click('button_downloading');
  expect(openCancelDownloadPopup).toHaveBeenCalledOnce();

  // Of the three actions only DownloadCompleteAction is new, so one waiting name against a
  // tolerance of two leaves the row in sight.
  data = makeData(downloadable(), {download, downloadStatus: DownloadStatus.Complete});
  await redraw();
  await isSettled();
  expect(find('button_downloaded')?.getAttribute('aria-disabled')).toBe('true');

  // A recording matches none of the media kinds that have actions, so the list is empty and there
  // is no width to wait for.
  data = makeData(makeRecording());
  await redraw();
  expect(find('actions_menu')?.children).toHaveLength(0);
});
