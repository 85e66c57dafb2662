/*
 * Mounts Stripe's card element into a container of this component and gives the parent a handle
 * for creating a payment method or confirming a payment. Once the kit has loaded, an effect
 * creates the card, mounts it and stores a handle bound to both. Changes in the card flow to the
 * parent through onCardElementChange, while errors from the parent come back as a prop and are
 * shown under the fields.
 */
import type {StripeCardElement, Stripe as StripeKit} from '@stripe/stripe-js';
import {useImperativeHandle, useRef, useState, type Ref} from 'react';
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {useFunction, useLazyEffect} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {StripeError} from '@/mw/model/commerce/StripeError';
import {mw} from '@/mw/mw';
import {hasPaymentKits} from '@/platform/payments/kits';
import {KitArea} from '../KitArea';
import {PaymentText} from '../PaymentText';
import {getStripeErrorMessage} from '../texts/paymentErrors';
import {confirmCardPayment, toStripeError} from './stripeCalls';
import {useStripeKit} from './useStripeKit';

const {margins, opacity} = dimensions;
/**
 * Stripe renders the fields in its own iframe, which the application's styles cannot reach, so the
 * font size is passed as an option.
 */
const fieldStyle = {base: {fontSize: isBigScreen ? '24px' : '16px'}};

const stylesUpdater = new StylesUpdater(({paymentMethodIFrame}) =>
  createStyles({
    container: {alignSelf: 'center', maxWidth: '100%'},
    card: {
      minHeight: isBigScreen ? 66 : 46,
      justifyContent: 'center',
      paddingHorizontal: margins.medium,
      borderRadius: 10,
      backgroundColor: paymentMethodIFrame.background,
    },
    // The white indicator over it would not be seen.
    busy: {opacity: opacity.xlow},
    errorArea: {marginTop: margins.small},
  }),
);

export interface StripeHandle {
  /** Rejects with a `StripeError` for what is wrong with the card. */
  createPaymentMethod: () => Promise<{id: string}>;
  /** Rejects as `confirmCardPayment` does. */
  startPayment: (clientSecret: string) => Promise<void>;
}

/**
 * Only the parts of Stripe's change event used here, which lets the component also report a change
 * of its own when a card is mounted.
 */
interface CardElementChange {
  complete: boolean;
  error?: {message: string} | undefined;
}

interface Props {
  /** Empty until the fields are there. */
  ref?: Ref<StripeHandle | null> | undefined;
  /**
   * While this is empty, no kit is requested and no card is mounted.
   */
  publishableKey: string;
  isBusy: boolean;
  /** Shown under the fields. */
  error?: StripeError | undefined;
  /**
   * Also called once with complete set to false whenever a new card is mounted.
   */
  onCardElementChange: (event: CardElementChange) => void;
  /** The provider's script could not be loaded. */
  onError?: ((error: globalThis.Error) => void) | undefined;
  containerStyle?: StyleProp<ViewStyle>;
  cardContainerStyle?: StyleProp<ViewStyle>;
  errorContainerStyle?: StyleProp<ViewStyle>;
}

/**
 * The handle holds on to one kit and the card created by it; the two must stay together.
 */
const createHandle = (kit: StripeKit, card: StripeCardElement): StripeHandle => ({
  async createPaymentMethod() {
    const {error, paymentMethod} = await kit.createPaymentMethod({type: 'card', card});
    // The kit resolves with an error for a refused card, so it is turned into a rejection here.
    if (error) throw toStripeError(error);
    return paymentMethod;
  },
  startPayment: clientSecret => confirmCardPayment(kit, clientSecret, {card}),
});

/** The provider's own card fields: no number passes through the application. */
export function Stripe({ref, publishableKey, isBusy, error, onError, ...props}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const kit = useStripeKit(publishableKey, onError);
  const container = useRef<HTMLDivElement>(null);
  // Kept in state, not in a ref: setting it causes a render, and that render passes the handle on
  // to the parent's ref.
  const [handle, setHandle] = useState<StripeHandle | null>(null);
  const [typingError, setTypingError] = useState('');
  useImperativeHandle<StripeHandle | null, StripeHandle | null>(ref, () => handle, [handle]);

  const onChange = useFunction((event: CardElementChange) => {
    setTypingError(event.error?.message ?? '');
    props.onCardElementChange(event);
  });
  useLazyEffect(() => {
    // The kit arrives after the first render, so this effect depends on it and does nothing until
    // then.
    if (!kit || !container.current) return undefined;
    const card = kit
      .elements()
      .create('card', {hidePostalCode: mw.configuration.hidePostalCode, style: fieldStyle});
    card.on('change', onChange);
    card.mount(container.current);
    setHandle(createHandle(kit, card));
    // A new card is empty. Reporting this clears an old typing error and keeps the parent from
    // relying on the completeness of a previous card.
    onChange({complete: false});
    // Removes the old element before a card for another kit is mounted, and also on unmount.
    return () => card.destroy();
  }, [kit]);

  // This return has to stay below the hooks, which must run in the same order on every render.
  if (!hasPaymentKits) return null;
  return (
    <View style={[styles.container, props.containerStyle, props.cardContainerStyle]}>
      <KitArea containerRef={container} style={[styles.card, isBusy && styles.busy]} />
      <View style={[styles.errorArea, props.errorContainerStyle]}>
        <PaymentText centered error textType={TextType.Callout} testID="text_card_error">
          {error ? getStripeErrorMessage(t, error) : typingError}
        </PaymentText>
      </View>
    </View>
  );
}
