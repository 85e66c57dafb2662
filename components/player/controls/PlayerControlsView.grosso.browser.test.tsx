/*
 * Tests where the focus of the big-screen player controls lies while buttons come and go with the
 * stream. Television renders the controls inside a focus layer, with an optional modal layer above
 * them, and its three flags stand for the state of the stream and of the dialog. Each test presses
 * keys, renders again with other flags through show, and then asks for the ID of the focused
 * element. The platform import comes first because modules such as controlsLayout read the
 * platform once, while they load.
 */
import '@/testing/platforms/stbbrowser';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {FocusLayer, FocusLayerManager, FocusLayerPriority, Interactive} from '@/components/kit/focus';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {initialPlaybackControlsVisibility} from './playerControls';
import {PlayerControlsViewGrosso} from './PlayerControlsView.grosso';

const size = {width: 1600, height: 700};

/** Of a stream that has yet to begin nothing is known, and what belongs to it is not there. */
const Television = ({isPlaying = true, isAsked = false, isLive = true}) => (
  <FocusLayerManager>
    <FocusLayer style={size}>
      <PlayerControlsViewGrosso
        mediaOverlayVisible
        focusOnReady
        buttonsVisibility={{
          playback: {
            ...initialPlaybackControlsVisibility,
            restart: isPlaying,
            goToLive: !isLive,
            pausePlay: isPlaying,
            subtitles: isPlaying,
          },
          moreInfo: true,
          channelList: true,
        }}
        handlers={{}}
      />
    </FocusLayer>
    {isAsked && (
      <FocusLayer priority={FocusLayerPriority.ModalRegular} style={size}>
        <Interactive testID="answer" style={{width: 90, height: 90}} />
      </FocusLayer>
    )}
  </FocusLayerManager>
);

let view: Awaited<ReturnType<typeof mount>>;
// Vitest runs a function returned from beforeEach as a cleanup, so void makes sure that nothing is
// returned.
beforeEach(async () => void (view = await mount(<Television />)));
afterEach(() => view.unmount());

const expectFocus = (id: string) => vi.waitFor(() => expect(getFocusedID()).toBe(id));
/**
 * Flags left out take their defaults again, so show({}) means a running live stream without a
 * dialog, whatever was shown before.
 */
const show = async (props: Parameters<typeof Television>[0]) => {
  await view.update(<Television {...props} />);
  await settle();
};
const askAndReturn = async () => {
  await show({isAsked: true});
  await expectFocus('answer');
  press('Enter');
  await show({});
};

it('the focus is on pause again when the stream has begun for which another button was pressed', async () => {
  await expectFocus('button_play_pause');
  // Both rounds use the same mounted view. The first ends with the focus on pause, which is where
  // the second has to begin.
  for (const prepare of [settle, askAndReturn]) {
    await prepare();
    press('ArrowLeft');
    await expectFocus('button_restart');
    press('Enter');
    await show({isPlaying: false});
    // With isPlaying false, restart, pause and subtitles are gone, and these two are the buttons
    // that Television still shows. Either may hold the focus in the meantime.
    expect(getFocusedID()).toMatch(/moreinfo|channels_list/);
    await show({});
    await expectFocus('button_play_pause');
  }
});

it('the focus is on pause also when only the pressed button goes, with its dialog or after it', async () => {
  // Here pausePlay stays true throughout, so the effect on pausePlay in the view does not run. The
  // return to pause has to come from the focus settings of the row itself.
  for (const isAsked of [false, true]) {
    await show({isLive: false});
    await expectFocus('button_play_pause');
    press('ArrowLeft');
    press('ArrowLeft');
    await expectFocus('button_go_to_live');
    press('Enter');
    if (isAsked) {
      await show({isLive: false, isAsked});
      await expectFocus('answer');
      press('Enter');
      // isLive falls back to true, so the pressed button vanishes while the dialog is still open.
      await show({isAsked});
    }
    await show({});
    expect(getFocusedID()).toBe('button_play_pause');
  }
});

it('who has gone elsewhere stays there when a stream begins', async () => {
  press('ArrowLeft');
  press('Enter');
  await show({isPlaying: false});
  // This key press makes the new place the user's own choice, and that is what must keep the focus
  // from going back to pause.
  press('ArrowLeft');
  await settle();
  press('Enter');
  await show({});
  expect(getFocusedID()).toBe('button_moreinfo');

  // Also when it begins anew by itself, and he has been asked something there.
  await askAndReturn();
  await show({isPlaying: false});
  await show({});
  expect(getFocusedID()).toBe('button_moreinfo');

  // The stream ends and begins beneath an open dialog, which must keep the focus.
  await show({isPlaying: false, isAsked: true});
  await show({isAsked: true});
  expect(getFocusedID()).toBe('answer');
});
