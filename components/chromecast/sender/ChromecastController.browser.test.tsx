/*
 * Mounts the controller in a browser with a context that pretends a film is already playing on a
 * receiver. The tests then press buttons by their test ids, emit device events in the receiver's
 * place, and look at the buttons, labels and popups that result. `castFilm` has to be awaited
 * first in each test, since it installs the fake `mw` and mounts the view.
 */
import '@/testing/platforms/phonebrowser';
import {flushSync} from 'react-dom';
import {expect, it, onTestFinished, vi} from 'vitest';
import {ChromecastContext, type ChromecastContextValue} from '@/components/kit/contexts';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {IconType} from '@/components/kit/icons';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {click, find} from '@/components/mediadetails/testing/DetailsPage';
import {doNothing} from '@/foundation/core/functions/values';
import {ChromecastConnectionState} from '@/foundation/domain/playback';
import {ChromecastEvent} from '@/mw/chromecast/ChromecastEvent';
import {ChromecastModule} from '@/mw/chromecast/ChromecastModule';
import type {PlaybackLimitations} from '@/mw/playback/PlaybackLimitations';
import {createTitle} from '@/mw/playback/testing/testMedia';
import {deviceEvents} from '@/platform/deviceEvents';
import {installMw} from '@/testing/installMw';
import {ChromecastController} from './ChromecastController';

const {MediaConnected} = ChromecastConnectionState;
const {Pause, SkipBack10, SkipForward10, Stop} = IconType;
/**
 * Has to match the test id that `RemoteButton` builds from its icon.
 */
const button = (icon: IconType) => `button_cast_${icon}`;

/**
 * The controller shows the remote only with a current device, media and the `MediaConnected` state
 * together, so all three are supplied here.
 */
async function castFilm(playbackLimitations: PlaybackLimitations) {
  const silent = {on: doNothing, off: doNothing};
  installMw({
    configuration: {playbackSkip: 10},
    customer: {...silent, profiles: [], currentProfile: undefined},
    system: silent,
  });
  const casting: Partial<ChromecastContextValue> = {
    connectionState: {current: MediaConnected, previous: MediaConnected},
    currentDevice: {id: 'receiver', name: 'Living room'},
    media: createTitle('film'),
    playbackLimitations,
  };
  // The consumer reads the context's default value, and `casting` is spread over it. Callbacks
  // that `casting` leaves out therefore still exist.
  const view = await mount(
    <ChromecastContext.Consumer>
      {idle => (
        <ChromecastContext value={{...idle, ...casting}}>
          <DialogPage>
            <ChromecastController />
          </DialogPage>
        </ChromecastContext>
      )}
    </ChromecastContext.Consumer>,
  );
  onTestFinished(view.unmount);
}

it.each([
  [{}, [Stop]],
  [{allowPause: true}, [Pause]],
  [{allowSkipBackward: true}, [SkipBack10]],
])('folded, with %o, has the buttons %j', async (limitations, icons) => {
  await castFilm(limitations);
  // The filter keeps the order of this list, not the order on screen, so expected arrays with
  // several icons must follow it.
  expect([Stop, SkipBack10, Pause].filter(icon => find(button(icon)))).toEqual(icons);
});

it('skips on from where the last press went, before the receiver has told', async () => {
  // Mocked to resolve, so the presses issue no real seek and can be counted.
  const seek = vi.spyOn(ChromecastModule, 'seek').mockResolvedValue(undefined);
  await castFilm({allowSkipForward: true});
  await click('chromecast_remote_bar');
  await click(button(SkipForward10));
  await click(button(SkipForward10));
  // Each press passes an offset of 10, and two presses move the label to 20 seconds although no
  // position event has been emitted.
  await waitFor(() => expect(find('progress_left_label')?.textContent).toBe('00:00:20'));
  expect(seek.mock.calls).toEqual([[10], [10]]);
});

it('stays folded, and asks for an adult, while the receiver hides what it plays', async () => {
  await castFilm({allowPause: true});
  // Flushing renders the blocked state before the click; otherwise the click could still meet the
  // unblocked remote and unfold it.
  flushSync(() => deviceEvents.emit(ChromecastEvent.MediaPlaybackBlocked, {blocked: true}));
  await click('chromecast_remote_bar');
  await waitFor(() => expect(document.body.textContent).toMatch(/parental ?control/i));
  expect(find('progress_bar')).toBeNull();
});
