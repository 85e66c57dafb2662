/*
 * Wraps the kit's text with the centring, margins and theme colours that the password pages share.
 */
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ZelvoText, type ZelvoTextProps} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({resetPassword}) =>
  createStyles({
    text: {color: resetPassword.label, textAlign: 'center', marginVertical: dimensions.margins.small},
    faded: {color: resetPassword.fadedLabel},
  }),
);

/** A centred paragraph of the password pages. */
export function PageText({faded, style, ...props}: ZelvoTextProps & {faded?: boolean}) {
  const styles = useStyles(stylesUpdater);
  // Later styles win: the faded colour replaces the normal one, and the caller's style can
  // override both, margins included.
  return <ZelvoText {...props} style={[styles.text, faded && styles.faded, style]} />;
}
