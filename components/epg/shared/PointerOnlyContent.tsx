import {Suspense, type ReactNode} from 'react';
import {isDesktopBrowser} from '@/foundation/platform';

interface Props {
  /** The children load their code when they are first drawn. */
  lazy?: boolean | undefined;
  children?: ReactNode;
}

/** Controls that only a mouse needs. */
export function PointerOnlyContent({lazy = false, children}: Props) {
  if (!isDesktopBrowser) return null;
  return lazy ? <Suspense>{children}</Suspense> : children;
}
