/*
 * Writes the customer's id in faint white near the upper end corner, and the externalId when the
 * id is null or undefined. It takes no touches, so what lies beneath stays usable.
 */
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';

const styles = createStyles({
  mark: {
    position: 'absolute',
    top: '12%',
    end: '8%',
    color: constColors.white,
    opacity: dimensions.opacity.low,
    pointerEvents: 'none',
  },
});

/** Tells on a copy of the picture whose screen it was taken from. */
export const FingerprintOverlay = () => (
  <ZelvoText textType={TextType.CalloutSmall} style={styles.mark} testID="fingerprint">
    {mw.customer.id ?? mw.customer.externalId}
  </ZelvoText>
);
