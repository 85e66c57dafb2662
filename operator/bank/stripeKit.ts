/*
 * Plays the bank's side of a card payment for the page: it draws card fields, sends their content
 * to the bank and turns the replies into the shapes that Stripe's callers expect. Each call goes
 * through askBank, which does not throw but resolves with an error member, so a step looks at
 * `error` before it goes on. A confirmation runs in a fixed order: get a payment method, read the
 * payment's state, perhaps ask the card holder, then confirm. Nothing about a payment is kept here
 * between calls; the state is read from the bank each time.
 */
import type {
  PaymentIntent,
  StripeCardElementChangeEvent,
  StripeCardElementOptions,
  StripeError,
} from '@stripe/stripe-js';
import {askCardHolder, cardFields} from './controls.ts';

/** The kit's calls resolve with their errors. */
type Answer<T> = (T & {error?: undefined}) | {error: StripeError};
/**
 * Statuses without an entry here, such as ERROR, become 'requires_payment_method' in
 * retrievePaymentIntent.
 */
const statuses: Record<string, PaymentIntent.Status> = {SUCCESS: 'succeeded', CANCELED: 'canceled'};
type Intent = {paymentIntent: Pick<PaymentIntent, 'status' | 'last_payment_error'>};

/**
 * A call without a body is a plain GET, one with a body a POST of JSON. The path is resolved
 * against the address of this script, not of the page that loads it.
 */
async function askBank<T>(path: string, body?: object): Promise<Answer<T>> {
  try {
    const response = await fetch(
      new URL(path, import.meta.url),
      body && {method: 'POST', headers: {'Content-Type': 'application/json'}, body: JSON.stringify(body)},
    );
    // The body is read before the status is looked at, because a refusal carries its reasons there
    // too. A body that is not JSON throws, and so ends as a connection error below.
    const answer = await response.json();
    if (response.ok) return answer;
    const {type = 'api_error', code, message, declineCode} = answer;
    return {error: {type, code, message, decline_code: declineCode}};
  } catch {
    return {error: {type: 'api_connection_error', message: 'The bank has not answered.'}};
  }
}

const readPayment = (query: Record<string, string>) =>
  askBank<{status: string; asksCardHolder: boolean}>(`payment?${new URLSearchParams(query)}`);

function createCard({style}: StripeCardElementOptions = {}) {
  // There is one listener at a time: a second `on` replaces the first, and changes before the
  // first `on` are dropped.
  let listener: ((event: Pick<StripeCardElementChangeEvent, 'complete' | 'error'>) => void) | undefined;
  const {row, read} = cardFields(() => listener?.({complete: read().complete, error: undefined}));
  row.style.fontSize = style?.base?.fontSize ?? '';
  return {
    read,
    on: (_event: 'change', given: typeof listener) => void (listener = given),
    mount: (place: HTMLElement) => place.append(row),
    destroy: () => row.remove(),
  };
}

type CardElement = ReturnType<typeof createCard>;

async function createPaymentMethod({
  card,
}: {
  card: CardElement;
}): Promise<Answer<{paymentMethod: {id: string}}>> {
  const answer = await askBank<{id: string}>('cards', card.read());
  return answer.error ? answer : {paymentMethod: answer};
}

async function confirmCardPayment(
  clientSecret: string,
  {payment_method: method}: {payment_method: string | {card: CardElement}},
): Promise<Answer<Intent>> {
  // A saved method's id is wrapped in the shape that createPaymentMethod answers, so both ways
  // continue alike.
  const card: Answer<{paymentMethod: {id: string}}> =
    typeof method === 'string' ? {paymentMethod: {id: method}} : await createPaymentMethod(method);
  if (card.error) return card;
  const payment = {clientSecret, paymentMethodId: card.paymentMethod.id};
  const state = await readPayment(payment);
  if (state.error) return state;
  // The card holder is asked only when the bank wants it and the payment has not already
  // succeeded; otherwise the choice counts as 'confirm'.
  const choice = state.asksCardHolder && state.status !== 'SUCCESS' ? await askCardHolder() : 'confirm';
  if (choice === 'cancel')
    return {
      error: {
        type: 'invalid_request_error',
        code: 'payment_intent_authentication_failure',
        message: 'The confirmation was cancelled.',
      },
    };
  // A refusal still goes to the bank, with `refused` true, and the bank's answer decides the
  // outcome. A cancellation has returned above, so the bank hears nothing of it.
  const answer = await askBank<object>('confirm-card-payment', {...payment, refused: choice === 'refuse'});
  return answer.error
    ? {error: answer.error}
    : {paymentIntent: {status: 'succeeded', last_payment_error: null}};
}

async function retrievePaymentIntent(clientSecret: string): Promise<Answer<Intent>> {
  const state = await readPayment({clientSecret});
  if (state.error) return state;
  const declined = {
    type: 'card_error',
    code: 'card_declined',
    decline_code: 'generic_decline',
    message: 'Your card was declined.',
  } as const;
  // For example, ERROR gives 'requires_payment_method' together with the declined error, while
  // CANCELED gives 'canceled' and no error.
  return {
    paymentIntent: {
      status: statuses[state.status] ?? 'requires_payment_method',
      last_payment_error: state.status === 'ERROR' ? declined : null,
    },
  };
}

/** Of Stripe's kit, the calls that the client makes. */
export const createStripe = () => ({
  elements: () => ({create: (_type: 'card', options?: StripeCardElementOptions) => createCard(options)}),
  createPaymentMethod,
  confirmCardPayment,
  retrievePaymentIntent,
});
