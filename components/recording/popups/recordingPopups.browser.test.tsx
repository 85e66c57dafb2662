import '@/testing/platforms/stbbrowser';
import {afterEach, expect, it, vi} from 'vitest';
import {createChannels, createEvent, hour} from '@/components/epg/testing/guide';
import {installGuide, onScreen} from '@/components/epg/testing/installGuide';
import {ZelvoButton} from '@/components/kit/buttons';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {Error, ErrorType} from '@/foundation/core/errors';
import {RecordingStatus, RecordingType, RecordOption} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import {useRecording} from '../useRecording';

const event = createEvent(Date.now() + hour, Date.now() + 2 * hour);
Object.assign(event.title, {episode: {seriesId: 'series', seasonId: 'season', number: 1}});

function Control() {
  const {recordingButtonState, onPressRecordingButton, renderRecordingPopups} = useRecording(event);
  return (
    <>
      {recordingButtonState && <ZelvoButton onPress={onPressRecordingButton} testID={recordingButtonState} />}
      {renderRecordingPopups()}
    </>
  );
}

const click = async (testID: string) => {
  const find = () => [...document.querySelectorAll<HTMLElement>(`[data-testid="${testID}"]`)].at(-1);
  await waitFor(() => expect(find()).toBeDefined());
  find()?.click();
};
const shown = () => document.body.textContent;

let view: Awaited<ReturnType<typeof mount>>;
afterEach(() => view.unmount());

it('records a series, then cancels it after asking, and tells why that has failed', async () => {
  const recordings: RecordingObject[] = [];
  const cancelRecordings = vi.fn(() => Promise.reject(new Error(ErrorType.UnknownError)));
  installGuide(createChannels(1));
  Object.assign(mw.configuration, {
    isNPVREnabled: true,
    isKeepFromExpiringEnabled: true,
    isRecordingFromStartingSeasonEnabled: true,
    newOrNextEpisodesRecordOption: RecordOption.New,
  });
  Object.assign(mw.catalog, {getSeriesSeasonsById: async () => [{seasonNumber: 1}]});
  Object.assign(mw, {
    pvr: Object.assign(new EventEmitter(), {
      cancelRecordings,
      getRecordings: async () => recordings,
      getAvailableGuardTimes: () => ({start: [0.5, 5], end: [0, 5]}),
      isEventNPVRAllowed: () => true,
      isSeriesNPVRAllowed: () => true,
      scheduleRecording: async () =>
        recordings.push(
          Object.assign(new RecordingObject('series', RecordingType.Series, ''), {
            status: RecordingStatus.Active,
          }),
        ),
    }),
  });
  view = await mount(onScreen(<Control />));

  await click('Record');
  await click('button_all_episodes');
  await waitFor(() =>
    expect(shown()).toMatch(/30 S EARLIER.*ON TIME.*ALL SEASONS.*RECORDING FROM CHANNEL 0 ONLY/),
  );
  await click('button_record');
  await click('PlannedAllEpisodes');
  await click('button_cancel_series');
  await waitFor(() => expect(shown()).toContain('Would you like to cancel this series recording?'));
  expect(cancelRecordings).not.toHaveBeenCalled();
  await click('button_ok');
  await waitFor(() => expect(shown()).toContain('Failed to cancel the recording'));
  expect(shown()).not.toContain('RECORD OPTIONS');
});
