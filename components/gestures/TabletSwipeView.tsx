/*
 * Lays a side panel and the player in one row and moves both by the position of a swipe track. The
 * parent owns leftMenuShowed; a completed swipe only asks it to open or close the menu. The
 * track's position is interpolated into the panel's start margin and the player's bottom margin,
 * so both follow the finger together. Only the player carries the pan handlers.
 */
import {memo, useState, type ReactNode} from 'react';
import {Animated, StyleSheet, View} from 'react-native';
import {useExtraBottomHeight} from '@/components/kit/contexts';
import {swipeAreaStyle} from '@/components/kit/gestures';
import SwipeTrackView from '@/components/kit/gestures/SwipeTrackView';
import {createStyles} from '@/components/kit/styling';
import {mobileLeftSectionWidth as width} from '@/components/zapper/channelBar/tvScreenConstants';
import {useRtlSign, useSafeAreaInsetsFixed} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants/directions';

const styles = createStyles({
  view: {...StyleSheet.absoluteFill, flexDirection: 'row', overflow: 'hidden', pointerEvents: 'box-none'},
  panel: {width},
  player: {flex: 1},
});

interface Props {
  leftMenuShowed: boolean;
  openLeftMenu: () => void;
  closeLeftMenu: () => void;
  renderLeftPanel: () => ReactNode;
  onSwipeGestureStart?: (() => void) | undefined;
  onSwipeGestureEnd?: (() => void) | undefined;
  disabled?: boolean | undefined;
  /** The player. */
  children: ReactNode;
}

/** A swipe from the leading side pushes the player aside for a panel, and lifts it off the tab bar. */
export const TabletSwipeView = memo(function TabletSwipeView(props: Props) {
  const {leftMenuShowed, renderLeftPanel, children} = props;
  const sign = useRtlSign();
  // The panel keeps this margin all the time, while the player gains it gradually as the panel
  // comes in.
  const tabBarHeight = useExtraBottomHeight() + useSafeAreaInsetsFixed().bottom;
  // The track knows one way only: at its end it is turned round.
  const [isAtEnd, setAtEnd] = useState(false);
  // Clearing isAtEnd makes the track ready for the swipe back. The parent then flips
  // leftMenuShowed, which swaps the swipe origin and the resting displacement.
  const turnRound = () => {
    setAtEnd(false);
    (leftMenuShowed ? props.closeLeftMenu : props.openLeftMenu)();
  };

  // With a sign of 1, a closed menu is swiped from the left and an open one from the right; the
  // other sign mirrors both. An open menu rests at sign * width, a closed one at 0.
  return (
    <SwipeTrackView
      swipeOrigin={leftMenuShowed === sign > 0 ? Direction.Right : Direction.Left}
      initialOriginDisplacement={leftMenuShowed ? sign * width : 0}
      flyAwayDistance={width}
      closeGestureThreshold={50}
      closeOnAnchorTap={false}
      closed={isAtEnd}
      onCloseChange={setAtEnd}
      onCloseAnimationEnd={turnRound}
      disabled={props.disabled}
      onGestureStart={props.onSwipeGestureStart}
      onGestureEnd={props.onSwipeGestureEnd}
    >
      {({positionDelta, panResponder}) => {
        // The inputRange must ascend, so for a negative sign both ranges are swapped: -width then
        // means open and 0 closed. With a positive sign, half of the width gives the panel a
        // margin of -width / 2. Clamping stops the margins at their end values if the track goes
        // further.
        const fromClosedToOpen = (closed: number, open: number) =>
          positionDelta.interpolate({
            inputRange: sign > 0 ? [0, width] : [-width, 0],
            outputRange: sign > 0 ? [closed, open] : [open, closed],
            extrapolate: 'clamp',
          });
        return (
          <View style={styles.view}>
            <Animated.View
              style={[styles.panel, {marginBottom: tabBarHeight, marginStart: fromClosedToOpen(-width, 0)}]}
            >
              {renderLeftPanel()}
            </Animated.View>
            <Animated.View
              {...panResponder}
              style={[styles.player, swipeAreaStyle, {marginBottom: fromClosedToOpen(0, tabBarHeight)}]}
            >
              {children}
            </Animated.View>
          </View>
        );
      }}
    </SwipeTrackView>
  );
});
