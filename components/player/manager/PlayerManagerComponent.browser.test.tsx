/*
 * Checks what the component asks of the main player when the app goes to the background and
 * returns, and when its screen gains focus. The player's methods are mocks, so each test sets
 * media and wish by hand and then reads the recorded calls.
 */
import {expect, it} from 'vitest';
import {pass, setInBackground, setUpScreen} from '@/components/player/testing/setUpScreen';
import {DownloadObject} from '@/mw/downloads/DownloadObject';
import {createTitle} from '@/mw/playback/testing/testMedia';
import {Wish} from '@/mw/playback/Wish';
import {PlayerManagerComponent} from './PlayerManagerComponent';

const film = createTitle('film');
const download = new DownloadObject('download');

it.each([
  ['a film where it was interrupted, paused', film, true, [['film', {playRate: 0, position: 600}]]],
  ['a download too', download, true, [['download', {playRate: 0, position: 600}]]],
  ['nothing on a screen that plays nothing', film, false, []],
])('after the background starts %s', async (_name, source, enablePlayerStateRestoring, expected) => {
  const {main, render} = setUpScreen({configuration: {isLoginSessionRenewEnabled: false}});
  render(PlayerManagerComponent, {enablePlayerStateRestoring});
  main.media = film;
  // In the download row the player holds the film while the wish names the download, so the
  // expected start shows that the wish decides what comes back.
  main.wish = new Wish(source, 1, {position: 600});
  await setInBackground(true);
  expect(main.interrupt).toHaveBeenCalledOnce();
  await setInBackground(false);
  await pass();
  expect(main.start.mock.calls.map(([, started, parameters]) => [started?.id, parameters])).toEqual(expected);
});

it.each([true, false])('stops on appearing what the screen does not want: %s', async stopPlaybackOnAppear => {
  const {main, render, setFocused} = setUpScreen();
  // Focus is taken away before the render, so that gaining it afterwards is the appearance under
  // test.
  await setFocused(false);
  render(PlayerManagerComponent, {stopPlaybackOnAppear});
  await setFocused(true);
  expect(main.stop).toHaveBeenCalledTimes(Number(stopPlaybackOnAppear));
});
