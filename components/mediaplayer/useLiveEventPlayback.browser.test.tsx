import {act} from 'react';
import {expect, it, vi} from 'vitest';
import {PlaybackRestoreEvent, PlaybackRestoreState} from '@/components/player/manager/PlaybackKeeper';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {pass, setUpScreen} from '@/components/player/testing/setUpScreen';
import {DateUtils} from '@/foundation/core/dates/DateUtils';
import {MediaType} from '@/foundation/domain/mediaKinds';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {fake} from '@/testing/fake';
import {useLiveEventPlayback} from './useLiveEventPlayback';

function watch(timeLeft: number) {
  const screen = setUpScreen();
  const match = fake<LiveEventObject>({
    getType: () => MediaType.LiveEvent,
    end: new Date(Date.now() + timeLeft),
  });
  const hook = screen.render(useLiveEventPlayback, match);
  return {
    ...screen,
    fail: () =>
      act(() => PlayerManager.keeper.notify(PlaybackRestoreEvent.StateChange, PlaybackRestoreState.Waiting)),
    messages: () => ({
      wait: hook.current.renderWaitForLiveEventOverlay().props.visible,
      ended: hook.current.renderEarlyEndLiveEventOverlay().props.visible,
    }),
  };
}

it('asks to wait until the stream comes', async () => {
  const {fail, messages, emit, main} = watch(DateUtils.msInHour);
  fail();
  expect(messages()).toEqual({wait: true, ended: false});
  await emit(PlayerEvent.Ready);
  expect(messages()).toEqual({wait: false, ended: false});
  expect(main.stop).not.toHaveBeenCalled();
});

it('takes a failure in the last minute for the end', () => {
  const {fail, messages, main} = watch(59_000);
  fail();
  expect(messages()).toEqual({wait: false, ended: true});
  expect(main.stop).toHaveBeenCalled();
});

it('leaves at the end, also when that is further away than one timer reaches, and after a sleep', async () => {
  const month = 30 * 24 * DateUtils.msInHour;
  const {navigation} = watch(month);
  await pass(DateUtils.msInHour);
  expect(navigation.goBack).not.toHaveBeenCalled();
  vi.setSystemTime(Date.now() + month);
  await pass(DateUtils.msInMin + 1);
  expect(navigation.goBack).toHaveBeenCalledOnce();
});
