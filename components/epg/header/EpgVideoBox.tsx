/*
 * Fills the window in the header with either the running player or a still picture, depending on a
 * platform constant. In player mode, a cover is laid over the video when parental control or an
 * unpaid event blocks it; in poster mode, the block is passed to the picture instead. The player
 * part is memoised apart from its surroundings, so that moving through the grid does not render it
 * again.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';
import {NavigationFocusGuard} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {MediaPicture} from '@/components/kit/tiles';
import {usePlayerErrorHandling} from '@/components/player/errors/usePlayerErrorHandling';
import {DefaultPlayerView} from '@/components/player/views/DefaultPlayerView';
import {MediaType} from '@/foundation/domain';
import {isPiGOnEpgEnabled} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {PlayerViews} from '@/platform/player/PlayerViews';
import {PpvPaywallPiGOverlay} from '../shared/PpvPaywallPiGOverlay';
import {useEventPoster} from '../shared/useEventPoster';

/**
 * Serves both as the size of the box and as the size for which the poster is requested.
 */
const size = dimensions.videoSize(480);

/**
 * The cover is stretched over the whole player, which stays mounted beneath it.
 */
const stylesUpdater = new StylesUpdater(({epgScreen, columnTile}) =>
  createStyles({
    box: size,
    cover: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: epgScreen.player.blockedBackground,
    },
    iconColor: columnTile.poster.placeholder.icon,
  }),
);

/**
 * None of these depends on the selected event, which is what lets the memoised player skip
 * renders.
 */
export interface GuidePlayerProps {
  playerType: PlayerViews;
  /**
   * Takes precedence over the PPV block: when both are true, only the parental control icon is
   * shown.
   */
  isPlayerBlockedByParentalControl: boolean;
  isPlayerBlockedByPpv: boolean;
  onPipPlayerViewReady: () => void;
}

/**
 * The caller spreads its props into a new object each time, but memo compares them one by one. A
 * new event therefore leaves the player alone, as long as the ready callback keeps its identity.
 */
const GuidePlayer = memo(function GuidePlayer({
  playerType,
  isPlayerBlockedByParentalControl,
  isPlayerBlockedByPpv,
  onPipPlayerViewReady,
}: GuidePlayerProps) {
  const styles = useStyles(stylesUpdater);
  const {errorMessage} = usePlayerErrorHandling();
  return (
    <NavigationFocusGuard>
      <DefaultPlayerView
        type={playerType}
        debugName="EpgDetails.grosso"
        error={errorMessage}
        onReady={onPipPlayerViewReady}
        style={StyleSheet.absoluteFill}
      />
      {isPlayerBlockedByParentalControl ? (
        <View style={styles.cover}>
          <Icon type={IconType.ParentalControl} size={120} color={styles.iconColor} />
        </View>
      ) : (
        isPlayerBlockedByPpv && <PpvPaywallPiGOverlay />
      )}
    </NavigationFocusGuard>
  );
});

/** The main player or, where the device cannot show it in a window, the poster of the selected event. */
export function EpgVideoBox({
  event,
  isBlocked,
  ...player
}: GuidePlayerProps & {event: EventObject | undefined; isBlocked: boolean}) {
  const styles = useStyles(stylesUpdater);
  // The hook must run on every render, so it is given undefined where no poster is wanted: when
  // the player fills the box, or when the event is blocked.
  const poster = useEventPoster(isPiGOnEpgEnabled || isBlocked ? undefined : event, size);
  return (
    <View style={styles.box}>
      {isPiGOnEpgEnabled ? (
        <GuidePlayer {...player} />
      ) : (
        <MediaPicture source={poster} mediaType={MediaType.Event} isBlocked={isBlocked} testID="poster" />
      )}
    </View>
  );
}
