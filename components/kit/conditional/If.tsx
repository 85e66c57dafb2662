import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {ConditionalWrapper, FocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling/createStyles';
import {opacityAnimationDuration} from '@/foundation/ui/constants';
import {FullScreenSuspenseWrapper, SilentSuspenseWrapper, SuspenseWrapper} from './ZelvoSuspense';

// What lies below hidden content is to be reached by mouse and touch.
const styles = createStyles({layer: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'}});

export interface IfProps {
  condition?: boolean | undefined;
  children?: ReactNode;
  /** Keep the content, invisible and out of reach of the focus, while the condition does not hold. */
  hide?: boolean;
  /** With `hide`: fade. */
  animated?: boolean;
  /** Show that the content is being loaded. */
  lazy?: boolean;
  silent?: boolean;
  fullScreen?: boolean;
}

export function If({condition = false, children, hide, animated, lazy = false, silent, fullScreen}: IfProps) {
  if (!children || (!hide && !condition)) return null;
  const loud = fullScreen ? FullScreenSuspenseWrapper : SuspenseWrapper;
  const content = (
    <ConditionalWrapper condition={lazy} wrapper={silent ? SilentSuspenseWrapper : loud}>
      {children}
    </ConditionalWrapper>
  );
  if (!hide) return content;
  return (
    <FadingView
      opacity={condition ? 1 : 0}
      duration={animated ? opacityAnimationDuration : 0}
      style={styles.layer}
    >
      <FocusParent
        active={condition}
        pointerEvents={condition ? 'auto' : 'none'}
        style={StyleSheet.absoluteFill}
      >
        {content}
      </FocusParent>
    </FadingView>
  );
}
If.displayName = 'If';
