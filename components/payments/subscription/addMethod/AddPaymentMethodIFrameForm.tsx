/*
 * Shows the card page of the payment system in a frame and finds out from the frame's address when
 * a card has been added. An effect fetches the address of the page, and the frame is mounted once
 * both that address and the size of the view are known. Each load of the frame then goes through
 * follow, which waits for a readable address, reads the id of the payment method from it, fetches
 * that method and passes it to makePayment. Failures of both stages meet in fail, which reports
 * the state before the error.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {getBaseUrl} from '@/foundation/core/urls';
import {useFunction, useLazyEffect, useSafeAwait} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {unknownToMWError} from '@/mw/model/commerce/transactionErrors';
import {mw} from '@/mw/mw';
import {FormState} from '@/mw/payment/FormState';
import {PaymentPageFrame} from '@/platform/payments/PaymentPageFrame';
import {CoveringIndicator} from '../../shared/CoveringIndicator';
import type {PaymentFormProps} from '../../shared/PaymentFormProps';
import {readAddedPaymentMethodId} from './readAddedPaymentMethodId';

const TAG = 'AddPaymentMethodIFrameForm';

const stylesUpdater = new StylesUpdater(({paymentMethodIFrame, defaultColors}) =>
  createStyles({
    form: {height: '100%', backgroundColor: paymentMethodIFrame.background},
    spinner: defaultColors.spinner.focused,
  }),
);

/** The card page of the payment system. It is of another origin until it ends on an address of ours. */
export function AddPaymentMethodIFrameForm<Result>({
  returnUrl,
  ...props
}: PaymentFormProps<Result> & {returnUrl: string}) {
  const {onFormStateChanged} = props;
  const styles = useStyles(stylesUpdater);
  const safeAwait = useSafeAwait();
  const [address, setAddress] = useState<string>();
  const [isPageLoading, setPageLoading] = useState(true);
  const [{width, height}, setSize] = useState({width: 0, height: 0});

  const fail = useFunction((error: unknown) => {
    onFormStateChanged(FormState.Error);
    // The global class is named in full because the imported Error hides it. An empty message is
    // replaced by the general one in the next line.
    const message = error instanceof globalThis.Error ? error.message : '';
    props.onError(unknownToMWError(error, message || 'Unexpected error while adding payment method'));
  });

  useLazyEffect(() => {
    const start = async () => {
      // Takes away the frame of an earlier address while the new one is being fetched.
      setAddress(undefined);
      if (!isWeb) throw new Error(ErrorType.NotSupported, 'Supported only on web');
      onFormStateChanged(FormState.Loading);
      const page = await safeAwait(mw.payment.getAddCustomerPaymentMethodUrl(getBaseUrl(returnUrl)));
      // The query carries tokens.
      Log.debug(TAG, 'initialize: payment url:', getBaseUrl(page));
      // Only an absolute http or https address may reach the frame; a relative path or another
      // scheme ends in fail.
      if (!/^https?:\/\//i.test(page))
        throw new Error(ErrorType.BOBadResponse, 'The card page is no web address');
      setAddress(page);
      onFormStateChanged(FormState.Idle);
      props.onValidationStateChanged(true);
      // There is nothing to submit from outside, since the customer finishes within the page
      // itself; the handle only satisfies the contract of payment forms.
      props.onReady({submit: doNothing});
    };
    // Since start is async, the errors thrown in it arrive here as well as rejected requests.
    start().catch(fail);
  }, [returnUrl]);

  // Called on each load of the frame, so it has to tell the steps of the foreign page from its
  // end.
  const follow = async (page: {address?: string} | null) => {
    // The blank page that a frame may begin with is no progress, so the spinner stays.
    if (page?.address === 'about:blank') return;
    setPageLoading(false);
    // Comes after the spinner is switched off, so that it does not stay above a form that has
    // failed.
    if (!page) throw new Error(ErrorType.UnknownError, 'No content window in iframe');
    // An address that cannot be read means that the customer is still on the foreign page; there
    // is nothing to do until the next load.
    if (page.address === undefined) return;
    Log.debug(TAG, 'onLoadIframeContent: iframe url:', getBaseUrl(page.address));
    const id = readAddedPaymentMethodId(page.address);
    onFormStateChanged(FormState.Loading);
    // The page tells only an id, so the method is fetched before makePayment gets it. Success is
    // reported only after makePayment has resolved; if it rejects, fail reports an error instead.
    const result = await props.makePayment(await safeAwait(mw.payment.getCustomerPaymentMethodById(id)));
    onFormStateChanged(FormState.Success);
    props.onSuccess(result);
  };

  return (
    <View style={styles.form} onLayout={({nativeEvent}) => setSize(nativeEvent.layout)}>
      {address !== undefined && width > 0 && height > 0 && (
        <PaymentPageFrame {...{address, width, height}} onLoad={page => follow(page).catch(fail)} />
      )}
      <CoveringIndicator visible={isPageLoading} color={styles.spinner} />
    </View>
  );
}
