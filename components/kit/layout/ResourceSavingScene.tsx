/*
 * Stretches a scene over its parent and, while it is hidden, leaves its children mounted but out
 * of sight and out of reach. `isVisible` steers it all together: touches, clipping, position and
 * whether the `FocusParent` inside is active.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View, type ViewProps} from 'react-native';
import {FocusParent, type EnterStrategy} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {isIOS, isWeb} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants';

/** By so much is hidden what must stay drawn. */
export const FAR_FAR_AWAY = 30_000;

/**
 * `hidden` is applied after the caller's `style`, so that cannot bring a hidden scene back. The
 * content is shifted inside the scene as well, which puts it beyond the bounds that the scene
 * clips to; natively, `removeClippedSubviews` can then detach it.
 */
const styles = createStyles({
  scene: {...StyleSheet.absoluteFill, overflow: 'hidden'},
  hidden: {top: FAR_FAR_AWAY, ...(isWeb ? {display: 'none'} : {opacity: 0})},
  content: {flex: 1},
  hiddenContent: {top: FAR_FAR_AWAY},
});
/**
 * Kept outside the component so that each drawing passes the same array.
 */
const exitEdges = [Direction.Up];

interface Props extends ViewProps {
  isVisible: boolean;
  enterStrategy?: EnterStrategy | undefined;
  debugName?: string | undefined;
  children?: ReactNode;
}

/** Keeps what it holds, and its state, while it is hidden; then it costs as little as can be. */
export const ResourceSavingScene = ({
  isVisible,
  enterStrategy,
  debugName = 'ResourceSavingScene',
  style,
  children,
  ...viewProps
}: Props) => (
  <View
    {...viewProps}
    collapsable={false}
    pointerEvents={isVisible ? 'auto' : 'none'}
    {...(!isWeb && {removeClippedSubviews: !(isIOS && isVisible)})}
    style={[styles.scene, style, !isVisible && styles.hidden]}
  >
    <FocusParent
      trapFocus
      active={isVisible}
      trapExitEdges={exitEdges}
      {...{enterStrategy, debugName}}
      style={[styles.content, !isVisible && styles.hiddenContent]}
    >
      {children}
    </FocusParent>
  </View>
);
ResourceSavingScene.displayName = 'ResourceSavingScene';
