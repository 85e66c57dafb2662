import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../shared/PaymentText';

const {margins, popup} = dimensions;

const stylesUpdater = new StylesUpdater(({subscriptionPopup}) =>
  createStyles({
    note: {
      marginTop: margins.medium,
      padding: margins.medium,
      borderWidth: 2,
      borderRadius: popup.radius,
      borderColor: subscriptionPopup.separator,
    },
  }),
);

export const FramedNote = ({text}: {text: string}) => (
  <View style={useStyles(stylesUpdater).note}>
    <PaymentText centered textType={TextType.SubscriptionChangeInfo}>
      {text}
    </PaymentText>
  </View>
);
