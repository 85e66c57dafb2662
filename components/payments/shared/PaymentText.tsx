import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ZelvoText, type ZelvoTextProps} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';

/** The palette's red is for fills: letters in it cannot be read on a popup. */
export const errorTextColor = '#ff9494';

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    text: {color: popup.text},
    centered: {textAlign: 'center'},
    dimmed: {opacity: dimensions.opacity.high},
    error: {color: errorTextColor},
  }),
);

interface Props extends ZelvoTextProps {
  centered?: boolean | undefined;
  dimmed?: boolean | undefined;
  error?: boolean | undefined;
}

/** A text in the colour of the payment popups and tiles. */
export function PaymentText({centered, dimmed, error, style, ...props}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <ZelvoText
      {...props}
      style={[
        styles.text,
        centered && styles.centered,
        dimmed && styles.dimmed,
        error && styles.error,
        style,
      ]}
    />
  );
}
