import {createContext, useContext, type ReactNode} from 'react';

/** Whether the component is kept alive out of sight, as a preview is. */
export const OffScreenContext = createContext(false);

type Props = {rendersOffScreen: boolean; children?: ReactNode};

export const OffScreenView = ({rendersOffScreen, children}: Props) => (
  <OffScreenContext value={rendersOffScreen}>{children}</OffScreenContext>
);
OffScreenView.displayName = 'OffScreenView';

export default OffScreenView;

export const useIsRenderedOffScreen = (): boolean => useContext(OffScreenContext);
