/*
 * Listens to the portal manager and gives the video a place above the screens: a full-size layer,
 * the floating window, or none. The type of a request becomes the state that picks the layout,
 * while the request itself is kept in a ref for its callbacks.
 */
import {useEffect, useRef, useState} from 'react';
import {StatusBar, StyleSheet, View} from 'react-native';
import {loadDialog} from '@/components/kit/conditional/loadDialog';
import {TopLevelPortalManager, TopLevelPortalType, WhitePortal} from '@/components/kit/portals';
import {
  TopLevelPortalEvent,
  type TopLevelPortal as PortalRequest,
} from '@/components/kit/portals/TopLevelPortalManager';
import {createStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {useEventListener} from '@/foundation/hooks';
import {isAndroidMobile, isMobile, isTV} from '@/foundation/platform';
import {immersiveMode} from '@/platform/immersiveMode';

const {Floating, Fullscreen, None} = TopLevelPortalType;

// It brings the animations along, which nothing before home needs. A television has no such window.
const FloatingWindow = /* @__PURE__ */ loadDialog(
  async () => (await import('./FloatingWindow')).FloatingWindow,
);

const styles = createStyles({fullscreen: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'}});

/** Above all screens: where the video shows when it has left its screen. */
export const TopLevelPortal = () => {
  const [mode, setMode] = useState(None);
  // Two Floating requests in a row cause no new layout, yet a tap must reach the newer one's
  // onTap. The callbacks are therefore looked up when they are needed.
  const request = useRef<PortalRequest>({type: None});

  const handleRequest = (portal: PortalRequest) => {
    request.current = portal;
    // A request of another type leaves the present layout standing.
    if ([Floating, Fullscreen, None].includes(portal.type)) setMode(portal.type);
  };
  useEventListener(TopLevelPortalEvent.Set, handleRequest, TopLevelPortalManager.getInstance());

  useEffect(() => {
    Log.info('TopLevelPortal', 'Portal set to:', mode);
    if (!isAndroidMobile || mode !== Fullscreen) return undefined;
    immersiveMode.on();
    // Runs when the mode leaves Fullscreen and also on unmounting, so the system bars do not stay
    // in immersive mode.
    return () => immersiveMode.off();
  }, [mode]);

  if (mode === None) return null;
  if (mode === Fullscreen) {
    return (
      <View style={styles.fullscreen}>
        {isMobile && <StatusBar hidden />}
        <WhitePortal name={Fullscreen} />
      </View>
    );
  }
  // Placed after the fullscreen case, which a television does have.
  if (isTV) return null;
  return (
    <FloatingWindow onTap={() => request.current.onTap?.()} onClose={() => request.current.onClose?.()} />
  );
};
