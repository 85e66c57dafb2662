import {createContext, useMemo, type ReactNode} from 'react';
import {usingZelvoFocusEngine} from '@/foundation/platform';

export const ZelvoInteractiveControllerContext = createContext({omitGeometryCaching: false});

type Props = {omitGeometryCaching?: boolean; children?: ReactNode};

/** Tells the interactive elements inside whether their places are worth keeping: in lists that move they are not. */
export const ZelvoInteractiveController = ({omitGeometryCaching = false, children}: Props) => {
  const value = useMemo(() => ({omitGeometryCaching}), [omitGeometryCaching]);
  if (!usingZelvoFocusEngine) return children;
  return <ZelvoInteractiveControllerContext value={value}>{children}</ZelvoInteractiveControllerContext>;
};
