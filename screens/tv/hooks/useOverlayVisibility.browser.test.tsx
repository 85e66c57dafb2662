import {act} from 'react';
import {expect, it} from 'vitest';
import {pass, setUpScreen} from '@/components/player/testing/setUpScreen';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {useOverlayVisibility} from './useOverlayVisibility';

async function pause() {
  const screen = setUpScreen();
  const overlay = screen.render(useOverlayVisibility, {});
  await screen.emit(PlayerEvent.ParametersChanged, {playRate: 0});
  return {...screen, overlay};
}

it('stays for a pause although another hold ends, and for the full time after it', async () => {
  const {overlay, emit} = await pause();
  act(() => overlay.current.setHidePrevented('progressBar', true));
  act(() => overlay.current.setHidePrevented('progressBar', false));
  act(() => overlay.current.setHidePrevented('payPerView', false));
  await pass(60_000);
  await emit(PlayerEvent.ParametersChanged, {playRate: 1});
  await pass(4999);
  expect(overlay.current.overlayVisible).toBe(true);
  await pass(1);
  expect(overlay.current.overlayVisible).toBe(false);
});

it('lets the viewer hide it during a pause', async () => {
  const {overlay} = await pause();
  act(overlay.current.hideOverlay);
  expect(overlay.current.overlayVisible).toBe(false);
});
