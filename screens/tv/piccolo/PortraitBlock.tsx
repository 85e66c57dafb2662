/*
 * Lays out the upright TV screen: a window with the picture on top and the lists below, joined by
 * a swipe track. The track's position sets the height of the window, so pushing the lists up
 * covers the picture and pulling them down uncovers it. The page on show feeds back into the
 * layout, since the guide may get a smaller picture than the other pages. The picture comes in
 * through a portal, and only while this screen has the focus and the player is embedded.
 */
import {useState} from 'react';
import {Animated, View} from 'react-native';
import {useExtraBottomHeight} from '@/components/kit/contexts';
import SwipeTrackView from '@/components/kit/gestures/SwipeTrackView';
import {WhitePortal} from '@/components/kit/portals';
import {createStyles} from '@/components/kit/styling';
import {
  buttonContainerHeight,
  PlayerViewLocation,
  TvBottomOverlayPage,
} from '@/components/mediadetails/launcher/tvScreenModes';
import {guideHeadHeight} from '@/components/zapper/bottomOverlay/EpgPage';
import {TvBottomOverlay} from '@/components/zapper/bottomOverlay/TvBottomOverlay';
import {useEventTileSize} from '@/components/zapper/lists/eventTileSize';
import {useIsScreenFocused, useScreenInfo, useViewSize} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants/directions';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Size} from '@/foundation/ui/screen';
import {withinBoundaries} from '@/foundation/utils';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {Channels} from '@/screens/tv/hooks/useChannels';
import type {PlayerLocation} from './usePlayerLocation';
import type {TouchTv} from './useTouchTv';

/**
 * The unseen style only makes the block transparent: it stays mounted behind a full-screen
 * picture, and its lists keep their state. In the window the picture is held at the bottom edge,
 * so as the window shrinks the top is cut off first.
 */
const styles = createStyles({
  column: {flex: 1, alignSelf: 'center'},
  unseen: {opacity: 0},
  window: {overflow: 'hidden', alignItems: 'center', justifyContent: 'flex-end'},
});

const leastRows = 3;

/** On a low screen the guide would show hardly a row: there it gets some of the picture's height. */
function useGuidePicture({width, height}: Size, blockHeight: number): Size {
  // The height that the rows need is taken off the block first, and the picture gets the rest,
  // between half and all of its own height. For a picture of 400 by 225, a room of 180 gives 320
  // by 180, and a room of 90 is raised to 112.5, thus 201 by 113. Before the first layout the
  // block is 0 high and the picture stays whole.
  const rows = leastRows * useEventTileSize().pitch + useExtraBottomHeight();
  const room = blockHeight - buttonContainerHeight - guideHeadHeight - rows;
  const lower = blockHeight > 0 ? Math.round(withinBoundaries(height / 2, height, room)) : height;
  return {width: Math.round((width * lower) / height), height: lower};
}

interface Props {
  tv: TouchTv;
  lineup: Channels;
  location: PlayerLocation;
  page: TvBottomOverlayPage | undefined;
}

/** The picture above the lists, which the finger can push over it. */
export function PortraitBlock({tv: {bottomOverlay, ...tv}, lineup, location, page}: Props) {
  const {isScreenFocused} = useIsScreenFocused();
  const {size} = useScreenInfo();
  // The shorter side, so the column keeps its width when the screen turns: 360 for both 360 by 800
  // and 800 by 360.
  const width = Math.min(size.width, size.height);
  const [block, onLayout] = useViewSize();
  // Takes the requested page only at the start; from then on it follows what the overlay reports.
  const [shownPage, setShownPage] = useState(page);
  const wholePicture = dimensions.videoSize(width);
  const guidePicture = useGuidePicture(wholePicture, block.height);
  const video = shownPage === TvBottomOverlayPage.EPG ? guidePicture : wholePicture;
  // Of two TV screens only the one in front may take the picture.
  const hasPicture = isScreenFocused && location.playerLocation === PlayerViewLocation.Embedded;

  return (
    <View style={[styles.column, {width}, location.isFullScreen && styles.unseen]} onLayout={onLayout}>
      <SwipeTrackView
        swipeOrigin={Direction.Down}
        closed={tv.isCollapsed}
        onCloseChange={tv.changeCollapsed}
        initialOriginDisplacement={video.height}
        flyAwayDistance={video.height}
        closeOnAnchorTap={false}
        closeGestureThreshold={tv.isCollapsed ? buttonContainerHeight : Math.floor(video.height / 2)}
      >
        {({positionDelta, panResponder}) => {
          // Maps the position to itself and only clamps it: with a height of 225, -20 becomes 0,
          // 100 stays 100 and 300 becomes 225.
          const range = [0, video.height];
          const height = positionDelta.interpolate({
            inputRange: range,
            outputRange: range,
            extrapolate: 'clamp',
          });
          // The inner view keeps its full size, so the picture is cropped and not squeezed.
          // Loading is passed on only while there are no channels, so a reload leaves the rows in
          // place.
          return (
            <>
              <Animated.View style={[styles.window, {height}]}>
                <View style={video}>{hasPicture && <WhitePortal name={PlayerViewLocation.Embedded} />}</View>
              </Animated.View>
              <TvBottomOverlay
                ref={bottomOverlay}
                {...tv.days}
                page={page}
                onPageChange={setShownPage}
                screenWidth={width}
                datePickerItemWidthRatio={1 / 3}
                channels={lineup.unfilteredChannels}
                loading={lineup.loadingChannels && lineup.unfilteredChannels.length === 0}
                currentChannel={tv.currentChannel}
                currentEvent={tv.currentEvent}
                contentLocation={ContentLocation.Zapper}
                responder={panResponder}
                tuneChannel={tv.tuneChannel}
                tuneEvent={tv.tuneEvent}
                openEventDetail={tv.openEventDetail}
                showEpg={location.showEpg}
              />
            </>
          );
        }}
      </SwipeTrackView>
    </View>
  );
}
