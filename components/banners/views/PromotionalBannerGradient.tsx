import {memo, type ReactNode} from 'react';
import {View} from 'react-native';
import {TransitionView} from '@/components/kit/animation/TransitionView';
import {GradientFill} from '@/components/kit/images';
import {createStyles} from '@/components/kit/styling';
import {calculateGradientColors} from '@/foundation/ui/constants/drawing';
import {scaleAnimationDuration} from '../bannerDimensions';
import {getModeValue, PromotionalBannerMode} from '../PromotionalBannerMode';
import {AnimatedGradient} from './AnimatedGradient';

const wide = {
  locations: [0, 0.4, 0.5, 0.6, 0.8, 0.9, 1],
  collapsed: [1, 1, 0.7, 0.2, 0, 0, 0],
  expanded: [1, 0.4, 0.3, 0, 0, 0, 0],
};
const framed = [1, 1, 1, 1, 0.78, 0, 0];
/** Where the stops lie, and how opaque the banner's colour is there. */
const sidewaysStops = {
  Dynamic: {
    locations: [0, 0.2, 0.3, 0.4, 0.5, 0.6, 1],
    collapsed: [1, 1, 0.8, 0.4, 0.2, 0, 0],
    expanded: wide.expanded,
  },
  Framed: {locations: [0, 0.45, 0.5, 0.56, 0.6, 0.8, 1], collapsed: framed, expanded: framed},
  Full: wide,
  Hero: {
    locations: [0, 0.1, 0.2, 0.4, 0.6, 0.8, 1],
    collapsed: [1, 1, 0.9, 0.4, 0.2, 0, 0],
    expanded: [1, 1, 0.9, 0.3, 0.1, 0, 0],
  },
  Desktop: wide,
};
/** Counted from the bottom, as the gradient does. */
const edgeLocations = [0, 0.4, 1];
const topOpacities = [0, 0.21, 1];
const bottomOpacities = [1, 0.31, 0];

const styles = createStyles({
  // One further: a scaled picture may end within a pixel.
  fill: {position: 'absolute', left: 0, right: 0, top: -1, bottom: -1, pointerEvents: 'none'},
  frame: {position: 'absolute', top: 0, end: 0, pointerEvents: 'none'},
  top: {position: 'absolute', left: 0, right: 0, top: -1, height: 300},
  bottom: {position: 'absolute', left: 0, right: 0, bottom: -1, height: 300},
});

interface Props {
  mode: PromotionalBannerMode;
  expanded: boolean;
  gradientColor: string;
  /** Of the picture that it covers. */
  width: number;
  height: number;
  translateY: number;
  scaleY: number;
}

/** Blends the picture of a big-screen banner into the banner's colour. */
export const PromotionalBannerGradient = memo(function PromotionalBannerGradient({
  mode,
  expanded,
  gradientColor,
  width,
  height,
  translateY,
  scaleY,
}: Props) {
  const stops = getModeValue(mode, sidewaysStops);
  const {Desktop, Framed, Hero} = PromotionalBannerMode;
  const followPicture = (frameWidth: number | '100%', content: ReactNode) => (
    <TransitionView
      {...{translateY, scaleY}}
      duration={scaleAnimationDuration}
      style={[styles.frame, {width: frameWidth, height}]}
    >
      {content}
    </TransitionView>
  );
  const fill = (content: ReactNode) => <View style={styles.fill}>{content}</View>;

  const sideways = (
    <AnimatedGradient
      colors={calculateGradientColors(gradientColor, expanded ? stops.expanded : stops.collapsed)}
      locations={stops.locations}
      animationDuration={(expanded ? 1.4 : 0.7) * scaleAnimationDuration}
    />
  );
  const edges = (
    <>
      <View style={styles.top}>
        <GradientFill
          colors={calculateGradientColors(gradientColor, topOpacities)}
          locations={edgeLocations}
        />
      </View>
      <View style={styles.bottom}>
        <GradientFill
          colors={calculateGradientColors(gradientColor, bottomOpacities)}
          locations={edgeLocations}
        />
      </View>
    </>
  );
  return (
    <>
      {mode === Framed || mode === Desktop ? fill(sideways) : followPicture(width + 1, sideways)}
      {mode !== Framed && (mode === Hero ? followPicture('100%', edges) : fill(edges))}
    </>
  );
});
