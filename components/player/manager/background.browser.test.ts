/*
 * Runs a tune queue and a state manager over a test player while the page is hidden and shown at
 * different moments. `watch` builds them and makes the first choice; the tests then choose, stop
 * or restore, and compare the addresses the player has opened. Between them they cover starts that
 * wait for the page, are replaced there, or are called off.
 */
import {afterEach, expect, it} from 'vitest';
import {setUpMainPlayer} from '@/components/player/testing/setUpMainPlayer';
import {setInBackground} from '@/components/player/testing/setUpScreen';
import {TestMedia} from '@/mw/playback/testing/setUpPlayback';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {TuneQueue} from './PlayerManager';
import {TuneNotifier} from './PlayerManagerNotifier';
import {PlayRateOverrideMode} from './PlayerPlaybackState';
import {DefaultPlayerStateManager} from './PlayerStateManager';

/**
 * Each clip has its own address, by which `player.opened` tells the choices apart.
 */
const clip = (id: string) => new TestMedia(id, undefined, {url: `http://cdn/${id}`});

// The page is common to all tests, so one that ends hidden, or fails there, must not leave the
// next one hidden.
afterEach(() => setInBackground(false));

function watch(id: string) {
  const world = setUpMainPlayer();
  const queue = new TuneQueue(new TuneNotifier());
  const states = new DefaultPlayerStateManager({player: world.main, playerManager: queue});
  const choose = (wanted: string) => queue.tune(clip(wanted), PlayerViews.Zapper);
  const settle = () => new Promise(resolve => setTimeout(resolve, 50));
  // Not awaited, so a test can still step in before this start is done.
  choose(id);
  return {...world, queue, states, choose, settle};
}

it.each([
  {moment: 'before the first start', hides: 0},
  {moment: 'while the first one plays', hides: 1},
  {moment: 'before the last choice', hides: 2},
])('plays nothing unseen, and on the return what was chosen last: hidden $moment', async ({hides}) => {
  if (hides === 0) await setInBackground(true);
  const {player, queue, states, choose, settle} = watch('first');
  for (const [index, choice] of ['second', 'third'].entries()) {
    // As long as the page is visible each tune is awaited; once it is hidden only time passes.
    // With `hides` at 1, 'first' is opened, the page is hidden, and 'second' and 'third' are both
    // chosen unseen.
    await (index < hides ? queue.awaitPendingTunes() : settle());
    if (hides === index + 1) {
      await setInBackground(true);
      await states.stopPlayer();
    }
    choose(choice);
  }
  await settle();
  const openedBefore = player.opened.length;
  // `hides` is also the number of clips chosen, and so opened, before the page was hidden.
  expect([player.playing, openedBefore]).toEqual([undefined, hides]);
  // What was saved when the page was hidden is no longer what he wants.
  expect(states.getSavedPlayerState()).toBeUndefined();

  await setInBackground(false);
  await queue.awaitPendingTunes();
  // Looks only at what was opened after the return: 'second' must not turn up when it was chosen
  // unseen and then replaced.
  expect(player.opened.slice(openedBefore)).toEqual(['http://cdn/third']);
});

it('saves what was chosen last, though the player still holds what was played before', async () => {
  const {queue, states, choose} = watch('first');
  await queue.awaitPendingTunes();
  choose('second');
  // Saved without waiting for the tune, so the state has to come from the queue's last start and
  // not from the player.
  states.savePlayerState();
  expect(states.getSavedPlayerState()?.media.id).toBe('second');
});

it('takes up a start that a short look elsewhere has called off', async () => {
  const {main, player, queue, states, settle} = watch('film');
  await setInBackground(true);
  // Left pending on purpose: the page returns and the restore is asked for before this stop has
  // been awaited.
  const stop = states.stopPlayer();
  await setInBackground(false);
  expect(main.isPlayerActive()).toBe(false);
  await states.restorePlayerState(PlayRateOverrideMode.PauseIfAllowed);
  await stop;
  await queue.awaitPendingTunes();
  await settle();
  expect(player.playing?.url).toBe('http://cdn/film');
});

it('forgets in the background what is called off there', async () => {
  await setInBackground(true);
  const {main, player, settle} = watch('film');
  await settle();
  // Stops a start that is still waiting for the page, so the return must open nothing.
  await main.stop();
  await setInBackground(false);
  await settle();
  expect([player.opened, main.isPlayerActive()]).toEqual([[], false]);
});
