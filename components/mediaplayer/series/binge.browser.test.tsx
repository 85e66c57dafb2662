import '@/testing/platforms/stbbrowser';
import {act} from 'react';
import {flushSync} from 'react-dom';
import {expect, it, vi} from 'vitest';
import {press} from '@/components/kit/focus/testing/remoteControl';
import {makeEpisode} from '@/components/mediadetails/testing/madeMedia';
import type {CtaControls} from '@/components/mediaplayer/cta/useCtaOverlay';
import type {MediaOverlayProps} from '@/components/mediaplayer/overlay/MediaOverlayProps';
import {useOverlayWatching} from '@/components/mediaplayer/overlay/useOverlayWatching';
import {useMediaPlayerKeys} from '@/components/mediaplayer/useMediaPlayerKeys';
import {pass, setUpScreen} from '@/components/player/testing/setUpScreen';
import {doNothing} from '@/foundation/core/functions/values';
import {AppRoutes} from '@/foundation/ui/routes';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {createAsyncIteratorFromArray} from '@/mw/model/pageIterators';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {fake} from '@/testing/fake';
import {BingeWatchingState} from './bingeState';
import {useBingeControls} from './useBingeControls';

const [first, second] = [makeEpisode(1, 1), makeEpisode(1, 2)];
const third = makeEpisode(1, 3);
const unbought = makeEpisode(1, 2, {isPlayAllowed: () => false});

async function watch(
  source: TitleObject,
  {next = second, isPurchaseAllowed = true, prevScreen = '', secondsBeforeEnd = 30} = {},
) {
  const screen = setUpScreen(
    {
      configuration: {
        showBingeWatchBeforeEndInSeconds: secondsBeforeEnd,
        isLazyEntitlementCheckEnabled: true,
        isPurchaseAllowed,
      },
      catalog: {
        getEpisodeById: async () => next,
        getSeriesEpisodesById: () => createAsyncIteratorFromArray([first, second]),
      },
    },
    {prevScreen},
  );
  screen.main.media = source;
  const startPlayback = vi.fn<MediaOverlayProps['startPlayback']>(async () => {});
  const hide = vi.fn();
  const player = screen.render(() => {
    const binge = useBingeControls(source);
    const overlay = {isShown: true, show: doNothing, hide};
    useMediaPlayerKeys({
      handlers: {},
      overlay,
      isModalVisible: false,
      paused: false,
      binge,
      cta: fake<CtaControls>({}),
    });
    const props = {
      source,
      binge,
      startPlayback,
      hide,
      handlers: {},
      contentLocation: undefined,
      ctaPlaybackRunning: false,
    };
    return {...binge, ...useOverlayWatching(fake<MediaOverlayProps>(props))};
  }, undefined);
  await pass();
  await pass();

  /** Answers whether the offer is open there. */
  const reach = async (position: number) => {
    await screen.emit(PlayerEvent.PositionChanged, {position, beginPosition: 0, endPosition: 1000});
    return player.current.bingeActive;
  };
  const started = () =>
    startPlayback.mock.calls.map(([request]) => [request.source?.id, request.waitForPostroll]);
  return {...screen, player, hide, reach, started};
}

it('offers the next episode in the last half minute, until Back turns it down', async () => {
  const {reach, hide} = await watch(first);
  expect([await reach(969), await reach(970), await reach(500), await reach(980)]).toEqual([
    false,
    true,
    false,
    true,
  ]);
  act(() => press('Escape'));
  expect(await reach(990)).toBe(false);
  expect(hide).not.toHaveBeenCalled();
});

it.each([
  ['after the last episode', second, {}, false],
  ['what can be bought', first, {next: unbought}, true],
  ['what cannot be had', first, {next: unbought, isPurchaseAllowed: false}, false],
])('the offer of %s', async (_name, source, options, isOpen) => {
  expect(await (await watch(source, options)).reach(990)).toBe(isOpen);
});

it.each([
  ['by itself', false],
  ['after the closing ads, when asked to', true],
])('starts the next episode once: %s', async (_name, isAsked) => {
  const {player, reach, emit, started} = await watch(first);
  await reach(990);
  if (isAsked) act(() => player.current.detailButtonsHandlers.onWatch(second));
  await emit(PlayerEvent.EndOfContent, {media: first});
  await emit(PlayerEvent.EndOfContent, {media: first});
  expect(started()).toEqual([[second.id, isAsked]]);
});

it.each([
  [AppRoutes.MediaDetail, 1, 0],
  [AppRoutes.Home, 0, 1],
])('leaves the last episode, opened from %s, for its details', async (prevScreen, backs, replacements) => {
  const {emit, navigation} = await watch(second, {prevScreen});
  await emit(PlayerEvent.EndOfContent, {media: second});
  expect([navigation.goBack.mock.calls.length, navigation.dispatch.mock.calls.length]).toEqual([
    backs,
    replacements,
  ]);
});

it('leaves an episode for its details where there is no binge watching', async () => {
  const {reach, emit, started, navigation} = await watch(first, {secondsBeforeEnd: 0});
  expect(await reach(1000)).toBe(false);
  await emit(PlayerEvent.EndOfContent, {media: first});
  expect(started()).toEqual([]);
  expect(navigation.dispatch).toHaveBeenCalledOnce();
});

it('offers the next episode again, whatever was declined in the one before', async () => {
  const catalog = {
    getSeriesEpisodesById: () => createAsyncIteratorFromArray([first, second, third]),
  };
  const configuration = {showBingeWatchBeforeEndInSeconds: 30, isLazyEntitlementCheckEnabled: false};
  const screen = setUpScreen({catalog, configuration});
  const player = screen.render(useBingeControls, first);
  await pass();
  act(() => player.current.setBingeState(BingeWatchingState.Cancelled));
  // React keeps what changes nothing for the next change, which may be more urgent.
  for (let report = 0; report < 3; report++) act(() => player.current.setBingeState(state => state));
  act(() => flushSync(() => player.rerender(second)));
  await pass();
  expect(player.current.bingeState).toBe(BingeWatchingState.WaitingForEpisodeEnd);
});
