/*
 * Checks how time-shifted television leaves a programme, be it by a skip, a button, its end or an
 * error, and how a fast channel leaves its gap. Most cases start from watch, which renders the
 * control handlers together with the end-of-content handler and notes in one list what they would
 * play. The cases for errors and fast channels render their own hooks. Where a handler returns no
 * promise, pass is awaited before the result is compared.
 */
import {expect, it, vi} from 'vitest';
import {pass, setUpScreen} from '@/components/player/testing/setUpScreen';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {doNothing} from '@/foundation/core/functions/values';
import {ContentType} from '@/foundation/domain/mediaKinds';
import {createTimespans, EPGTimespan} from '@/mw/catalog/EPGTimespan';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {PlayerError} from '@/mw/playback/PlayerError';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {createChannel, createEvent} from '@/mw/playback/testing/testMedia';
import {useEndOfContentHandler} from './timeShiftEnds';
import {useFastChannelPlaybackHandler} from './useFastChannelPlaybackHandler';
import {usePlayerErrorHandlers} from './usePlayerErrorHandlers';
import {useTvPlayerControlsHandlers} from './useTvPlayerControlsHandlers';

const channel = createChannel();

/** A programme that is on now, watched time-shifted. */
function watch(getNeighbour: () => Promise<EventObject> = async () => createEvent('neighbour', 0, 1)) {
  // The same function answers for the next and the previous event, so the id alone does not tell
  // which way a handler went.
  const screen = setUpScreen({
    configuration: {playbackRewindSkips: [10]},
    catalog: {getChannelById: () => channel, getNextEvent: getNeighbour, getPreviousEvent: getNeighbour},
  });
  // In seconds: the programme began 600 ago and ends 600 from now, so half of it can have been
  // watched.
  const now = Date.now() / 1000;
  const event = createEvent('news', now - 600, now + 600);
  Object.assign(screen.main, {media: event, contentType: ContentType.TSTV});
  // Holds the order of the calls as well as their targets: live for the channel, the id for an
  // event, and a mark of its own when the next tune is to start near the end.
  const played: string[] = [];
  // The viewer refuses unless a test says otherwise.
  const showGoToLivePopup = vi.fn(async () => false);

  const {current} = screen.render(() => {
    const handlers = useTvPlayerControlsHandlers({
      tune: doNothing,
      playerLanguageController: {current: null},
      mayPause: true,
      currentEvent: event,
      recordHandler: doNothing,
      showOverlay: doNothing,
      showGoToLivePopup,
      updateCurrentChannel: async () => void played.push('live'),
      // Running beforePlay first puts whatever it notes ahead of the id.
      updateCurrentEvent: ({id}, beforePlay) => {
        beforePlay?.();
        played.push(id);
      },
      triggerReverseBingeOnNextTune: () => played.push('near the end of'),
    });
    return {...handlers, ...useEndOfContentHandler(handlers)};
  }, undefined);
  return {...screen, handlers: current, event, played, showGoToLivePopup};
}

// With skips of 10 seconds, 592 would lead to 602, past the end at 600, so the channel is tuned
// live. From 300 the skip ends at 310, within the programme, and the player merely gets the
// command.
it.each([
  [592, ['live'], []],
  [300, [], [{skip: 10}]],
])('skips on from second %i of 600', async (position, expected, commands) => {
  const {main, handlers, played} = watch();
  main.parameters = {position, endPosition: 600};
  handlers.skipForwardHandler?.();
  await pass();
  expect([played, main.changeParameters.mock.calls.flat()]).toEqual([expected, commands]);
});

it('goes live by the button only when the viewer agrees', async () => {
  const {handlers, played, showGoToLivePopup} = watch();
  // The popup still answers false here, so the list must stay empty; only the second press, after
  // the answer has changed, goes live.
  handlers.goToLiveHandler?.(true);
  await pass();
  expect(played).toEqual([]);
  showGoToLivePopup.mockResolvedValue(true);
  handlers.goToLiveHandler?.(true);
  await pass();
  expect(played).toEqual(['live']);
});

it('goes to the end of the programme before this one', async () => {
  const {handlers, played} = watch();
  handlers.goToPreviousEvent?.();
  await pass();
  expect(played).toEqual(['near the end of', 'neighbour']);
});

// The first event lies in 1970, so it has begun and can be replayed. The second fails on hasTstv
// and the third on its start, a minute ahead. The rejected lookup is caught, and like the two
// refusals it ends in live.
it.each([
  ['one that can be replayed', async () => createEvent('next', 0, 1), 'next'],
  ['one that cannot', async () => createEvent('next', 0, 1, {hasTstv: false}), 'live'],
  ['one that has not begun', async () => createEvent('next', Date.now() / 1000 + 60, 5e9), 'live'],
  ['a failure', () => Promise.reject(new TypeError('down')), 'live'],
])('at the end, followed by %s', async (_name, getNext, expected) => {
  const {handlers, event, played} = watch(getNext);
  await handlers.onEndOfContent({media: event});
  expect(played).toEqual([expected]);
});

it('goes on in the small picture, while another screen is in front', async () => {
  const {handlers, event, played, setFocused} = watch();
  // The end handler does not ask for the focus, so losing it must not stop the next programme.
  await setFocused(false);
  await handlers.onEndOfContent({media: event});
  expect(played).toEqual(['neighbour']);
});

it('goes on where the buffer that ends has run on into the next programme', async () => {
  const next = createEvent('next', 0, 1);
  const {main, handlers, event, played} = watch(async () => next);
  // The player already holds the next programme while the end is reported for the earlier one. The
  // handler compares the player's media before and after its lookup, not with the ended event, so
  // this does not pass for a choice of the viewer.
  main.media = next;
  await handlers.onEndOfContent({media: event});
  expect(played).toEqual(['next']);
});

it('restarts the programme that is watched on the channel, not the one on air', async () => {
  const {main, handlers, played} = watch();
  // The player now holds the channel itself, so the programme to restart can only come from
  // currentEvent, which is still news.
  Object.assign(main, {media: channel, contentType: ContentType.NPLTV});
  handlers.restartHandler?.();
  await pass();
  expect(played).toEqual(['news']);
});

// An end at 5e9 seconds lies far ahead, so the programme is on air; an end at 1 passed in 1970.
it.each([
  ['shows the channel in place of a programme on air', 5e9, ['c']],
  ['stays with the message for one that is over', 1, []],
])('%s that the operator no longer knows', (_what, end, tuned) => {
  const {render} = setUpScreen({catalog: {getChannelById: () => channel}});
  const tuneChannel = vi.fn(async (_channel: ChannelObject) => {});
  const recoveries = render(usePlayerErrorHandlers, {channels: [], tuneChannel}).current;
  const event = createEvent('moved', 0, end);
  const guide = new EPGTimespan('k', channel);
  // The event has to be in a timespan of its channel, so that the test can see that timespan's
  // retrieved date being set back.
  guide.fill([event]);
  createTimespans(channel).set('k', guide);
  const error = new PlayerError(ErrorType.PlaybackSessionNoContent, '', undefined, undefined, event);
  recoveries[error.type]?.(error);
  // It is read anew.
  expect(guide.retrieved).toEqual(new Date(0));
  expect(tuneChannel.mock.calls.map(([{id}]) => id)).toEqual(tuned);
});

it('tunes a fast channel anew when a programme ends its gap', async () => {
  const {render, emit} = setUpScreen();
  const tune = vi.fn();
  const fast = createChannel({isFast: true});
  const handler = render(useFastChannelPlaybackHandler, {channel: fast, tune});
  await emit(PlayerEvent.FastChannelInitialized);
  // An update without an event opens the gap but must not tune; the one with an event further down
  // closes it and tunes exactly once.
  await emit(PlayerEvent.MediaUpdate);
  expect([handler.current.inEpgGap, tune.mock.calls]).toEqual([true, []]);
  await emit(PlayerEvent.MediaUpdate, {event: createEvent('trains', 0, 1)});
  expect(tune).toHaveBeenCalledExactlyOnceWith({media: fast, params: {retune: true}});
  // The gap belongs to the channel it was found on and must not be carried over to another.
  handler.rerender({channel: createChannel({id: 'other'}), tune});
  expect(handler.current.inEpgGap).toBe(false);
});
