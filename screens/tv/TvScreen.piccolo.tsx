/*
 * Builds the television screen for touch devices from a lineup and a player location, both read in
 * the outer container. The container settles the case of an empty lineup and wraps the rest, so
 * that it can go on rendering off screen while the picture floats. Inside, the location decides
 * the orientation, the header, whether the player is drawn and through which portal.
 */
import {memo} from 'react';
import {ViewMode} from '@/components/kit/navigation/ViewMode';
import type {TvScreenParams} from '@/components/mediadetails/launcher/PlaybackLaunchRequest';
import {TvBottomOverlayPage} from '@/components/mediadetails/launcher/tvScreenModes';
import type {ScreenProps} from '@/components/navigation/routeParams';
import {NoChannelsAvailableScreen} from '@/components/player/errors/NoChannelsAvailableScreen';
import {ScreenPortal} from '@/components/player/fullScreen/ScreenPortal';
import {DeferredMount} from '@/components/screen/DeferredMount';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useRouteParams} from '@/foundation/hooks/navigation';
import {OffScreenView} from '@/foundation/hooks/OffScreenView';
import {useChannels, type Channels} from './hooks/useChannels';
import {PlayerBlock} from './piccolo/PlayerBlock';
import {PortraitBlock} from './piccolo/PortraitBlock';
import {usePlayerLocation, type PlayerLocation} from './piccolo/usePlayerLocation';
import {useTouchTv} from './piccolo/useTouchTv';

/**
 * A view mode that is missing here, such as the default ChannelsGrid, gives undefined, and
 * PortraitBlock is then told no page.
 */
const pagesOfViewModes: Partial<Record<ViewMode, TvBottomOverlayPage>> = {
  [ViewMode.OneChannelEpg]: TvBottomOverlayPage.OneChannelEpg,
  [ViewMode.Epg]: TvBottomOverlayPage.EPG,
};

interface Props extends Partial<Pick<ScreenProps, 'screen'>> {
  /**
   * Wins over the view mode of the route: with EPG given here, a route that asks for OneChannelEpg
   * still opens EPG.
   */
  bottomOverlayPage?: TvBottomOverlayPage | undefined;
}

function TvScreenPiccolo({
  screen,
  bottomOverlayPage,
  lineup,
  location,
}: Props & {lineup: Channels; location: PlayerLocation}) {
  const tv = useTouchTv(lineup, location);
  const {viewMode = ViewMode.ChannelsGrid} = useRouteParams<TvScreenParams>();

  return (
    <ZelvoScreen
      testID="screen_tv"
      stopPlaybackOnAppear={false}
      enablePlayerStateRestoring
      allowedOrientations={location.supportedOrientation}
      onScreenBlurred={location.onScreenBlurred}
      showMobileHeader={!location.isFullScreen}
      mobileHeaderProps={{title: screen?.title}}
    >
      <DeferredMount until={!location.isFullScreen}>
        <PortraitBlock {...{tv, lineup, location}} page={bottomOverlayPage ?? pagesOfViewModes[viewMode]} />
      </DeferredMount>
      {location.isShown && (
        <ScreenPortal name={location.playerLocation}>
          <PlayerBlock tv={tv} channels={lineup.channels} location={location} />
        </ScreenPortal>
      )}
      {tv.popups}
    </ZelvoScreen>
  );
}

/** Live and time-shifted television on phones and tablets. While its picture floats it goes on out of sight. */
export const TvScreenPiccoloContainer = memo(function TvScreenPiccoloContainer(props: Props) {
  // Both hooks stand ahead of the early return, because React needs the same hooks in the same
  // order on each render. The location must be read out here, since its floating flag is needed by
  // the OffScreenView around the screen.
  const location = usePlayerLocation();
  const lineup = useChannels();
  if (lineup.isLineupEmpty) return <NoChannelsAvailableScreen stopPlaybackOnAppear={false} />;
  return (
    <OffScreenView rendersOffScreen={location.floating}>
      <TvScreenPiccolo {...props} {...{lineup, location}} />
    </OffScreenView>
  );
});

export default TvScreenPiccoloContainer;
