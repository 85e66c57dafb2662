/*
 * Wraps an Interactive in the bordered frame for choices. Focus and the marked state share one
 * border colour, so a tile can stand out while the focus is elsewhere.
 */
import {Interactive, type InteractiveProps} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {borderWidth} = dimensions.payments.product.tile;

/**
 * The border keeps its width in every state and only changes colour, so the content does not shift
 * on focus.
 */
const stylesUpdater = new StylesUpdater(({payments: {product}}) =>
  createStyles({
    tile: {
      ...defaultStyles.noOutline,
      alignItems: 'center',
      justifyContent: 'space-between',
      padding: dimensions.margins.large,
      borderRadius: dimensions.popup.radius,
      borderWidth,
      borderColor: isMobile ? product.border.mobile : product.border.unfocused,
      backgroundColor: product.tile.background,
    },
    focused: {borderColor: product.border.focused},
  }),
);

interface Props extends InteractiveProps {
  /** It looks focused also without the focus. */
  marked?: boolean | undefined;
}

/** The frame of a product, plan or card to choose. */
export function SelectableTile({marked, style, ...props}: Props) {
  // The caller's props may replace the opacity, but not the merged style. The marked border comes
  // last and wins over a border colour in the caller's style.
  const styles = useStyles(stylesUpdater);
  return (
    <Interactive
      activeOpacity={isBigScreen ? 1 : dimensions.opacity.xhigh}
      {...props}
      style={[styles.tile, style, marked && styles.focused]}
      styleFocused={styles.focused}
    />
  );
}
