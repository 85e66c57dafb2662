import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ZelvoText, type ZelvoTextProps} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    text: {color: popup.text},
    centered: {textAlign: 'center'},
    dimmed: {opacity: dimensions.opacity.high},
  }),
);

interface Props extends ZelvoTextProps {
  centered?: boolean | undefined;
  dimmed?: boolean | undefined;
}

/** A text in the colour of the payment popups and tiles. */
export function PaymentText({centered, dimmed, style, ...props}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <ZelvoText
      {...props}
      style={[styles.text, centered && styles.centered, dimmed && styles.dimmed, style]}
    />
  );
}
