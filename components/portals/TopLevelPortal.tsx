import {useEffect, useRef, useState} from 'react';
import {Animated, StatusBar, StyleSheet, View} from 'react-native';
import {useExtraBottomHeight} from '@/components/kit/contexts';
import {TopLevelPortalManager, TopLevelPortalType, WhitePortal} from '@/components/kit/portals';
import {
  TopLevelPortalEvent,
  type TopLevelPortal as PortalRequest,
} from '@/components/kit/portals/TopLevelPortalManager';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {useEventListener, useRtl, useSafeAreaInsetsFixed} from '@/foundation/hooks';
import {isAndroidMobile, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useScreenInfo} from '@/foundation/ui/screen';
import {immersiveMode} from '@/platform/immersiveMode';
import {useFloatingWindowDrag} from './useFloatingWindowDrag';

const {Floating, Fullscreen, None} = TopLevelPortalType;

const stylesUpdater = new StylesUpdater(({floater}) =>
  createStyles({
    fullscreen: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
    floating: {position: 'absolute', borderWidth: 1, borderColor: floater.border},
    right: {end: dimensions.margins.medium},
    rightInMirror: {start: dimensions.margins.medium},
  }),
);

/** Above all screens: where the video shows when it has left its screen. */
export const TopLevelPortal = () => {
  const styles = useStyles(stylesUpdater);
  const [mode, setMode] = useState(None);
  const request = useRef<PortalRequest>({type: None});
  const {width} = useScreenInfo().size;
  const bottom = useExtraBottomHeight() + useSafeAreaInsetsFixed().bottom;
  const side = useRtl() ? styles.rightInMirror : styles.right;
  const {offset, panHandlers} = useFloatingWindowDrag({
    width,
    onTap: () => request.current.onTap?.(),
    onClose: () => request.current.onClose?.(),
  });

  const handleRequest = (portal: PortalRequest) => {
    request.current = portal;
    if (portal.type === None) offset.setValue(0);
    if ([Floating, Fullscreen, None].includes(portal.type)) setMode(portal.type);
  };
  useEventListener(TopLevelPortalEvent.Set, handleRequest, TopLevelPortalManager.getInstance());

  useEffect(() => {
    Log.info('TopLevelPortal', 'Portal set to:', mode);
    if (!isAndroidMobile || mode !== Fullscreen) return undefined;
    immersiveMode.on();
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
  return (
    <Animated.View
      {...panHandlers}
      style={[
        styles.floating,
        side,
        dimensions.videoSize(width / 2),
        {bottom, transform: [{translateX: offset}]},
      ]}
    >
      <WhitePortal name={Floating} />
    </Animated.View>
  );
};
