import {zelvoAppState} from '@/foundation/core/appState';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {Timer} from '@/foundation/events';
import {mw} from '@/mw/mw';
import {asksAgain} from './asksAgain';

/** Milliseconds between two looks, however fast somebody zaps. */
const shortestPause = 3000;
/** Milliseconds between two looks while something plays on. */
const longestPause = 15 * DateUtils.msInMin;

const timer = new Timer();
const ask = asksAgain(() => !!mw.customer.currentProfile);
let lookedAt = -Infinity;

const look = (): void => {
  const {customer, players} = mw;
  if (!customer.currentProfile || customer.isAnonymous) return;
  lookedAt = Date.now();
  const {wish} = players.main;
  const isStillWatched = () => wish && wish === players.main.wish && zelvoAppState.currentState === 'active';
  timer.start(() => isStillWatched() && look(), longestPause);
  ask(() => customer.readSettings()).catch((error: unknown) =>
    Log.warn('newLimits', 'Limits that others have set may be missing', error),
  );
};

/**
 * Somebody is about to watch: what a parent has closed on another device meanwhile is to be closed here. Nobody waits
 * for the answer; what it closes stops when it comes.
 */
export const lookForNewLimits = (): void => {
  const age = DateUtils.getAge(lookedAt);
  if (age >= shortestPause) look();
  else timer.start(look, shortestPause - age);
};
