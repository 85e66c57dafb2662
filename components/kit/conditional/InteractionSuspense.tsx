import {memo, type ReactNode} from 'react';
import {useInteractionSuspense, type InteractionSuspenseOptions} from './useInteractionSuspense';

interface Props extends InteractionSuspenseOptions {
  children?: ReactNode;
  /** In place of `children`: content that is not even made before its time. */
  renderChildren?: () => ReactNode;
  renderFallback?: () => ReactNode;
}

/** Keeps heavy content out of the frames of a running transition. */
const InteractionSuspense = memo(function InteractionSuspense(props: Props) {
  const {children, renderChildren, renderFallback, ...options} = props;
  const ready = useInteractionSuspense(options);
  return ready ? (children ?? renderChildren?.()) : renderFallback?.();
});
InteractionSuspense.displayName = 'InteractionSuspense';

export default InteractionSuspense;
