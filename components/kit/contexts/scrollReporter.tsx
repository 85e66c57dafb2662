/*
 * Carries a vertical offset from whoever reports it to whoever reads it, by way of state in the
 * provider. The setter has a context of its own and never changes identity, so a component that
 * reads just `ScrollReporter` is not redrawn as the offset changes.
 */
import {createContext, useContext, useState, type ReactNode} from 'react';
import {doNothing} from '@/foundation/core/functions';

export const ScrollReporter = createContext<(offsetY: number) => void>(doNothing);
/** The vertical offset last reported by the home screen. */
export const ScrollOffset = createContext(0);

export const ScrollReporterContextProvider = ({children}: {children?: ReactNode}) => {
  const [offset, setOffset] = useState(0);
  return (
    <ScrollReporter value={setOffset}>
      <ScrollOffset value={offset}>{children}</ScrollOffset>
    </ScrollReporter>
  );
};
ScrollReporterContextProvider.displayName = 'ScrollReporterContextProvider';

/**
 * Reads both contexts, so its caller is redrawn with each new offset.
 */
export const useScrollReporter = () => ({
  scrollOffset: useContext(ScrollOffset),
  onScrollOffsetYChange: useContext(ScrollReporter),
});
