/*
 * Shares whether the volume button has the focus: PlayerVolumeButton sets it, and components below
 * the provider can read it.
 */
import {createContext, useMemo, useState, type ReactNode} from 'react';
import {doNothing} from '@/foundation/core/functions/values';

/** Tells a screen whether the volume button has the focus. */
export const VolumeContext = createContext<{
  volumeFocused: boolean;
  setVolumeFocused: (focused: boolean) => void;
}>({
  volumeFocused: false,
  setVolumeFocused: doNothing,
});

export function VolumeContextProvider({children}: {children?: ReactNode}) {
  const [volumeFocused, setVolumeFocused] = useState(false);
  // Without the memo, each render of the provider would render its consumers again.
  const value = useMemo(() => ({volumeFocused, setVolumeFocused}), [volumeFocused]);
  return <VolumeContext value={value}>{children}</VolumeContext>;
}
