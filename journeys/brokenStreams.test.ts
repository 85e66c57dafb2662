/*
 * Plays a film whose fragments are damaged on their way, once in each of the desktop browsers, and
 * expects it to reach its end without an error or a step back. `damageFragments` replaces `fetch`
 * before the scripts of the page run. Listeners on the main player write what it tells into
 * globals of the page, which the test waits on and reads together at the end.
 */
import {expect, it} from 'vitest';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {desktopBrowsers} from './support/browsers';
import {useApplication} from './support/useApplication';

declare global {
  /** What the main player has told of the film. */
  var places: number[];
  var errors: unknown[];
  var isOver: boolean;
  var damaged: number;
}

const application = useApplication();

/** Of ten fragments one comes cut off, garbled, or is a portal's page. */
const damageFragments = () => {
  const {fetch} = window;
  let fragments = 0;
  globalThis.damaged = 0;
  const ways = [
    (bytes: Uint8Array<ArrayBuffer>) => bytes.slice(0, bytes.length / 2),
    (bytes: Uint8Array<ArrayBuffer>) =>
      bytes.map((byte, index) => (index > 1200 ? byte ^ (index % 251) : byte)),
    () => new TextEncoder().encode('<!DOCTYPE html><title>Sign in</title>'),
  ];
  window.fetch = async (...request) => {
    const response = await fetch(...request);
    // Other responses than `.m4s` return before the increment and so do not count: of the
    // fragments, the 10th, 20th, 30th and so on go further.
    if (!response.url.endsWith('.m4s') || ++fragments % 10 > 0) return response;
    // For these `damaged` is 0, 1 and 2, so they are cut, garbled and replaced in turn; the fourth
    // is cut again.
    const damage = ways[damaged++ % ways.length];
    return new Response(damage?.(new Uint8Array(await response.arrayBuffer())));
  };
};

it.each(desktopBrowsers)(
  'a film whose every tenth fragment comes damaged is watched to its end, in %s',
  async browserName => {
    const visit = await application.open({
      browserName,
      before: ({page}) => page.addInitScript(damageFragments),
    });
    await visit.signInAsAnna();
    // The function runs in the page and cannot reach the imports of this module, so the names of
    // the events go along as an argument.
    await visit.page.evaluate(
      ({place, error, end}) => {
        Object.assign(globalThis, {places: [], errors: [], isOver: false});
        const {main} = mw.players;
        main.on(place, ({position = 0}) => void places.push(position));
        main.on(error, failure => void errors.push(String(failure)));
        main.on(end, () => (globalThis.isOver = true));
      },
      {
        place: PlayerEvent.PositionChanged as const,
        error: PlayerEvent.Error as const,
        end: PlayerEvent.EndOfContent as const,
      },
    );
    const untilAt = (wanted: number) =>
      visit.page.waitForFunction(place => (places.at(-1) ?? 0) > place, wanted, {timeout: 60_000});

    await visit.goTo('/home/mediaPlayer?id=movie-002&sourceType=Title&position=600');
    await untilAt(615);
    const {duration = 0} = await visit.page.evaluate(() => mw.players.main.getParameters());
    await visit.page.evaluate(position => mw.players.main.changeParameters({position}), duration - 15);
    await visit.page.waitForFunction(() => isOver, undefined, {timeout: 60_000});

    const told = await visit.page.evaluate(() => ({places, errors, damaged}));
    expect(told.errors).toEqual([]);
    // At least three, so that each of the ways has had its turn.
    expect(told.damaged).toBeGreaterThan(2);
    // Each place is compared with the one before it, the first with 600, where the film was asked
    // to start; half a second back is let pass.
    expect(told.places.filter((place, index) => place < (told.places[index - 1] ?? 600) - 0.5)).toEqual([]);
  },
);
