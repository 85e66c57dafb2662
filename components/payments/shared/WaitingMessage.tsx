/*
 * Shows a centred text above a large spinner, and takes the text from whoever opens the wait.
 */
import {ActivityIndicator, View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from './PaymentText';

/**
 * The colour stands beside the box as a bare value and not inside a style, because
 * ActivityIndicator takes it through its own color prop.
 */
const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    box: {alignItems: 'center', gap: dimensions.margins.xLarge, paddingVertical: dimensions.margins.large},
    color: defaultColors.spinner.default,
  }),
);

/** What a popup holds while it waits. */
export function WaitingMessage({text}: {text: string}) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.box}>
      <PaymentText centered textType={TextType.DialogMessage}>
        {text}
      </PaymentText>
      <ActivityIndicator size="large" color={styles.color} />
    </View>
  );
}
