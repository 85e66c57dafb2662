import {Animated, View} from 'react-native';
import SwipeTrackView from '@/components/kit/gestures/SwipeTrackView';
import {WhitePortal} from '@/components/kit/portals';
import {createStyles} from '@/components/kit/styling';
import {
  buttonContainerHeight,
  PlayerViewLocation,
  type TvBottomOverlayPage,
} from '@/components/mediadetails/launcher/tvScreenModes';
import {TvBottomOverlay} from '@/components/zapper/bottomOverlay/TvBottomOverlay';
import {useIsScreenFocused, useScreenInfo} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants/directions';
import {dimensions} from '@/foundation/ui/dimensions';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {Channels} from '@/screens/tv/hooks/useChannels';
import type {PlayerLocation} from './usePlayerLocation';
import type {TouchTv} from './useTouchTv';

const styles = createStyles({
  column: {flex: 1, alignSelf: 'center'},
  unseen: {opacity: 0},
  window: {overflow: 'hidden', justifyContent: 'flex-end'},
});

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
  const video = dimensions.videoSize(Math.min(size.width, size.height));
  // Of two TV screens only the one in front may take the picture.
  const hasPicture = isScreenFocused && location.playerLocation === PlayerViewLocation.Embedded;

  return (
    <View style={[styles.column, {width: video.width}, location.isFullScreen && styles.unseen]}>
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
          const range = [0, video.height];
          const height = positionDelta.interpolate({
            inputRange: range,
            outputRange: range,
            extrapolate: 'clamp',
          });
          return (
            <>
              <Animated.View style={[styles.window, {height}]}>
                <View style={video}>{hasPicture && <WhitePortal name={PlayerViewLocation.Embedded} />}</View>
              </Animated.View>
              <TvBottomOverlay
                ref={bottomOverlay}
                {...tv.days}
                page={page}
                screenWidth={video.width}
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
