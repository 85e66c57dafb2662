import type {ReactNode} from 'react';
import {Easing} from 'react-native';
import {
  commonOpacityAnimationConfig,
  useAnimation,
  useAnimationInterpolation,
  ZelvoAnimated,
  type AnimationConfig,
} from '@/components/kit/animation';
import {createStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {isWeb} from '@/foundation/platform';

const size = 306;
export const avatarSize = 280;
const sizeAtRest = 200;

const scaling: AnimationConfig = {...commonOpacityAnimationConfig, easing: Easing.inOut(Easing.quad)};
/** Hosts cannot animate colours on their own. */
const colouring: AnimationConfig = {duration: 300, easing: Easing.in(Easing.quad), useNativeDriver: false};

/** Browsers pass over to a new value by themselves. */
const onHost = (config: AnimationConfig): AnimationConfig => (isWeb ? {...config, duration: 0} : config);
const inBrowser = (transitionProperty: string, {duration}: AnimationConfig, timing: string): object =>
  isWeb ? {transitionProperty, transitionDuration: `${duration}ms`, transitionTimingFunction: timing} : {};

const stylesUpdater = new StylesUpdater(({settingsScreen}) => {
  const {name} = settingsScreen.bigScreen.profileSelect.item;
  return createStyles({
    scaled: inBrowser('transform', scaling, 'ease-in-out'),
    frame: {
      width: size,
      height: size,
      borderRadius: size / 2,
      borderWidth: 8,
      alignItems: 'center',
      justifyContent: 'center',
      ...inBrowser('border-color', colouring, 'ease-in'),
    },
    focused: name,
    atRest: transparent(name, 0),
  });
});

/** A ring round the focused picture; the others are smaller. */
export function FocusFrame({focused, children}: {focused: boolean; children: ReactNode}) {
  const styles = useStyles(stylesUpdater);
  const growth = useAnimation(focused, onHost(scaling));
  const colour = useAnimation(focused ? 100 : 0, onHost(colouring));
  const scale = useAnimationInterpolation([0, 1], growth, [sizeAtRest / avatarSize, 1]);
  const borderColor = useAnimationInterpolation([0, 100], colour, [styles.atRest, styles.focused]);
  return (
    <ZelvoAnimated.View style={[styles.scaled, {transform: [{scale}]}]}>
      <ZelvoAnimated.View style={[styles.frame, {borderColor}]}>{children}</ZelvoAnimated.View>
    </ZelvoAnimated.View>
  );
}
FocusFrame.displayName = 'FocusFrame';
