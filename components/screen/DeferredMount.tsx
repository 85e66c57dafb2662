import {useState, type ReactNode} from 'react';
import {ZelvoSuspense} from '@/components/kit/conditional';

interface Props {
  until?: boolean;
  /** The content suspends while it loads; `silent` and `fullScreen` say what shows meanwhile. */
  lazy?: boolean;
  silent?: boolean;
  fullScreen?: boolean;
  children?: ReactNode;
}

/** Draws its content from the first time `until` holds, and keeps it. */
export function DeferredMount({
  until = true,
  lazy = false,
  silent = false,
  fullScreen = false,
  children,
}: Props) {
  const [wasDue, setWasDue] = useState(until);
  if (until && !wasDue) setWasDue(true);
  if (!wasDue) return null;
  return lazy ? <ZelvoSuspense {...{silent, fullScreen}}>{children}</ZelvoSuspense> : children;
}
