/*
 * Draws a menu button for big screens with a wide margin at its start, which the first button in
 * the row has too.
 */
import {ZelvoButton} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

const styles = createStyles({button: {marginStart: dimensions.margins.xxLarge}});

interface Props {
  text: string | undefined;
  onPress: () => void;
}

export const SelectionMenuBigScreenButton = (props: Props) => (
  <ZelvoButton {...props} style={styles.button} />
);
SelectionMenuBigScreenButton.displayName = 'SelectionMenuBigScreenButton';
