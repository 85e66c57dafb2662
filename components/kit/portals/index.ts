export {BlackPortal, NamedPortal} from './BlackPortal';
export {PortalHost, PortalManager, useAnyModalVisible, useIsTopPortal, usePortalName} from './PortalManager';
export {PortalProvider} from './PortalProvider';
export {
  TopLevelPortalEvent,
  TopLevelPortalManager,
  TopLevelPortalType,
  type TopLevelPortal,
} from './TopLevelPortalManager';
export {useFloatingPortalVisible} from './useFloatingPortalVisible';
export {WhitePortal} from './WhitePortal';
export {ZelvoDynamicPortal} from './ZelvoDynamicPortal';
