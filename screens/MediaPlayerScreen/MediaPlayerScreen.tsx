/*
 * Gets what to play from `usePlayerSource` and shows a spinner, a failure notice or the player for
 * it. The player is mounted just while the screen is focused, so a return mounts a new one, which
 * learns from `getStartPosition` where to begin. That answer draws on the route's position and on
 * `reached`, which `onPosition` keeps up to date from the events of the main player.
 */
import {useRef} from 'react';
import {ActivityIndicator, StyleSheet} from 'react-native';
import {STBMenuState} from '@/components/kit/contexts';
import {constColors} from '@/components/kit/styling/colors';
import {DetailsNotAvailable} from '@/components/mediadetails/DetailsNotAvailable';
import {useInterruption} from '@/components/mediaplayer/cta/useCtaOverlay';
import {MediaPlayer} from '@/components/mediaplayer/MediaPlayer';
import {toMedia, type PlayerSource} from '@/components/mediaplayer/PlayerSource';
import type {MediaPlayerParams, ScreenProps} from '@/components/navigation/routeParams';
import {PlayerControlsView} from '@/components/player/controls/PlayerControlsView';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {MediaType} from '@/foundation/domain/mediaKinds';
import {useEffectOnce, useEventListener, useIsScreenFocused, useNavigation} from '@/foundation/hooks';
import {useRouteParams} from '@/foundation/hooks/navigation';
import {mw} from '@/mw/mw';
import type {StartPlace} from '@/mw/playback/PlaybackParameters';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PositionChange} from '@/mw/playback/PlayerEvents';
import {usePlayerSource} from './usePlayerSource';

/**
 * Types that are not listed get the general test id below; a `testID` given as a prop goes before
 * both.
 */
const testIDs: Partial<Record<MediaType, string>> = {
  [MediaType.Recording]: 'screen_pvr_player',
  [MediaType.Title]: 'screen_vod_player',
};

/** Plays one title, recording, download or live event on the whole screen. */
export function MediaPlayerScreen({testID}: Partial<ScreenProps> & {testID?: string}) {
  const {main} = mw.players;
  const navigation = useNavigation();
  const params = useRouteParams<MediaPlayerParams>();
  const {isScreenFocused} = useIsScreenFocused();
  const {source, hasFailed} = usePlayerSource(params);
  // The route's type comes first because it is known before the source has been loaded, so the
  // test id is already right while the spinner shows.
  const type = params.sourceType ?? source?.getType();
  const interruption = useInterruption();
  useEffectOnce(() => void PlayerControlsView.preload());

  // The route's position counts until it is reached. Then who returns from a screen above the player goes on where he
  // was, and who reloads the page, from the bookmark.
  const reached = useRef<{source: PlayerSource; position: number | undefined}>(undefined);
  const onPosition = ({position, ad}: PositionChange) => {
    // The main player may still be playing what an earlier screen started, and an ad has a
    // position of its own. Storing either would make a return to this source begin at the wrong
    // place.
    if (ad || !source || main.getCurrentMedia() !== toMedia(source)) return;
    reached.current = {source, position};
    // Clearing the route's position makes this condition false, so later events leave the route
    // alone.
    if (params.position !== undefined) navigation?.setParams({position: undefined});
  };
  useEventListener(PlayerEvent.PositionChanged, onPosition, main, isScreenFocused);
  // With a position of 120 in the route the first start is at 120. Playback then reports, say,
  // 121: the route's value is cleared, and a return from another screen starts at 121. A position
  // of 0 counts as a position too, since just undefined is passed over.
  const getStartPosition = (): StartPlace => {
    // This comes first, so a live event ignores a position in the route.
    if (type === MediaType.LiveEvent) return 'live';
    if (params.position !== undefined) return params.position;
    // A position is good for the very source that it was reached in; after a change of source the
    // bookmark decides.
    return (reached.current?.source === source ? reached.current?.position : undefined) ?? 'bookmark';
  };

  return (
    <ZelvoScreen
      testID={testID ?? (type && testIDs[type]) ?? 'screen_media_player'}
      menuState={STBMenuState.Hidden}
      // Nothing is going to replace what the screen before has left playing.
      stopPlaybackOnAppear={!source && hasFailed}
      enablePlayerStateRestoring
      popStackOnBack
    >
      {!source && !hasFailed && (
        <ActivityIndicator size="large" color={constColors.white} style={StyleSheet.absoluteFill} />
      )}
      {!source && hasFailed && isScreenFocused && (
        <DetailsNotAvailable onClose={() => navigation?.goBack()} />
      )}
      {source && isScreenFocused && (
        <MediaPlayer
          source={source}
          getStartPosition={getStartPosition}
          contentLocation={params.contentLocation}
          interruption={interruption}
          fullScreen={params.fullScreen}
          onScreenModeAdjusted={() => params.fullScreen && navigation?.setParams({fullScreen: undefined})}
        />
      )}
    </ZelvoScreen>
  );
}

export default MediaPlayerScreen;
