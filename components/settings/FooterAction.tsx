/*
 * Puts a primary button at the foot of a flex column, where the automatic top margin takes up the
 * free height above it. Theme and style come after the spread props, so a caller can't replace
 * them.
 */
import {ZelvoButton, ZelvoButtonTheme, type ZelvoButtonProps} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * Stretched over the padded width on phones; elsewhere centred and at least 300 wide.
 */
const styles = createStyles({
  footer: {
    marginTop: 'auto',
    marginBottom: 30,
    paddingTop: dimensions.margins.large,
    paddingHorizontal: dimensions.screen.container.paddingHorizontal,
    alignItems: isPhone ? 'stretch' : 'center',
  },
  button: {minHeight: dimensions.buttons.large, ...(!isPhone && {minWidth: 300})},
});

export type FooterActionProps = Pick<ZelvoButtonProps, 'text' | 'onPress' | 'disabled' | 'loading'>;

/** The one button at the bottom of a settings sub-screen. */
export const FooterAction = (props: FooterActionProps) => (
  <FocusParent style={styles.footer}>
    <ZelvoButton {...props} theme={ZelvoButtonTheme.Primary} style={styles.button} />
  </FocusParent>
);
