/*
 * Frames the card page in a modal with a close button of its own and a question before closing.
 * The state reported by the inner form drives both the spinner and the button, so the customer can
 * leave only while the form waits for them. The button merely opens the question, and confirming
 * it calls onCancel. An error of type OperationCanceled is also passed on as a cancellation, while
 * other errors go to onError. The modal never hides itself; its owner has to unmount it after any
 * of the callbacks.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {useScreenInfo} from '@/components/kit/contexts';
import {Modal} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {removeHashQueryParamsFromUrl} from '@/foundation/core/urls';
import {useLazyValue} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Size} from '@/foundation/ui/screen';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {FormState, isFormWaitingForUserAction} from '@/mw/payment/FormState';
import {browserPage} from '@/platform/payments/browserPage';
import {CoveringIndicator} from '../../shared/CoveringIndicator';
import type {AddCardCallbacks} from './AddCreditCardPopup';
import {AddPaymentMethodIFrameForm} from './AddPaymentMethodIFrameForm';
import {CloseCreditCardFormConfirmationPopup} from './CloseCreditCardFormConfirmationPopup';
import {closeButtonSize, ModalCloseButton} from './ModalCloseButton';

const {margins} = dimensions;
const marginTop = margins.xxxLarge;
/**
 * The bottom margin is larger by half a button because on mobile the close button hangs below the
 * frame.
 */
const marginBottom = margins.xxxLarge + Math.floor(closeButtonSize / 2);

/**
 * The frame clips its content to the rounded corners. The close button has negative offsets that
 * place it outside, so it must remain a sibling of the frame; as a child it would be cut off.
 */
const stylesUpdater = new StylesUpdater(({paymentMethodModal: {background, border}, defaultColors}) =>
  createStyles({
    frame: {
      flex: 1,
      overflow: 'hidden',
      borderRadius: 30,
      borderWidth: margins.medium,
      borderColor: border,
      backgroundColor: background,
    },
    close: {
      position: 'absolute',
      ...(isMobile
        ? {bottom: -closeButtonSize, alignSelf: 'center'}
        : {top: -closeButtonSize, right: -closeButtonSize}),
    },
    spinner: defaultColors.spinner.focused,
  }),
);

/**
 * On mobile the box takes the full width and leaves room for the margins. Elsewhere it is at most
 * 730 by 525 and shrinks with the screen: one of 1000 by 400 gives 730 by 400.
 */
const getBox = ({width, height}: Size) =>
  isMobile
    ? {width, height: height - marginTop - marginBottom, marginTop, marginBottom}
    : {width: Math.min(730, width), height: Math.min(525, height)};

/**
 * Serves as makePayment: adding the card is the whole job, so the method is returned unchanged.
 * Being async, it turns the throw into a rejection, which the form reports through onError.
 */
async function requireCard(method: CustomerPaymentMethod) {
  if (method.type !== PaymentMethodType.Card)
    throw new Error(ErrorType.NotSupported, 'Only cards are supported');
  return method;
}

/** The card page of Hyp. Only its own button closes it: a card may be half way to the bank. */
export function AddPaymentMethodModal({onSuccess, onError, onCancel}: AddCardCallbacks) {
  const styles = useStyles(stylesUpdater);
  const box = getBox(useScreenInfo().size);
  const returnUrl = useLazyValue(() => removeHashQueryParamsFromUrl(browserPage.getAddress()));
  // Starts as Loading, so the spinner covers the frame and the button is disabled until the form
  // reports another state.
  const [formState, setFormState] = useState(FormState.Loading);
  // Set back only when the question is declined. After a confirmation the owner is expected to
  // take the whole modal away.
  const [isAsking, setAsking] = useState(false);
  // The one condition for both the spinner and the close button, which keeps them from
  // contradicting each other.
  const isWaitingForUser = isFormWaitingForUserAction(formState);
  return (
    <>
      <Modal visible contentStyle={{width: box.width}}>
        <View style={box}>
          <View style={styles.frame}>
            <AddPaymentMethodIFrameForm
              returnUrl={returnUrl}
              makePayment={requireCard}
              onFormStateChanged={setFormState}
              onReady={doNothing}
              onValidationStateChanged={doNothing}
              onSuccess={onSuccess}
              onError={error =>
                error instanceof Error && error.type === ErrorType.OperationCanceled
                  ? onCancel()
                  : onError(error)
              }
            />
            <CoveringIndicator visible={!isWaitingForUser} color={styles.spinner} />
          </View>
          <ModalCloseButton
            disabled={!isWaitingForUser}
            style={styles.close}
            onPress={() => setAsking(true)}
          />
        </View>
      </Modal>
      <CloseCreditCardFormConfirmationPopup
        visible={isAsking}
        onConfirm={onCancel}
        onCancel={() => setAsking(false)}
      />
    </>
  );
}
