import {useState, type ReactNode} from 'react';
import {useChangeEffect, useIsScreenFocused, useMounted, usePropsDependentRef} from '@/foundation/hooks';
import {awaitInteractions} from '@/foundation/hooks/interactions';
import {useIsStackFocused} from './stackFocus';

type Props = {
  children?: ReactNode;
  /** Shown for the moment until the children are back; with `lazyBlur` only. */
  renderFallback?: (() => ReactNode) | undefined;
  /** Follow the whole navigation stack instead of the one screen. */
  stackBased?: boolean;
  /** Keep the children until the transition away has ended. */
  lazyBlur?: boolean;
};

const LazyGuard = ({isBlurred, renderFallback, children}: Props & {isBlurred: boolean}) => {
  const [isHidden, setHidden] = useState(isBlurred);
  const isStillBlurred = usePropsDependentRef(isBlurred);
  const mounted = useMounted();
  useChangeEffect(() => {
    if (!isBlurred) {
      setHidden(false);
      return;
    }
    void awaitInteractions().then(() => {
      if (mounted.current && isStillBlurred.current) setHidden(true);
    });
  }, [isBlurred]);
  if (!isHidden) return children;
  return isBlurred ? null : renderFallback?.();
};

/** Draws its children only while their screen is in front. */
export const NavigationFocusGuard = ({stackBased = false, lazyBlur = false, ...props}: Props) => {
  const {isScreenBlurred} = useIsScreenFocused();
  const isStackFocused = useIsStackFocused({debugName: 'NavigationFocusGuard'});
  const isBlurred = stackBased ? !isStackFocused : isScreenBlurred;
  if (lazyBlur) return <LazyGuard isBlurred={isBlurred} {...props} />;
  return isBlurred ? null : props.children;
};
NavigationFocusGuard.displayName = 'NavigationFocusGuard';
