import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {setUpMainPlayer} from '@/components/player/testing/setUpMainPlayer';
import {Error} from '@/foundation/core/errors/Error';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {TestMedia} from '@/mw/playback/testing/setUpPlayback';
import {createChannel, createEvent, createTitle} from '@/mw/playback/testing/testMedia';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {installMw} from '@/testing/installMw';
import {DefaultPlaybackRestoreScheduler, PlaybackRestoreState} from './PlaybackRestoreScheduler';
import {TuneQueue} from './PlayerManager';
import {TuneNotifier} from './PlayerManagerNotifier';
import {PlayRateOverrideMode} from './PlayerPlaybackState';
import {DefaultPlayerStateManager} from './PlayerStateManager';
import type {TuneOptions} from './TuneRequest';

const clip = (id: string) => new TestMedia(id, undefined, {url: `http://cdn/${id}`});

function setUp() {
  const world = setUpMainPlayer();
  const notifier = new TuneNotifier();
  const queue = new TuneQueue(notifier);
  const heard: string[] = [];
  const tune = (media: MediaObject, options: TuneOptions = {}) =>
    queue.tune(media, PlayerViews.Zapper, options, (state, _request, error) =>
      heard.push(`${media.id} ${state}${error ? ' with error' : ''}`),
    );
  const states = new DefaultPlayerStateManager({player: world.main, playerManager: queue});
  return {...world, notifier, queue, heard, tune, states};
}

describe('the tune queue', () => {
  it.each([
    ['abc', ['a Accepted', 'b Accepted', 'c Accepted', 'a Completed', 'c Completed'], 'c'],
    ['aa', ['a Accepted', 'a Rejected', 'a Completed'], 'a'],
    ['aba', ['a Accepted', 'b Accepted', 'a Accepted', 'a Completed', 'a Completed'], 'a'],
  ])('ends the requests %s on the last one', async (ids, expected, playing) => {
    const {tune, queue, heard, main, notifier} = setUp();
    for (const id of ids) tune(clip(id));
    expect(notifier.tuning).toBe(true);
    await queue.awaitPendingTunes();
    expect(heard).toEqual(expected);
    expect(main.getCurrentMedia()?.id).toBe(playing);
    expect(notifier.tuning).toBe(false);
  });

  it('goes on after a failed start, and stops for a channel that the policy forbids', async () => {
    const {tune, queue, heard, main} = setUp();
    tune(new TestMedia('broken', undefined, {isPlayable: false}));
    tune(clip('a'));
    await queue.awaitPendingTunes();
    tune(createChannel({isAvailableByPolicy: false}));
    await queue.awaitPendingTunes();
    expect(heard.slice(2)).toEqual([
      'broken Completed with error',
      'a Completed',
      'c Accepted',
      'c UnavailableByPolicy',
    ]);
    expect(main.isPlayerActive()).toBe(false);
  });

  it('resumes when the last owner does', async () => {
    const {tune, queue, main} = setUp();
    tune(clip('a'));
    await queue.awaitPendingTunes();
    await queue.suspend('alert');
    await queue.suspend('check');
    await queue.resume('alert');
    expect(main.getParameters().playRate).toBe(0);
    await queue.resume('check');
    expect(main.getParameters().playRate).toBe(1);
  });

  it.each([true, false])('gives a channel back the sound that it had, muted: %s', async isMuted => {
    const {tune, queue, main} = setUp();
    tune(clip('a'));
    await queue.awaitPendingTunes();
    vi.spyOn(main, 'getCurrentMedia').mockReturnValue(createChannel());
    await main.setAudioMuted(isMuted);
    await queue.suspend('alert');
    expect(main.isAudioMuted()).toBe(true);
    await queue.resume('alert');
    expect(main.isAudioMuted()).toBe(isMuted);
  });
});

it('remembers the channel before the present one, whatever was played between', () => {
  const {queue} = setUp();
  const channels = ['a', 'b'].map(id => createChannel({id}));
  installMw({catalog: {getChannelById: wanted => channels.find(({id}) => id === wanted)}});
  const [a, b] = channels;
  const recalled = [a, b, createTitle('film'), b, createEvent('replay', 0, 1, {channelId: 'b'})].map(
    media => {
      queue.onTuned(media);
      return queue.getLastChannel()?.id;
    },
  );
  expect(recalled).toEqual([undefined, 'a', 'a', 'a', 'a']);
});

describe('restoring', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it('takes up a start past the queue that has failed, not the channel before it', async () => {
    const {tune, queue, states, main, player} = setUp();
    tune(clip('channel'));
    await queue.awaitPendingTunes();
    await main.stop();
    queue.noteStart(clip('film'), PlayerViews.Fullscreen, {position: 600});
    states.savePlayerState();
    await states.restorePlayerState(PlayRateOverrideMode.PauseIfAllowed);
    expect(player.playing).toMatchObject({url: 'http://cdn/film', viewId: PlayerViews.Fullscreen});
    expect(player.parameters.findLast(({url}) => url)).toMatchObject({position: 600, playRate: 0});
  });

  it.each([
    [ErrorType.NativePlayerError, 3, PlaybackRestoreState.Finished],
    [ErrorType.NativePlayerHdcpError, 0, PlaybackRestoreState.Idle],
  ])('after error %s tries %i times', async (type, tries, end) => {
    const {states} = setUp();
    const restore = vi.spyOn(states, 'restorePlayerState').mockRejectedValue(new Error(type));
    const scheduler = new DefaultPlaybackRestoreScheduler({playerStateManager: states, retryLimit: 3});
    scheduler.onPlayerError(new Error(type));
    scheduler.onPlayerError(new Error(type));
    await vi.advanceTimersByTimeAsync(300_000);
    expect(restore).toHaveBeenCalledTimes(tries);
    expect(scheduler.getState()).toBe(end);
  });
});
