/*
 * Draws a button that carries the slip's number and copies it when pressed, with a line above it
 * that confirms the copy for a few seconds. A press sets a flag that fills the line, and a timer
 * clears it again. Big screens draw the number as the button's child and follow its focus, while
 * smaller ones hand it over as plain button text.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import type {IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {Log} from '@/foundation/core/log';
import {useTimer} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {browserPage} from '@/platform/payments/browserPage';
import {FormButton, type FormButtonProps} from '../../shared/FormButton';
import {PaymentText} from '../../shared/PaymentText';

/**
 * Milliseconds for which the note stays.
 */
const noteDuration = 5000;

/**
 * The note has a fixed height, so the button below does not jump when the text comes and goes.
 */
const stylesUpdater = new StylesUpdater(({button: {primary}}) =>
  createStyles({
    note: {height: isBigScreen ? 24 : 17},
    button: {marginTop: dimensions.margins.xsmall},
    number: {
      maxWidth: 405,
      marginStart: dimensions.margins.small,
      textAlign: 'center',
      color: primary.text.unfocused,
    },
    focused: {color: primary.text.focused},
  }),
);

interface Props extends FormButtonProps {
  bankSlipNumber: string;
  iconType: IconType;
}

/** Shows the number of a bank slip and copies it. */
export function BankSlipNumberButton({bankSlipNumber, iconType, style, ...props}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {setTimer} = useTimer();
  const [isCopied, setCopied] = useState(false);
  // Needed on big screens alone, where the number is a child with its own colour and has to be
  // recoloured when the button gains or loses focus.
  const [isFocused, setFocused] = useState(false);
  const copy = () => {
    browserPage
      .copy(bankSlipNumber)
      .catch((error: unknown) => Log.error('BankSlipNumberButton', 'Error copying the number', error));
    setCopied(true);
    setTimer(() => setCopied(false), noteDuration);
  };
  // The caller's props come first, so an onPress or icon among them is overridden. The top margin
  // likewise wins over one in the given style.
  const button = {...props, icon: {type: iconType}, onPress: copy, style: [style, styles.button]};
  return (
    <>
      <PaymentText centered dimmed textType={TextType.CalloutSmall} style={styles.note}>
        {isCopied ? t('payments.bankSlip.actions.copiedToClipboard') : ''}
      </PaymentText>
      {isBigScreen ? (
        <FormButton {...button} onFocus={() => setFocused(true)} onBlur={() => setFocused(false)}>
          <ZelvoText
            textType={TextType.SubscriptionDescription}
            numberOfLines={2}
            style={[styles.number, isFocused && styles.focused]}
          >
            {bankSlipNumber}
          </ZelvoText>
        </FormButton>
      ) : (
        <FormButton {...button} text={bankSlipNumber} textFullWidth />
      )}
    </>
  );
}
