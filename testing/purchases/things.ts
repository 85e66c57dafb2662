/*
 * Plays the customer's side of a purchase on the application's own payment functions, without its
 * screens. `things` gives `History` an account, a payment method, a way to buy and a test of
 * ownership that looks at the operator's own data. A buy usually reads what the page would show,
 * notes the price in `confirmed`, and only then pays; it returns a `Told` or throws, and
 * `History.hear` turns the throw into one. Prices and orders already seen are kept by `Page`, so a
 * second press on the same page goes on with what the first one saw.
 */
import type {Stripe as StripeKit} from '@stripe/stripe-js';
import {confirmCardPayment} from '@/components/payments/shared/stripe/stripeCalls';
import {getBestOffer} from '@/components/payments/shared/texts/bestOffers';
import {
  mapSubscriptionStatusToPurchaseStatus,
  PurchaseStatus,
} from '@/components/payments/subscription/result/purchaseResult';
import {
  isUserSubscription,
  prepareSubscriptions,
} from '@/components/payments/subscription/tiles/prepareSubscriptions';
import {
  getSubscriptionAction,
  SubscriptionAction,
} from '@/components/payments/subscription/tiles/subscriptionActions';
import {Error, ErrorType} from '@/foundation/core/errors';
import {
  EntitlementState,
  PaymentUpdateStatus,
  SubscriptionPaymentStatus,
  type SubscriptionStatus,
} from '@/foundation/domain';
import {getBuyProducts} from '@/foundation/media/purchase';
import {getUserSubscriptionOffer} from '@/mw/commerce/subscriptionPlans';
import {applyDiscountVoucherCode, findProductVoucherInfo} from '@/mw/commerce/vouchers';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import {StripeError} from '@/mw/model/commerce/StripeError';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import type {Account} from '@/operator/accounts/Account';
import {createStripe} from '@/operator/bank/stripeKit';
import {PurchaseFlowType} from '@/packages/brand/current';
import {
  AdyenPaymentConfirmationRequiredError,
  AdyenPaymentResultCode,
  AdyenResponseError,
} from '@/mw/payment/adyenTypes';
import {openPurchases} from '@/mw/payment/openPurchases';
import {PaymentMethodId, PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {isBeingPaid, isOutcomeUnknown, judge} from '@/mw/payment/paymentOutcome';
import {confirmRedirectedBill} from '@/mw/payment/return/readReturn';
import {isSoldOtherwise, soldOtherwise} from '@/mw/payment/soldOtherwise';
import {confirmHeldPayment} from '@/mw/payment/subscription/confirmHeldPayment';
import {isPaidMeanwhile} from '@/mw/payment/subscription/isPaidMeanwhile';
import {
  assignPaymentMethod,
  confirmMaestroPurchase,
  createSubscriptionPurchase,
} from '@/mw/payment/subscription/subscriptionPurchase';
import {createAdyenOrderPayment} from '@/mw/payment/title/createAdyenOrderPayment';
import {finalizePayment} from '@/mw/payment/title/finalizePayment';
import {openPayments} from '@/mw/payment/title/openPayments';
import type {NewOrder} from '@/mw/payment/title/NewOrder';
import {RejectedPaymentError, UnexpectedPaymentError} from '@/mw/payment/title/paymentErrors';
import {PaymentWizardStep} from '@/mw/payment/title/PaymentWizardStep';
import {resumePayment} from '@/mw/payment/title/resumePayment';
import {startOrderPayment} from '@/mw/payment/title/startOrderPayment';
import {
  billedPrice,
  cards,
  film,
  hasFilm,
  History,
  minute,
  type Card,
  type Thing,
  type Told,
} from './History';
import {Page} from './pages';

// What is sold, and how a person buys it on the application's screens, in brief.

const {Stripe, Adyen} = PaymentMethodId;
/**
 * Typed as unknown so that the check below can narrow it to the kit's full type without a cast.
 * The check compares the object with itself, so at run time it lets the kit through.
 */
const kit: unknown = createStripe();
const isKit = (made: unknown): made is StripeKit => made === kit;
if (!isKit(kit)) throw new TypeError("It is the bank's");
const stripe: StripeKit = kit;

/**
 * Puts a card number where the bank finds it under `id`. Without an id it makes a new one; with
 * the id of a stored card it replaces the number behind it, so the same stored card can be refused
 * on one press and accepted on the next.
 */
const registerCard = (card: Card, id = `pm_${History.current.run.nextId()}`): string => {
  History.current.run.cards.set(id, {number: cards[card], brand: 'visa', expiryMonth: 12, expiryYear: 2040});
  return id;
};

// Films

const stepsTold: Partial<Record<PaymentWizardStep, Told>> = {
  [PaymentWizardStep.PaymentConfirmed]: 'paid',
  [PaymentWizardStep.PaymentInProgress]: 'unknown',
  [PaymentWizardStep.Error]: 'refused',
};

/**
 * A string means that there is nothing to buy and is already the answer to the press; callers test
 * for it with `typeof` before they order.
 */
async function findFilm(): Promise<TitleObject | Told> {
  const title = await mw.catalog.getTitleById(film.mediaId);
  // A film whose payment is still being worked on counts as held too, or a second press would
  // order it twice.
  return title.isEntitled || title.entitlementState === EntitlementState.EntitlementInProgress
    ? 'held'
    : title;
}

/** His page shows what it has read until it learns that this is sold otherwise. */
function onPage<Shown>(read: () => Promise<Shown>) {
  // Weak keys let a closed page go together with what it has shown. Pages are new in each
  // `History`, so nothing is carried from one to the next although this map lives as long as the
  // module.
  const shown = new WeakMap<Page, Shown>();
  return async <Result>(buy: (seen: Shown) => Promise<Result>): Promise<Result> => {
    const page = Page.now;
    // If `read` throws, nothing is stored and the next press reads again.
    const seen = shown.get(page) ?? (await read());
    shown.set(page, seen);
    return buy(seen).catch((error: unknown) => {
      // Other failures keep what was seen: after a refused card the next press offers the same
      // price, even if the operator has changed it meanwhile. Only the news that it is sold
      // otherwise makes the page read anew.
      if (isSoldOtherwise(error)) shown.delete(page);
      throw error;
    });
  };
}

const seeFilm = onPage(async () => {
  const title = await mw.catalog.getTitleById(film.mediaId);
  const product = getBuyProducts(title).find(({id}) => id === film.productId);
  const offer = product && getBestOffer(product.offers);
  // A film that was withdrawn has no product here, and so no offer. It ends in the same error as a
  // changed price.
  if (!offer) throw soldOtherwise();
  return {amount: offer.price, currency: offer.currency};
});

/** He reads the price, and says yes. */
const orderFilm = (
  {confirmed}: History,
  pay: (order: NewOrder, media: TitleObject) => Promise<Told>,
): Promise<Told> =>
  seeFilm(async amount => {
    // Looked up at each press, unlike the price, because another tab may have bought the film
    // since this page was opened.
    const media = await findFilm();
    if (typeof media === 'string') return media;
    // Added before paying, so that the price is on record whatever becomes of the payment, and
    // after the check above, so that a film already held adds none.
    confirmed.add(amount.amount);
    return pay({...film, amount}, media);
  });

async function payOldOrder({confirmed}: History, order: OrderObject, card: Card): Promise<Told> {
  const media = await findFilm();
  if (typeof media === 'string') return media;
  // The old order keeps its own price; what the catalogue asks today plays no part.
  confirmed.add(order.price);
  return payByStripe(order, media, card);
}

async function payByStripe(order: NewOrder | OrderObject, media: TitleObject, card: Card): Promise<Told> {
  const payment = await startOrderPayment(order, Stripe);
  // Remembered before the bank is asked. If the page closes during the confirmation, the code
  // below never runs, and this record is what is left of the payment.
  await openPayments.remember(media.id, {...payment, product: {name: 'Film'}});
  try {
    await confirmCardPayment(stripe, payment.customProperties.stripe?.clientSecret ?? '', registerCard(card));
  } catch (error) {
    // Only a `StripeError` is a clear no from the bank. Anything else is unexpected, and an
    // unknown outcome goes before both, because the money may have moved.
    const Failure = error instanceof StripeError ? RejectedPaymentError : UnexpectedPaymentError;
    const failure = isOutcomeUnknown(error)
      ? new Error(ErrorType.TransactionNotFinalized)
      : new Failure('', payment, error);
    // Awaited before the throw, so that the purchase is released by the time the customer hears of
    // the failure and can press again.
    await openPurchases.release(payment.orderId, failure);
    throw failure;
  }
  // Only an order that exists already has an `id`; the one that `orderFilm` puts together has just
  // product, media and amount.
  const status = 'id' in order ? order.orderStatus : undefined;
  // A step that `stepsTold` does not list is told as refused.
  return stepsTold[(await finalizePayment(media, {...payment, orderStatus: status})).step] ?? 'refused';
}

/**
 * Runs on the new page that the bank leads back to, so it knows nothing but what `payByAdyen`
 * remembered for this film. No such payment, or a step without an entry in `stepsTold`, is told as
 * held.
 */
async function resumeFilm(redirectResult: string): Promise<Told> {
  const payment = await openPayments.get(film.mediaId);
  const result = payment && (await resumePayment(new TitleObject(film.mediaId), payment, redirectResult));
  return (result && stepsTold[result.step]) ?? 'held';
}

/**
 * The two results that the bank's question can bring. Callers deal with 'cancel' first; here it
 * would count as refused.
 */
const authenticated = (choice: string) => ({redirectResult: choice === 'confirm' ? 'confirmed' : 'refused'});

async function payByAdyen(history: History, order: NewOrder, media: TitleObject): Promise<Told> {
  // Has to come before `makePayment`, since it sets how the operator's bank will answer the coming
  // payment.
  history.bankAnswers(['Authorised', 'Refused', 'IdentifyShopper', 'RedirectShopper', 'Pending'] as const);
  return new Promise((resolve, reject) => {
    // Filled in when the payment starts, and read by `onPaymentError`, which is not given the
    // order itself.
    let orderId = '';
    const form = createAdyenOrderPayment(() => ({
      order,
      async onPaymentStarted(payment) {
        orderId = payment.orderId;
        await openPayments.remember(media.id, {...payment, product: {name: 'Film'}});
      },
      // What the customer hears is the step that `finalizePayment` arrives at, not the bank's
      // code: a pending payment takes this way too and can end as 'unknown'.
      onPaymentSuccess: payment =>
        void finalizePayment(media, payment).then(({step}) => resolve(stepsTold[step] ?? 'refused')),
      onPaymentError: error => void openPurchases.release(orderId, error).then(() => reject(error)),
    }));
    const {Authorised, Pending, IdentifyShopper, RedirectShopper} = AdyenPaymentResultCode;
    // Follows the bank's answers until one is final. With IdentifyShopper and 'confirm', for
    // example, it sends 'confirmed' as details and calls itself with the new answer; Authorised
    // then ends in `onSuccess`.
    const go = async (answer: ReturnType<typeof form.makePayment>): Promise<void> => {
      const {resultCode} = await answer;
      if (resultCode === Authorised || resultCode === Pending) return form.onSuccess(resultCode);
      // This never resolves, so the lines below are not reached for a redirect. The way goes on in
      // `resumeFilm`, on another page.
      if (resultCode === RedirectShopper) await history.leaveForBank(resumeFilm);
      // Refused ends here, as does every other code that has no branch of its own.
      if (resultCode !== IdentifyShopper) throw new AdyenResponseError('', {resultCode});
      const choice = await history.ask();
      if (choice === 'cancel') throw new Error(ErrorType.OperationCanceled);
      return go(form.makePaymentDetails({details: authenticated(choice)}));
    };
    // Errors from any round arrive here, the customer's cancelling included, and go through the
    // form like a failure on the real screen. The outer promise is settled by the form's
    // callbacks, not by `go`.
    go(form.makePayment({})).catch((error: unknown) => form.onFailure(error));
  });
}

// Plans

const purchaseStatusesTold: Record<PurchaseStatus, Told> = {
  [PurchaseStatus.Success]: 'paid',
  [PurchaseStatus.InProgress]: 'unknown',
  [PurchaseStatus.Error]: 'refused',
};
/**
 * Goes through the application's own mapping first, so the customer hears what the result screen
 * would show for this status.
 */
const tell = (status: SubscriptionStatus): Told =>
  purchaseStatusesTold[mapSubscriptionStatusToPurchaseStatus(status)];

/**
 * Gives the purchase code the kit in the shape it expects: it passes an object, while
 * `confirmCardPayment` takes the kit, the secret and the card's id one by one.
 */
const kitHandle = {
  confirmCardPayment: ({clientSecret, paymentMethodId}: {clientSecret: string; paymentMethodId: string}) =>
    confirmCardPayment(stripe, clientSecret, paymentMethodId),
  retrieveLastPaymentError: async () => undefined,
};

const createPurchase = () =>
  createSubscriptionPurchase({
    isStripe: true,
    getStripe: () => kitHandle,
    // Once the page has closed, this promise never settles, so the rest of the purchase does not
    // run on for a page that is gone.
    safeAwait: promise => Page.now.answer(promise),
  });

/**
 * Stores one card on both sides: in the operator's account, and as the object the application
 * would have read from there. Both must carry the same `id` and `externalId`. The digits shown are
 * 4242 for every card; whether it pays depends on the number registered under `externalId`, which
 * for 'refused' is 4000000000000002.
 */
function addCard(history: History, card: Card) {
  const display = {brand: 'visa', lastFourDigits: '4242', expiryMonth: 12, expiryYear: 2040};
  const {account, run} = history;
  const [id, externalId] = [run.nextId(), registerCard(card)];
  account.paymentMethods.push({
    id,
    type: 'card',
    paymentSystem: 'stripe',
    externalId,
    displayData: {type: 'card', ...display},
  });
  return {
    id,
    type: PaymentMethodType.Card,
    paymentSystem: PaymentSystem.Stripe,
    externalId,
    displayData: display,
  } satisfies CustomerPaymentMethod;
}

/** The ways to pay what is owed: the card that is stored again, or another one. */
async function payOwed(
  history: History,
  own: UserSubscriptionObject,
  card: Card,
  isOther: boolean,
): Promise<Told> {
  // A status that cannot be read is no reason to stop: it becomes undefined, which rules out a
  // retry and leads to another card.
  const paymentStatus = await mw.subscriptions
    .getUserSubscriptionPaymentStatus(own.id)
    .catch(() => undefined);
  const canRetry = paymentStatus === SubscriptionPaymentStatus.RequiresAction;
  if (canRetry && !isOther) {
    const id = own.paymentInfo?.customerPaymentMethodId ?? 0;
    const stored = history.account.paymentMethods.find(method => method.id === id);
    // The number of this press goes under the stored card's own id, so the card on file behaves as
    // `card` says. `?? undefined` turns null into undefined, because only undefined makes
    // `registerCard` choose a new id.
    const externalId = registerCard(card, stored?.externalId ?? undefined);
    return confirmHeldPayment(kitHandle, own.id, {id, externalId}).then(
      (): Told => 'paid',
      async (error: unknown): Promise<Told> => {
        // The confirmation can fail because the debt was settled by another way, such as a second
        // tab. Only if that is not so does the first error stand.
        if (await isPaidMeanwhile(own.id)) return 'paid';
        throw error;
      },
    );
  }
  return changeCard(own, addCard(history, card));
}

async function changeCard(own: UserSubscriptionObject, method: ReturnType<typeof addCard>): Promise<Told> {
  const status = await assignPaymentMethod(own.id, method.id);
  if (status === PaymentUpdateStatus.Processing) return 'unknown';
  // Past this line the status is RequiresAction. Of the others only a clear 'paid' counts as paid,
  // and the one still being processed has been told above.
  if (status !== PaymentUpdateStatus.RequiresAction) return judge(status) === 'paid' ? 'paid' : 'refused';
  // If the bank refuses or the question stays open, this throws and `History.hear` finds the word
  // for it.
  await confirmHeldPayment(kitHandle, own.id, method);
  return 'paid';
}

async function readTile(subscriptionId: string) {
  const [offered, owned, open] = await Promise.all([
    mw.subscriptions.getSubscriptions(),
    mw.subscriptions.getUserSubscriptionsWithPaymentInfo(),
    openPurchases.list(),
  ]);
  // The main subscription has a list of its own, of which the first entry counts; add-ons are
  // found by id among the others.
  const [[main], others] = prepareSubscriptions(offered, owned);
  const item =
    subscriptionId === 'main'
      ? main
      : others.find(each => (isUserSubscription(each) ? each.subscription : each).id === subscriptionId);
  if (!item) throw new TypeError(`No tile for ${subscriptionId}`);
  // The action also depends on purchases still under way on this device. Those whose `told` is
  // 'open' are left out, so they do not change what the tile offers.
  const action = getSubscriptionAction(
    item,
    PurchaseFlowType.Full,
    open.filter(({told}) => told !== 'open'),
  );
  // `own` is missing when the plan is only offered, which callers take as nothing owned yet.
  return {action, own: isUserSubscription(item) ? item : undefined};
}

interface Plan {
  subscriptionId: string;
  productId: string;
  code?: string;
}

/** The code is applied while the plan is chosen: who hears that it is spent does not buy. */
async function readPlan({subscriptionId, productId, code}: Plan) {
  const {products} = await mw.subscriptions.getSubscriptionById(subscriptionId);
  const plan = products.find(({id}) => id === productId);
  const price = plan && getUserSubscriptionOffer(plan, 'EUR')?.price;
  // Compared with undefined, since a price of 0 is still a price.
  if (price === undefined) throw soldOtherwise();
  const applied = code ? await applyDiscountVoucherCode(code, products) : undefined;
  const voucher = findProductVoucherInfo(applied?.vouchers, productId, 'EUR');
  // `price` is the listed one, which the order names as offered; `charged` is what the customer
  // reads and confirms. Without a voucher for this product both are the same.
  return {price, voucher, charged: voucher?.details.amount ?? price};
}

/**
 * `seePlan` is made once for each plan and not at each press; otherwise no page would remember the
 * price it has shown.
 */
function buyPlan(plan: Plan) {
  const {productId} = plan;
  const seePlan = onPage(() => readPlan(plan));
  return async (history: History, card: Card): Promise<Told> => {
    const {action, own} = await readTile(plan.subscriptionId);
    const {startSubscription, purchaseSubscription, confirmResumedPayment, changeSubscriptionPaymentMethod} =
      createPurchase();
    // Who has an older page before him orders anew.
    const isOld =
      action !== SubscriptionAction.Purchase && !own?.isActive() && !history.isCalm && history.chance(0.1);
    // An old page orders anew although the tile would by now offer something else. That never
    // happens once the history is calm, nor for a plan that is active.
    if (action === SubscriptionAction.Purchase || isOld) {
      return seePlan(async ({price, voucher, charged}) => {
        // The reduced amount is noted, while the order below is created with the listed price and
        // the voucher goes along separately.
        history.confirmed.add(charged);
        const order = {productId, currency: 'EUR', paymentMethodId: Stripe};
        const start = {customerPaymentMethod: addCard(history, card), voucher};
        // Both ways to start a plan are tried in turn by chance: in one call, or with an order
        // created first. The second can break off between its two requests and leave an order
        // without a start.
        const {subscriptionStatus} = await (history.chance(0.5)
          ? purchaseSubscription({...order, price, ...start})
          : startSubscription({
              ...start,
              order: await mw.payment.createOrder({...order, offeredPrice: price}),
            }));
        return tell(subscriptionStatus);
      });
    }
    // From here on the customer owns the plan but it is not active, so each way below goes on with
    // that subscription instead of ordering another.
    if (!own || own.isActive() || action === SubscriptionAction.Processing) return 'held';
    if (action === SubscriptionAction.Manage) return payOwed(history, own, card, history.chance(0.5));
    const {paymentInfo} = own;
    if (paymentInfo?.extraParameters.paymentStatus === SubscriptionPaymentStatus.RequiresAction) {
      // The payment waits for the card that is on file, so this press's number is put under that
      // card's id before the confirmation.
      registerCard(
        card,
        history.account.paymentMethods.find(({id}) => id === paymentInfo.customerPaymentMethodId)
          ?.externalId ?? '',
      );
      return tell(await confirmResumedPayment(paymentInfo));
    }
    // Nothing waits for a confirmation, so the subscription gets a new card.
    const customerPaymentMethod = addCard(history, card);
    const change = {userSubscriptionId: own.id, customerPaymentMethod};
    return tell((await changeSubscriptionPaymentMethod(change)).subscriptionStatus);
  };
}

const seeStart = onPage(() => readPlan({subscriptionId: 'main', productId: '31'}));

/** The order of the form that a page shows: all its tries pay that. */
const forms = new WeakMap<Page, OrderObject>();

/**
 * Gives the order to pay, or a word if there is nothing more to pay by the form. The caller keeps
 * only an order for the next try.
 */
async function chooseOrder(history: History, card: Card): Promise<OrderObject | Told> {
  const {action, own} = await readTile('main');
  if (own?.isActive() || action === SubscriptionAction.Processing) return 'held';
  if (!own || action === SubscriptionAction.Purchase)
    return seeStart(({price}) => {
      history.confirmed.add(price);
      return mw.payment.createOrder({productId: '31', currency: 'EUR', offeredPrice: price});
    });
  history.confirmed.add(own.order.price);
  // An order not yet paid is used again, so that trying once more does not create a second one.
  if (action !== SubscriptionAction.Manage) return own.order;
  // Another card pays what the first has not.
  const id = history.run.nextId();
  const externalId = registerCard(card);
  // Not done by `addCard`, which would store the card as one of Stripe's.
  history.account.paymentMethods.push({id, type: 'card', paymentSystem: 'adyen', externalId});
  const outcome = judge(await assignPaymentMethod(own.id, id));
  // Whatever is neither clearly paid nor clearly refused is told as unknown.
  return outcome === 'paid' || outcome === 'refused' ? outcome : 'unknown';
}

async function buyPlanByAdyen(history: History): Promise<Told> {
  const page = Page.now;
  // Only the first press on a page chooses an order. After a refused card the next one finds it in
  // `forms` and pays the same.
  const order = forms.get(page) ?? (await chooseOrder(history, 'good'));
  if (typeof order === 'string') return order;
  forms.set(page, order);
  // RedirectShopper is not among these, as this way has no branch for a bank page of its own.
  history.bankAnswers(['Authorised', 'Refused', 'IdentifyShopper', 'Pending'] as const);
  const id = history.run.nextId();
  history.account.paymentMethods.push({id, type: 'maestro', paymentSystem: 'adyen', externalId: null});
  const method = {id, type: PaymentMethodType.Maestro, paymentSystem: PaymentSystem.Adyen} as const;
  try {
    const started = await mw.subscriptions
      .startSubscription({order, customerPaymentMethod: method})
      .catch(async (error: unknown) => {
        // The bank wants a confirmation: its question is shown, and the answer finishes the order
        // that was already started.
        if (!(error instanceof AdyenPaymentConfirmationRequiredError)) throw error;
        const choice = await history.ask();
        if (choice === 'cancel') throw new Error(ErrorType.OperationCanceled);
        return confirmMaestroPurchase(order.id, authenticated(choice));
      });
    // The start has been answered, whatever it says, so a later press looks at the tile again.
    forms.delete(page);
    return started ? tell(started.subscriptionStatus) : 'refused';
  } catch (error) {
    // The order may still be paid, so the form must not offer it a second time. After any other
    // error it stays, and the next press pays that same order.
    if (isBeingPaid(error)) forms.delete(page);
    throw error;
  }
}

async function payBill(history: History): Promise<Told> {
  const {own} = await readTile('main');
  const bill = mw.subscriptions.getPendingPayment(await mw.subscriptions.getPayments({}));
  // A payment of this very bill may be on its way from an earlier press or another tab; paying
  // again could charge it twice.
  const isOpen = (await openPurchases.list()).some(
    ({kind, id, told}) => told !== 'open' && kind === 'bill' && id === bill?.id,
  );
  if (!bill || !own || isOpen) return 'held';
  history.confirmed.add(bill.amount);
  history.bankAnswers(['Authorised', 'Refused', 'IdentifyShopper', 'RedirectShopper', 'Pending'] as const);
  const paid = await mw.subscriptions.payForBilling({paymentId: bill.id, externalData: {}});
  const tellBill = (code: AdyenPaymentResultCode | undefined): Told => {
    const outcome = judge(code);
    return outcome === 'paid' || outcome === 'refused' ? outcome : 'unknown';
  };
  const {adyenResponse} = paid;
  // The answer arrives on a new page, which knows the bill only through this closure.
  if (adyenResponse?.resultCode === AdyenPaymentResultCode.RedirectShopper)
    return history.leaveForBank(async result =>
      (await confirmRedirectedBill(bill.referenceId, result)).inProgress ? 'unknown' : 'paid',
    );
  // Only 'open' leaves something to ask. Every other judgement is the final word on this payment.
  if (judge(adyenResponse?.resultCode) !== 'open') return tellBill(adyenResponse?.resultCode);
  const choice = await history.ask();
  // Here cancelling is told directly as refused; nothing is thrown, unlike in the film and plan
  // forms.
  if (choice === 'cancel') return 'refused';
  const confirmed = await mw.payment.confirmAdyenPayment({
    orderId: paid.payment?.orderId ?? '',
    details: authenticated(choice),
  });
  return tellBill(confirmed.resultCode);
}

// What is sold

const [anna, ben, clara, hana] = ['A1001', 'A1002', 'A1003', 'A1008'];
/**
 * Made for `isOwned`: the account holds numbers where the application uses strings, hence 31 here
 * and '31' in the plans. A subscription that is not active does not count.
 */
const hasPlan =
  (...ids: number[]) =>
  ({subscriptions}: Account) =>
    subscriptions.some(({productId, status}) => ids.includes(productId) && status === 'active');

/**
 * `isForm` makes `History.press` ignore a second press while the page still waits for the first.
 * Entries without it (the change of plan, the bill, the gift and the discount) do take two presses
 * at once, and must not sell twice even then.
 */
export const things = {
  'a film by Stripe': {
    account: anna,
    method: Stripe,
    isForm: true,
    buy: (history, card) => orderFilm(history, (order, media) => payByStripe(order, media, card)),
    isOwned: hasFilm,
  },
  'an old order': {
    isForm: true,
    account: anna,
    method: Stripe,
    // Runs before the first page opens. The id 77 is used in two more places: `buy` reads this
    // order by it, and `History.press` recognises by it that two devices may be paying the same
    // old order. The date lies 30 days back: 30 * 24 * 60 minutes.
    prepare: account =>
      account.orders.push({
        id: 77,
        productId: 14,
        productName: 'Film',
        assetUid: film.mediaId,
        paymentMethodId: 'stripe',
        currency: 'EUR',
        amount: 7.99,
        creationDate: new Date(Date.now() - 30 * 24 * 60 * minute).toISOString(),
        orderStatus: 'PAYMENT_FAILED',
      }),
    async buy(history, card) {
      const order = await mw.catalog.getOrderById('77');
      // In about seven of ten presses he pays the old order, if the application still allows it;
      // otherwise he orders the film anew at today's price.
      return history.chance(0.7) && mw.payment.isOrderRepaymentAllowed(order)
        ? payOldOrder(history, order, card)
        : orderFilm(history, (anew, media) => payByStripe(anew, media, card));
    },
    isOwned: hasFilm,
  },
  'a film by Adyen': {
    isForm: true,
    account: anna,
    method: Adyen,
    buy: history => orderFilm(history, (order, media) => payByAdyen(history, order, media)),
    isOwned: hasFilm,
  },
  'a plan': {
    isForm: true,
    account: ben,
    method: Stripe,
    buy: buyPlan({subscriptionId: 'main', productId: '31'}),
    isOwned: hasPlan(31),
  },
  'a plan with a code': {
    isForm: true,
    account: ben,
    method: Stripe,
    buy: buyPlan({subscriptionId: 'main', productId: '33', code: 'WELCOME20'}),
    isOwned: hasPlan(33),
  },
  'a plan by Adyen': {
    account: ben,
    method: Adyen,
    isForm: true,
    buy: buyPlanByAdyen,
    isOwned: hasPlan(31),
  },
  'an add-on': {
    isForm: true,
    account: anna,
    method: Stripe,
    buy: buyPlan({subscriptionId: 'sport', productId: '41'}),
    isOwned: hasPlan(41),
  },
  'what is owed': {
    isForm: true,
    account: clara,
    method: Stripe,
    async buy(history, card) {
      const {action, own} = await readTile('main');
      if (!own || action === SubscriptionAction.Processing) return 'held';
      // Something can be owed while the plan is still active, so before things calm down about
      // half of the presses go on to pay. Afterwards an active plan is enough.
      if (own.isActive() && (history.isCalm || history.chance(0.5))) return 'held';
      history.confirmed.add(own.order.price);
      // In the calm end he takes another card, which does not depend on what became of the first.
      return payOwed(history, own, card, history.isCalm || history.chance(0.5));
    },
    isOwned: hasPlan(31),
  },
  'another card': {
    isForm: true,
    account: anna,
    method: Stripe,
    async buy(history, card) {
      const {action, own} = await readTile('main');
      return own && action === SubscriptionAction.Manage ? changeCard(own, addCard(history, card)) : 'held';
    },
    // New cards go to the end of the list, so the first one is still the card he began with. The
    // change is done once the subscription names any other, where a confirmed method goes before
    // the one merely assigned.
    isOwned: ({subscriptions: [own], paymentMethods: [first]}) =>
      own !== undefined && (own.confirmedMethodId ?? own.customerPaymentMethodId) !== first?.id,
  },
  'a change of plan': {
    account: anna,
    method: Stripe,
    async buy({account, confirmed}) {
      const userSubscriptionId = account.subscriptions[0]?.id ?? '';
      // Read at each press and not kept for the page, so the proration below starts from the
      // current price.
      const {price} = await readPlan({subscriptionId: 'main', productId: '33'});
      const change = {productId: '33', userSubscriptionId, currency: 'EUR'};
      const {prorationAmount, prorationPreviewToken} = await mw.subscriptions.getProration({
        ...change,
        amount: price,
      });
      // He agrees to the amount for the rest of the period, not to the plan's full price. The
      // token ties the update to this preview.
      confirmed.add(prorationAmount);
      const update = {...change, offeredPrice: price, immediateUpgrade: true, prorationPreviewToken};
      await mw.subscriptions.updateSubscription(update);
      return 'paid';
    },
    isOwned: hasPlan(33),
  },
  'a bill': {
    account: hana,
    method: Adyen,
    buy: payBill,
    // Looks at every payment of the account, so one that is still open or has failed is enough for
    // the bill to count as unpaid.
    isOwned: ({payments}) => payments.every(({status}) => status === 'SUCCESS'),
  },
  'a film on the bill': {
    account: anna,
    method: PaymentMethodId.Billing,
    isForm: true,
    async buy({account, confirmed}) {
      // Asks the operator's account directly. Two presses may both pass here before either is
      // billed; then `answerBilled` turns the second away.
      if (hasFilm(account)) return 'held';
      confirmed.add(billedPrice);
      await mw.catalog.purchase(PurchaseMethod.Billing, {productId: film.productId, offerId: '1'});
      return 'paid';
    },
    isOwned: hasFilm,
  },
  'a gift': {
    account: ben,
    method: Stripe,
    // Costs nothing, so no price is confirmed.
    async buy() {
      await mw.catalog.purchase(PurchaseMethod.Voucher, {voucher: 'GIFT3', load: false});
      return 'paid';
    },
    isOwned: hasPlan(32),
  },
  'a discount': {
    account: anna,
    method: Stripe,
    async buy({account}) {
      const userSubscriptionId = account.subscriptions[0]?.id ?? '';
      await mw.subscriptions.redeemUserSubscriptionVoucher({userSubscriptionId, voucherCode: 'WELCOME20'});
      return 'paid';
    },
    // The code has to be on the first subscription, the same one that `buy` redeems it for.
    isOwned: ({subscriptions}) => subscriptions[0]?.voucher?.code === 'WELCOME20',
  },
} satisfies Record<string, Thing>;
