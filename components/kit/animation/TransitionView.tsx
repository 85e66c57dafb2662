/*
 * Moves, scales and fades a view to whatever look its props describe. In browsers a CSS transition
 * does the work; elsewhere each property gets an animated value of its own. Both variants take the
 * same props and treat an omitted one as the resting look, and the platform picks one of them when
 * the module loads.
 */
import {Animated, View, type StyleProp, type ViewProps, type ViewStyle} from 'react-native';
import {isWeb} from '@/foundation/platform';
import {commonAnimationConfig} from './config';
import {useAnimation} from './hooks';

interface Props extends Pick<ViewProps, 'pointerEvents' | 'testID' | 'children'> {
  opacity?: number | undefined;
  translateX?: number | undefined;
  translateY?: number | undefined;
  scaleX?: number | undefined;
  scaleY?: number | undefined;
  /** Milliseconds. */
  duration: number;
  /** Milliseconds that a new opacity waits. */
  fadeDelay?: number | undefined;
  style?: StyleProp<ViewStyle>;
}

const BrowserView = ({
  opacity = 1,
  translateX = 0,
  translateY = 0,
  scaleX = 1,
  scaleY = 1,
  duration,
  fadeDelay = 0,
  style,
  ...props
}: Props) => {
  // The delays pair up with the properties by position: the opacity waits for `fadeDelay`, the
  // transform starts at once.
  const look = {
    opacity,
    transform: [{translateX}, {translateY}, {scaleX}, {scaleY}],
    transitionProperty: 'opacity, transform',
    transitionDuration: `${duration}ms`,
    transitionDelay: `${fadeDelay}ms, 0ms`,
    transitionTimingFunction: 'ease-out',
  };
  // The look follows the caller's style, so an opacity or a transform given there is overridden.
  return <View {...props} style={[style, look]} />;
};

const NativeView = ({
  opacity = 1,
  translateX = 0,
  translateY = 0,
  scaleX = 1,
  scaleY = 1,
  duration,
  fadeDelay = 0,
  style,
  ...props
}: Props) => {
  const config = {...commonAnimationConfig, duration};
  // Each value needs its own hook, called on every render in this order. The delay is added for
  // the opacity alone.
  const look = {
    opacity: useAnimation(opacity, {...config, delay: fadeDelay}),
    transform: [
      {translateX: useAnimation(translateX, config)},
      {translateY: useAnimation(translateY, config)},
      {scaleX: useAnimation(scaleX, config)},
      {scaleY: useAnimation(scaleY, config)},
    ],
  };
  return <Animated.View {...props} style={[style, look]} />;
};

/** Glides and fades to each new look, without a line of script per frame. */
export const TransitionView = isWeb ? BrowserView : NativeView;
