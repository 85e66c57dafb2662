/*
 * Places the header's back button in the top corner of a screen, as tall as the header and clear
 * of the safe area.
 */
import {MobileHeaderBackButton} from '@/components/header/MobileHeaderBackButton';
import {createStyles} from '@/components/kit/styling';
import {useSafeAreaInsetsFixed} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';

const {screen, margins} = dimensions;
const styles = createStyles({
  corner: {
    position: 'absolute',
    start: 0,
    height: screen.header.height,
    justifyContent: 'center',
    paddingStart: margins.xLarge,
    paddingEnd: margins.small,
  },
});

/** Lies over the corner of the screen's header. */
export function StackBackButton({onPress}: {onPress: () => void}) {
  const {top, left, right} = useSafeAreaInsetsFixed();
  // The corner follows the writing direction but the insets do not, so both margins are set: the
  // left one counts from left to right, the right one from right to left.
  const place = {top, marginLeft: left, marginRight: right};
  return <MobileHeaderBackButton onPress={onPress} style={[styles.corner, place]} />;
}
