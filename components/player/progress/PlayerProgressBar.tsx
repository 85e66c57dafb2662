/*
 * Draws a player's progress bar: a slider with a time label above each end, and a thumbnail and
 * time that travel with the knob. It keeps no position of its own; times come in through props,
 * and the user's changes go out through the callbacks. The slider hands its knob position to the
 * overlay as an animated value, from which the horizontal shift is derived.
 */
import {memo, useMemo, type ReactNode} from 'react';
import {Animated} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {LtrView} from '@/components/kit/layout/LtrView';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Slider, type SliderTooltipProps} from '@/components/player/slider/Slider';
import {
  sliderKnobDiameter,
  sliderLineHeight,
  type SliderMark,
} from '@/components/player/slider/sliderGeometry';
import type {SliderEvents} from '@/components/player/slider/useSliderInteraction';
import {opacityAnimationDuration} from '@/foundation/ui/constants/behaviour';
import {dimensions} from '@/foundation/ui/dimensions';
import {sized} from '@/foundation/ui/dimensions/byDevice';
import type {ProgressBarTimeProps} from './getProgressBarTimeProps';
import {PlayerTimeLabel} from './PlayerTimeLabel';
import {thumbnailTileWidth} from './thumbnailGeometry';
import {UserTimeLabel, userTimeLabelHeight, userTimeLabelWidth} from './UserTimeLabel';

export const playerProgressLineHeight = sliderLineHeight;
export const playerProgressKnobHeight = sliderKnobDiameter;

/** Above the bar: where the thumbnail stands, with the time across its lower edge. */
const overlayHeight = sized(71, 47, 42);

/**
 * Both end labels stand above the bar by half the knob's height plus a small margin. Rounding
 * keeps the offset whole: a knob of 15 would give 8 before the margin. They let touches through to
 * whatever is beneath.
 */
const endLabel = {
  position: 'absolute',
  bottom: Math.round(sliderKnobDiameter / 2) + dimensions.margins.xsmall,
  pointerEvents: 'none',
} as const;

const stylesUpdater = new StylesUpdater(({progressBar: {segment}}) => ({
  slider: {
    segment: {
      belowSelectableMin: {backgroundColor: segment.nonSeekablePast},
      belowValue: {backgroundColor: segment.seekablePast},
      aboveValue: {backgroundColor: segment.seekableFuture},
      aboveSelectableMax: {backgroundColor: segment.nonSeekableFuture},
      mark: {backgroundColor: segment.ad},
    },
  },
}));

/**
 * The overlay is pinned to the left edge because its shift is counted from there.
 */
const styles = createStyles({
  left: {...endLabel, left: 0},
  right: {...endLabel, right: 0},
  overKnob: {position: 'absolute', left: 0, pointerEvents: 'none'},
});

interface OverKnobProps extends SliderTooltipProps {
  width: number;
  bottom: number;
  children: ReactNode;
}

/** Centred on the knob, as far as it stays within the bar. */
function OverKnob({x, containerWidth, width, bottom, children}: OverKnobProps) {
  // Maps the knob's position to the overlay's left edge. With a bar of 1000 and a width of 200 the
  // room is 800, so x from 100 to 900 becomes 0 to 800: a knob at 500 gives 400, and the overlay
  // spans 400 to 600 around it. At x = 50 clamping holds it at 0. The minimum of 1 keeps the input
  // range from collapsing or reversing when the bar is narrower than the overlay, or has no width
  // yet.
  const translateX = useMemo(() => {
    const room = Math.max(1, containerWidth - width);
    return x.interpolate({
      inputRange: [width / 2, width / 2 + room],
      outputRange: [0, room],
      extrapolate: 'clamp',
    });
  }, [x, containerWidth, width]);
  return (
    <Animated.View style={[styles.overKnob, {bottom, transform: [{translateX}]}]}>{children}</Animated.View>
  );
}

/**
 * The slider's own onValueChange is left out, as it is offered under the name onTimeChangedByUser.
 */
interface Props extends ProgressBarTimeProps, Omit<SliderEvents, 'onValueChange'> {
  currentTime: number;
  seekableStartTime: number;
  seekableEndTime: number;
  adBreaks?: readonly SliderMark[] | undefined;
  interactive: boolean;
  /** Seconds for one press of an arrow. */
  step: number;
  /**
   * Shows the time over the knob even though nobody is dragging it; the thumbnail doesn't react to
   * this.
   */
  rewinding?: boolean | undefined;
  onTimeChangedByUser: (time: number) => void;
  renderVideoThumbnail?: ((props: {visible: boolean}) => ReactNode) | undefined;
}

/** The bar of every player, from left to right in every language. It reports, and its caller seeks. */
export const PlayerProgressBar = memo(function PlayerProgressBar(props: Props) {
  const {currentTime, seekableStartTime, seekableEndTime, userTimeLabel, rewinding} = props;
  const {slider} = useStyles(stylesUpdater);
  // If both seekable ends coincide with the current time, there is nowhere to go, so the bar is
  // inert whatever the caller asked for. A caller can thus forbid one direction by passing the
  // current time as that end.
  const interactive =
    props.interactive && (seekableStartTime !== currentTime || seekableEndTime !== currentTime);

  // Both overlays stay mounted and are hidden by a flag or by opacity. Lowering the label by half
  // its height puts its middle on the thumbnail's lower edge. An empty time keeps the label hidden
  // even during a drag.
  const renderOverlay = (tooltip: SliderTooltipProps) => (
    <>
      <OverKnob {...tooltip} width={thumbnailTileWidth} bottom={overlayHeight}>
        {props.renderVideoThumbnail?.({visible: tooltip.interacting})}
      </OverKnob>
      <OverKnob {...tooltip} width={userTimeLabelWidth} bottom={overlayHeight - userTimeLabelHeight / 2}>
        <FadingView
          opacity={(tooltip.interacting || rewinding) && userTimeLabel ? 1 : 0}
          duration={opacityAnimationDuration}
        >
          <UserTimeLabel>{userTimeLabel}</UserTimeLabel>
        </FadingView>
      </OverKnob>
    </>
  );

  return (
    <LtrView testID="progress_bar">
      <PlayerTimeLabel style={styles.left} testID="progress_left_label">
        {props.leftLabel}
      </PlayerTimeLabel>
      <PlayerTimeLabel style={styles.right} testID="progress_right_label">
        {props.rightLabel}
      </PlayerTimeLabel>
      <Slider
        ignoreRtl
        value={currentTime}
        min={props.startTime}
        max={props.endTime}
        selectableMin={interactive ? seekableStartTime : undefined}
        selectableMax={seekableEndTime}
        step={props.step}
        marks={props.adBreaks}
        interactive={interactive}
        styles={slider}
        onValueChange={props.onTimeChangedByUser}
        onDragBegin={props.onDragBegin}
        onDragEnd={props.onDragEnd}
        onDragCanceled={props.onDragCanceled}
        tooltipRenderer={renderOverlay}
      />
    </LtrView>
  );
});
PlayerProgressBar.displayName = 'PlayerProgressBar';
