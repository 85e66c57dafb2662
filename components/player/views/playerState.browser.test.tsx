/*
 * Feeds player events and waiting times to usePlayerBuffering and notes its value after each step.
 */
import {expect, it} from 'vitest';
import {pass, setUpScreen} from '@/components/player/testing/setUpScreen';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {usePlayerBuffering} from './playerState';

it('shows the first filling at once, and a stall only after two seconds', async () => {
  const {render, emit} = setUpScreen();
  const spinner = render(usePlayerBuffering, undefined);
  const seen: boolean[] = [];
  for (const step of [
    'Buffering',
    'Buffered',
    'Buffering',
    1900,
    'Buffering',
    100,
    'Buffered',
    5000,
  ] as const) {
    // The second stall starts the two seconds. Another Buffering at 1900 does not restart them, so
    // 100 more bring the spinner.
    await (typeof step === 'number' ? pass(step) : emit(PlayerEvent[step]));
    seen.push(spinner.current);
  }
  expect(seen).toEqual([true, false, false, false, false, true, false, false]);
});
