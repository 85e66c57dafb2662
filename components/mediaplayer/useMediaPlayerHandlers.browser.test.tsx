import {expect, it, vi} from 'vitest';
import {pass, setUpScreen} from '@/components/player/testing/setUpScreen';
import {createTitle} from '@/mw/playback/testing/testMedia';
import {Wish} from '@/mw/playback/Wish';
import {useMediaPlayerHandlers} from './useMediaPlayerHandlers';

it.each([
  [
    'begins a film again that was over when the background closed it',
    true,
    [['film', {playRate: 1, position: 'beginning'}]],
  ],
  ['leaves one to its next try that could not be started', false, []],
])('%s', async (_name, hasEnded, expected) => {
  const {main, render} = setUpScreen();
  main.wish = Object.assign(new Wish(createTitle('film'), 1, {position: 600}), {hasEnded});
  const handlers = render(useMediaPlayerHandlers, {
    languages: {current: null},
    isOverlayShown: true,
    showOverlay: vi.fn(),
    refreshPaused: vi.fn(),
    openMoreActions: vi.fn(),
    share: vi.fn(),
  });
  handlers.current.restartHandler();
  await pass();
  expect(main.start.mock.calls.map(([, source, parameters]) => [source?.id, parameters])).toEqual(expected);
});
