/*
 * Widens a box on focus without a change of layout: the outer view holds `expandedWidth` from the
 * start, so its neighbours stay where they are. One animated value between 0 and 1 drives the
 * shifts of both ends and the stretch of the strap, which keeps the three in step. The colour and
 * `side` switch at once with `focused`, while the width takes `duration` to follow.
 */
import type {ReactNode} from 'react';
import {Animated, View} from 'react-native';
import {commonAnimationConfig} from '@/components/kit/animation';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useChangeEffect, useLazyValue, useRtlSign} from '@/foundation/hooks';

const duration = 350;

const stylesUpdater = new StylesUpdater(({newMediaDetails: {tile}}) =>
  createStyles({
    layer: {position: 'absolute', top: 0, bottom: 0, flexDirection: 'row', overflow: 'hidden'},
    focused: {backgroundColor: tile.background.focused},
    unfocused: {backgroundColor: tile.background.unfocused},
  }),
);

interface Props {
  width: number;
  expandedWidth: number;
  height: number;
  borderRadius: number;
  focused: boolean;
  /** Comes out while the container is focused. */
  side?: ReactNode;
  children?: ReactNode;
}

/** A box that widens when focused, by transforms alone: its two ends slide apart and a strap fills the gap. */
export function ExpandableContainer({
  width,
  expandedWidth,
  height,
  borderRadius,
  focused,
  side,
  children,
}: Props) {
  const styles = useStyles(stylesUpdater);
  // `start` is mirrored in right-to-left layouts but translateX is not, so the sign has to turn
  // the shifts round.
  const sign = useRtlSign();
  const growth = Math.abs(expandedWidth - width);
  const half = Math.floor(growth / 2);
  // Where the two ends meet, overlapping by one. With width 200 and expandedWidth 300, half is 50
  // and seam 199: the start piece covers 50 to 200 and the end piece begins at 199. Expanded, they
  // cover 0 to 150 and 249 to 299, and the strap, scaled to 102 about its centre, runs from 148.5
  // to 250.5, beneath both edges.
  const seam = width - 1 + (growth % 2);

  // Begins at the value that matches `focused`, so a container mounted with the focus is drawn
  // open instead of growing.
  const expansion = useLazyValue(() => new Animated.Value(focused ? 1 : 0));
  useChangeEffect(
    () => Animated.timing(expansion, {...commonAnimationConfig, toValue: focused ? 1 : 0, duration}).start(),
    [focused],
  );
  const between = (from: number, to: number) =>
    expansion.interpolate({inputRange: [0, 1], outputRange: [from, to]});

  const layer = [styles.layer, focused ? styles.focused : styles.unfocused];
  return (
    <View style={{width: expandedWidth, height}}>
      <Animated.View
        style={[layer, {start: seam, width: 1, transform: [{scaleX: between(1, growth + 2)}]}]}
      />
      <Animated.View
        style={[
          layer,
          {
            start: half,
            width: seam - half + 1,
            borderTopStartRadius: borderRadius,
            borderBottomStartRadius: borderRadius,
          },
          {transform: [{translateX: between(0, -sign * half)}]},
        ]}
      >
        {children}
      </Animated.View>
      <Animated.View
        style={[
          layer,
          {start: seam, width: half, borderTopEndRadius: borderRadius, borderBottomEndRadius: borderRadius},
          {transform: [{translateX: between(0, sign * half)}]},
        ]}
      >
        {focused && side}
      </Animated.View>
    </View>
  );
}
