import {createContext, useMemo, useState, type ReactNode} from 'react';
import {doNothing} from '@/foundation/core/functions';

type Linking = {
  initialPath: string | undefined;
  setInitialPath: (path: string | undefined) => void;
  unauthorizedHandled: boolean;
  setUnauthorizedHandled: (handled: boolean) => void;
};

/** The link that the application was opened with, and whether the viewer has been told that it needs a login. */
export const LinkingContext = createContext<Linking>({
  initialPath: '',
  setInitialPath: doNothing,
  unauthorizedHandled: false,
  setUnauthorizedHandled: doNothing,
});

export function LinkingContextProvider({children}: {children?: ReactNode}) {
  const [initialPath, setInitialPath] = useState<string>();
  const [unauthorizedHandled, setUnauthorizedHandled] = useState(false);
  const value = useMemo(
    () => ({initialPath, setInitialPath, unauthorizedHandled, setUnauthorizedHandled}),
    [initialPath, unauthorizedHandled],
  );
  return <LinkingContext value={value}>{children}</LinkingContext>;
}
