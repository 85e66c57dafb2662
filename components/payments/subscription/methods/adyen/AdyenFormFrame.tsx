/*
 * Stacks an optional bold warning and the form with the same large margin between them as above
 * and below.
 */
import type {ReactNode} from 'react';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../../shared/PaymentText';

const styles = createStyles({
  frame: {gap: dimensions.margins.large, marginVertical: dimensions.margins.large},
});

/** Adyen's form within a popup, under a warning if there is one. */
export const AdyenFormFrame = ({
  additionalText,
  children,
}: {
  /**
   * Undefined and an empty string both leave the text out entirely, so no blank row or extra gap
   * appears above the form.
   */
  additionalText?: string | undefined;
  children: ReactNode;
}) => (
  <View style={styles.frame}>
    {additionalText ? (
      <PaymentText centered textType={TextType.CalloutBold}>
        {additionalText}
      </PaymentText>
    ) : null}
    {children}
  </View>
);
