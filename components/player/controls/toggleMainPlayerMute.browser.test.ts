/*
 * Drives a real Sound on a video element through a refused start and two clicks, with the main
 * player stubbed.
 */
import {expect, it, vi} from 'vitest';
import {userEvent} from 'vitest/browser';
import {Sound} from '@/platform/player/Sound';
import {installMw} from '@/testing/installMw';
import {toggleMainPlayerMute} from './toggleMainPlayerMute';

it('the click that lets out a sound held back by the browser does not mute it; the next one does', async () => {
  const element = document.createElement('video');
  const refusal = new DOMException('Not yet', 'NotAllowedError');
  vi.spyOn(element, 'play').mockResolvedValue().mockRejectedValueOnce(refusal);
  const sound = new Sound(element);
  const setAudioMuted = vi.fn(async (mute: boolean) => sound.change({mute}));
  // isAudioMuted answers false throughout, so a click either returns early or asks for mute.
  installMw({players: {main: {isAudioMuted: () => false, setAudioMuted}}});
  const button = document.createElement('button');
  button.textContent = 'speaker';
  button.addEventListener('click', toggleMainPlayerMute);
  document.body.append(button);

  await sound.play();
  expect(element.muted).toBe(true);
  await userEvent.click(button);
  expect(element.muted).toBe(false);
  // The clock now stands half a second on, so the second click no longer falls just after the
  // release.
  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 500);
  await userEvent.click(button);
  expect(element.muted).toBe(true);
});
