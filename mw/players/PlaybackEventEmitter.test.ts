import {expect, it, vi} from 'vitest';
import {deviceEvents} from '@/platform/deviceEvents';
import {PlaybackEventEmitter} from './PlaybackEventEmitter';

it('hands events to the player they name, always of the latest players', () => {
  const createPlayers = () => ({main: {handleEvent: vi.fn()}, audio: {handleEvent: vi.fn()}});
  const [first, second] = [createPlayers(), createPlayers()];
  const emit = (playerType: string) => deviceEvents.emit('playbackEvent', {playerType, streamId: '1'});

  const router = PlaybackEventEmitter.getInstance();
  emit('main');
  router.setPlayers(first);
  emit('audio');
  PlaybackEventEmitter.getInstance().setPlayers(second);
  emit('main');
  emit('toString');
  const calls = [first.main, first.audio, second.main, second.audio].map(
    ({handleEvent}) => handleEvent.mock.calls.length,
  );
  expect(calls).toEqual([0, 1, 1, 0]);
  expect(second.main.handleEvent).toHaveBeenCalledWith({playerType: 'main', streamId: '1'});

  router.uninitialize();
  emit('main');
  expect(second.main.handleEvent).toHaveBeenCalledOnce();
  expect(PlaybackEventEmitter.getInstance()).not.toBe(router);
});
