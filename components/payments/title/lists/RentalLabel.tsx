import type {StyleProp, TextStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, payments} = dimensions;

const stylesUpdater = new StylesUpdater(colors =>
  createStyles({
    label: {
      color: colors.payments.rentalLabel.text,
      textAlign: 'center',
      marginVertical: margins.large,
      marginHorizontal: payments.productsListEndMargin,
    },
  }),
);

export const RentalLabel = ({label, style}: {label: string; style?: StyleProp<TextStyle>}) => (
  <ZelvoText textType={TextType.LabelSmall} style={[useStyles(stylesUpdater).label, style]}>
    {label}
  </ZelvoText>
);
