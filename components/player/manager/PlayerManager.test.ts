import {describe, expect, it, vi} from 'vitest';
import {setUpMainPlayer} from '@/components/player/testing/setUpMainPlayer';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {TestMedia} from '@/mw/playback/testing/setUpPlayback';
import {createChannel, createEvent, createTitle} from '@/mw/playback/testing/testMedia';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {installMw} from '@/testing/installMw';
import {TuneQueue} from './PlayerManager';
import {TuneNotifier} from './PlayerManagerNotifier';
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
  return {...world, notifier, queue, heard, tune};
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
    await queue.awaitPendingTunes();
    tune(clip('a'));
    await queue.awaitPendingTunes();
    tune(createChannel({isAvailableByPolicy: false}));
    await queue.awaitPendingTunes();
    expect(heard).toEqual([
      'broken Accepted',
      'broken Completed with error',
      'a Accepted',
      'a Completed',
      'c Accepted',
      'c UnavailableByPolicy',
    ]);
    expect(main.isPlayerActive()).toBe(false);
  });

  it('resumes when the last owner does', async () => {
    const {tune, queue, main, player} = setUp();
    tune(clip('a'));
    await queue.awaitPendingTunes();
    await queue.suspend('alert');
    await queue.suspend('check');
    // Else it would go on within an ad that must be watched.
    expect(player.parameters.at(-1)).toMatchObject({playRate: 0, mute: true, ignoreBookmark: true});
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
