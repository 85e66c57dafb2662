/*
 * Draws a payment form that answers to the calls of Adyen's web kit. Mounting lists stored and
 * other methods and chooses the first; choices are reported through onSelect, and typing in the
 * card fields through onChange. Submitting locks the form and hands the chosen method to the
 * client's onSubmit together with two actions. If the client resolves with an action, the form
 * redirects or asks the card holder, whose answer returns through onAdditionalDetails or onError.
 */
import type {CoreConfiguration, PaymentAction, SubmitActions} from '@adyen/adyen-web';
import {askCardHolder, button, cardFields, element} from './controls.ts';

interface Method {
  data: {paymentMethod: Record<string, unknown>};
  isValid: boolean;
}

interface Checkout extends Pick<CoreConfiguration, 'amount' | 'countryCode' | 'paymentMethodsResponse'> {
  onChange: (state: Method) => void;
  onSubmit: (state: Method, component: Dropin, actions: SubmitActions) => void;
  onAdditionalDetails: (state: {data: object}, component: Dropin, actions: SubmitActions) => void;
  onError: (error: {name: string; message: string}) => void;
}

/**
 * By the first digit of the number. Any other digit, or none yet, counts as visa.
 */
const brands = {6: 'maestro', 5: 'mc', 3: 'amex'} as Record<string, string | undefined>;

class Dropin {
  private readonly root = element(
    'div',
    'display: grid; gap: 0.5em; font: clamp(16px, 2.4vw, 24px) sans-serif; color: #00112c',
  );
  /**
   * The checkout is looked up when someone types, so this field may be set up before the
   * constructor has assigned it.
   */
  private readonly card = cardFields(() => this.checkout.onChange(this.read()));
  private readonly checkout: Checkout;
  private readonly onSelect: (method: Method) => void;
  private chosen: Record<string, unknown> = {};

  constructor(checkout: Checkout, {onSelect}: {onSelect: (method: Method) => void}) {
    this.checkout = checkout;
    this.onSelect = onSelect;
  }

  /**
   * A stored card can have the type "scheme" too; only its stored id tells it from a new one.
   */
  private get isNewCard() {
    return this.chosen.type === 'scheme' && this.chosen.storedPaymentMethodId === undefined;
  }

  private read(): Method {
    // Other methods have nothing to fill in, so they are valid as soon as they are chosen.
    if (!this.isNewCard) return {data: {paymentMethod: this.chosen}, isValid: true};
    const {complete, number} = this.card.read();
    return {
      data: {
        paymentMethod: {
          type: 'scheme',
          brand: brands[number.charAt(0)] ?? 'visa',
          encryptedCardNumber: number,
        },
      },
      isValid: complete,
    };
  }

  get isValid() {
    return this.read().isValid;
  }

  mount(place: HTMLElement) {
    const {paymentMethods = [], storedPaymentMethods = []} = this.checkout.paymentMethodsResponse ?? {};
    const methods = [
      ...storedPaymentMethods.map(({id, type, brand, lastFour}) => ({
        label: `${brand} •••• ${lastFour}`,
        name: 'stored',
        data: {type, brand, storedPaymentMethodId: id},
      })),
      ...paymentMethods.map(({type, name}) => ({label: name, name: type, data: {type}})),
    ];
    const choices = methods.map(({label, name, data}) => {
      const box = element(
        'div',
        'padding: 0.2em 0.8em; border: 3px solid transparent; border-radius: 10px; background: white',
      );
      // Goes through all the boxes, which works because it first runs once the list is complete.
      // The choice is set before anything else, as both the test for a new card and the reported
      // method depend on it.
      const choose = () => {
        this.chosen = data;
        for (const other of choices)
          other.box.style.borderColor = other.box === box ? '#0abf53' : 'transparent';
        // There is one row of fields, moved in and out of the box, so digits already typed survive
        // a change of method.
        if (this.isNewCard) box.append(this.card.row);
        else this.card.row.remove();
        this.onSelect(this.read());
      };
      box.append(
        button(
          label,
          `button_adyen_${name}`,
          'width: 100%; padding: 0.5em 0; border: 0; background: none; font-weight: bold; text-align: start',
          choose,
        ),
      );
      return {box, choose};
    });
    this.root.append(...choices.map(({box}) => box));
    place.append(this.root);
    // The client thus hears of a method before anyone presses a button. Without methods nothing is
    // chosen or reported.
    choices[0]?.choose();
    return this;
  }

  private async carryOut(action: PaymentAction | undefined) {
    if (action?.type === 'redirect') return location.assign(action.url ?? '');
    if (action?.type !== 'threeDS2') return undefined;
    const choice = await askCardHolder();
    // Cancelling ends in an error, whereas a refusal is sent on as details like a confirmation,
    // for the client to have it judged.
    if (choice === 'cancel')
      return this.checkout.onError({name: 'CANCEL', message: 'The confirmation was cancelled.'});
    const details = {threeDSResult: choice === 'confirm' ? 'confirmed' : 'refused'};
    // Passes the same actions again, so the reply to the details may lead to a further step or
    // unlock the form.
    return this.checkout.onAdditionalDetails({data: {details}}, this, this.actions);
  }

  private readonly actions: SubmitActions = {
    resolve: ({action}) => void this.carryOut(action),
    reject: () => this.setStatus('ready'),
  };

  submit() {
    this.setStatus('loading');
    this.checkout.onSubmit(this.read(), this, this.actions);
  }

  setStatus(status: 'ready' | 'loading') {
    // An inert form stays visible but takes neither focus nor clicks.
    this.root.inert = status === 'loading';
  }

  showValidation() {}

  unmount() {
    this.root.remove();
  }
}

/** Of Adyen's kit, the calls that the client makes. */
export const adyenKit = {
  Dropin,
  async AdyenCheckout(checkout: Checkout) {
    // Since the method is async, the caller gets a rejected promise. Otherwise the configuration
    // itself serves as the checkout that Dropin receives.
    if (!checkout.countryCode) throw new Error('You must specify a countryCode when initializing checkout.');
    return checkout;
  },
};
