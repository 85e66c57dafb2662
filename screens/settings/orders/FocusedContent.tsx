import type {ReactNode, RefObject} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {
  FocusParent,
  useFocusParent,
  ZelvoInteractiveController,
  type InteractiveHandle,
} from '@/components/kit/focus';
import {useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';

interface Props {
  /** There is something to focus. */
  isReady?: boolean;
  /** Gets the focus, if it is there. */
  first?: RefObject<InteractiveHandle | null>;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Takes the focus whenever its screen comes to the front. */
export function FocusedContent({isReady = true, first, style, children}: Props) {
  const [onReady, focus] = useFocusParent();
  const {isScreenFocused} = useIsScreenFocused();
  useLazyEffect(() => {
    if (!isBigScreen || !isReady || !isScreenFocused) return;
    if (first?.current) void first.current.forceFocus();
    else focus();
  }, [isReady, isScreenFocused, focus]);
  return (
    <ZelvoInteractiveController omitGeometryCaching>
      <FocusParent rememberLastFocused onReady={onReady} style={style}>
        {children}
      </FocusParent>
    </ZelvoInteractiveController>
  );
}
