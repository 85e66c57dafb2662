import type {ReactNode} from 'react';
import type {LayoutChangeEvent, StyleProp, ViewStyle} from 'react-native';
import {ZelvoInteractive} from '@/components/kit/focus';
import {defaultStyles} from '@/components/kit/styling';
import type {Direction} from '@/foundation/ui/constants';

export interface FocusPrisonProps {
  /** Given for a layout from left to right. */
  exitEdges?: readonly Direction[] | undefined;
  focusPriority?: number | undefined;
  /** Asks for the focus when it is first drawn. */
  focusOnAppear?: boolean | undefined;
  focusPrisonStateChanged?: ((focused: boolean) => void) | undefined;
  onPress?: (() => void) | undefined;
  scrollOnFocus?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
  onLayout?: ((event: LayoutChangeEvent) => void) | undefined;
  testID?: string | undefined;
  debugName?: string | undefined;
  children?: ReactNode;
}

/** One focus target that arrows leave only over its exit edges: what is inside moves a focus of its own. */
export const FocusPrison = ({
  exitEdges = [],
  focusPriority = 0,
  focusOnAppear,
  focusPrisonStateChanged,
  onPress,
  style,
  ...props
}: FocusPrisonProps) => (
  <ZelvoInteractive
    {...props}
    {...{exitEdges, focusPriority}}
    freezeFocus
    activeOpacity={1}
    style={[defaultStyles.noOutline, style]}
    hasTVPreferredFocus={focusOnAppear}
    onFocusStateChanged={focusPrisonStateChanged}
    onNativePress={onPress && (() => onPress())}
  />
);
FocusPrison.displayName = 'FocusPrison';
