/*
 * Renders a white portal for each debug name; a black portal with the same name fills it.
 */
import {WhitePortal} from '@/components/kit/portals';

export const debugPortalNames = {
  menuFocus: 'MenuFocusDebugPortal',
  focusScenarios: 'FocusScenariosDebugPortal',
  deviceOrientation: 'DeviceOrientationDebugPortal',
} as const;

export const DebugPortals = () =>
  Object.values(debugPortalNames).map(name => <WhitePortal key={name} name={name} />);
