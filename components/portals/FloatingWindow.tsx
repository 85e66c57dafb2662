/*
 * Places a window half as wide as the screen in the lower right corner and shows there whatever is
 * sent to the Floating portal. The drag hook supplies both the touch handlers and the offset that
 * moves the window sideways, and decides between a tap and a closing fling.
 */
import {Animated} from 'react-native';
import {useExtraBottomHeight} from '@/components/kit/contexts';
import {TopLevelPortalType, WhitePortal} from '@/components/kit/portals';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useRtl, useSafeAreaInsetsFixed} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {useScreenInfo} from '@/foundation/ui/screen';
import {useFloatingWindowDrag} from './useFloatingWindowDrag';

const stylesUpdater = new StylesUpdater(({floater}) =>
  createStyles({
    floating: {position: 'absolute', borderWidth: 1, borderColor: floater.border},
    right: {end: dimensions.margins.medium},
    rightInMirror: {start: dimensions.margins.medium},
  }),
);

interface Props {
  onTap: () => void;
  onClose: () => void;
}

/** The small window in which the video goes on over other screens. */
export const FloatingWindow = ({onTap, onClose}: Props) => {
  const styles = useStyles(stylesUpdater);
  const {width} = useScreenInfo().size;
  // Keeps the window above both the extra height and the device's inset.
  const bottom = useExtraBottomHeight() + useSafeAreaInsetsFixed().bottom;
  // Start is the right edge in a mirrored layout, so the window sits on the right either way.
  const side = useRtl() ? styles.rightInMirror : styles.right;
  const {offset, panHandlers} = useFloatingWindowDrag({width, onTap, onClose});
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
      <WhitePortal name={TopLevelPortalType.Floating} />
    </Animated.View>
  );
};
