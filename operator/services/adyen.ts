/*
 * Answers in place of Adyen when a payment or a new payment method is tried in a test run.
 * adyenAnswer weighs the run's setting and the card number and gives a refusal, a plain result or
 * an action for the shopper. addAdyenMethod builds on it in one or two calls: the first may keep
 * the request data in run.cardsInQuestion and return the action, and the second, which brings
 * details, turns the kept data into a method.
 */
import type {Account, CustomerPaymentMethod} from '../accounts/Account.ts';
import {declined} from '../http/answers.ts';
import {isRecord} from '../http/shape.ts';
import type {TestRun} from '../run/TestRun.ts';
import {declineReasonOfNumber, shopperPageUrl} from './bank.ts';

type Data = Record<string, unknown>;

const refusal = (refusalReasonCode: string) => ({
  resultCode: 'Refused',
  refusalReasonCode,
  refusalReason: 'Refused',
});

/**
 * The data comes unchecked from a request, so a missing or malformed paymentMethod becomes an
 * empty record and the readers below use their defaults.
 */
const enteredMethod = ({paymentMethod}: Data): Data => (isRecord(paymentMethod) ? paymentMethod : {});

/** The stand-in of the form does not encrypt. */
const cardNumber = (data: Data) => {
  const {encryptedCardNumber} = enteredMethod(data);
  // The default 1111 has no decline reason, so data without a card number is not refused for its
  // number.
  return typeof encryptedCardNumber === 'string' ? encryptedCardNumber : '1111';
};

/** Anybody may have written the address that brings the answer. */
export const isConfirmedByShopper = (details: Data) => Object.values(details).includes('confirmed');

/** How the card house Adyen takes the next payments is a setting of the run. */
export const adyenAnswer = (
  {settings}: TestRun,
  data: Data = {},
  isAuthenticated = false,
): {resultCode: string; action?: Data} => {
  const resultCode = settings.adyenResult;
  // The number counts whatever the setting is: one ending in 0002 is refused even when the setting
  // is Authorised.
  if (resultCode === 'Refused' || declineReasonOfNumber(cardNumber(data)) !== undefined) {
    return refusal('2');
  }
  if (resultCode !== 'RedirectShopper' && resultCode !== 'IdentifyShopper') {
    return {resultCode};
  }
  if (isAuthenticated) {
    return {resultCode: 'Authorised'};
  }
  const url = shopperPageUrl(typeof data.returnUrl === 'string' ? data.returnUrl : '');
  return {
    resultCode,
    action:
      resultCode === 'RedirectShopper'
        ? {type: 'redirect', method: 'GET', paymentMethodType: 'maestro', url}
        : {type: 'threeDS2', subtype: 'fingerprint', paymentMethodType: 'scheme', token: 'demonstration'},
  };
};

/**
 * A Maestro card made by newCard has a null externalId and is left out here, as Adyen cannot be
 * asked for it by id.
 */
export const storedAdyenMethods = ({paymentMethods}: Account) =>
  paymentMethods.flatMap(({paymentSystem, type, externalId, displayData}) =>
    paymentSystem === 'adyen' && externalId !== null && (type === 'card' || type === 'maestro')
      ? {
          id: externalId,
          type: 'scheme',
          name: displayData?.brand,
          brand: displayData?.brand,
          lastFour: displayData?.lastFourDigits,
          expiryMonth: String(displayData?.expiryMonth),
          expiryYear: String(displayData?.expiryYear),
          supportedShopperInteractions: ['Ecommerce'],
        }
      : [],
  );

const newCard = (
  run: TestRun,
  account: Account,
  data: Data,
  isMaestro = false,
): Partial<CustomerPaymentMethod> => {
  const {brand, storedPaymentMethodId} = enteredMethod(data);
  // Data without a stored id gives undefined here, which does not match the null externalId of a
  // Maestro card.
  const stored = account.paymentMethods.find(({externalId}) => externalId === storedPaymentMethodId);
  const type = isMaestro || brand === 'maestro' ? 'maestro' : 'card';
  const shown = {
    brand: typeof brand === 'string' ? brand : 'visa',
    lastFourDigits: cardNumber(data).slice(-4),
  };
  return (
    stored ?? {
      type,
      externalId: type === 'maestro' ? null : `adyen-${run.nextId()}`,
      displayData: {type, ...shown, expiryMonth: 3, expiryYear: 2030},
    }
  );
};

/** The method, or what the shopper must do first. A Maestro card is asked about only when it pays. */
export const addAdyenMethod = (
  run: TestRun,
  account: Account,
  type: CustomerPaymentMethod['type'],
  externalData: Data = {},
): Partial<CustomerPaymentMethod> | {adyenResponse: Data} => {
  const {details} = externalData;
  if (isRecord(details)) {
    const asked = run.cardsInQuestion.get(account.id);
    // The question is removed before the answer is judged, so a refused or repeated answer finds
    // nothing and the shopper has to start again.
    run.cardsInQuestion.delete(account.id);
    if (!asked || !isConfirmedByShopper(details)) {
      throw declined('Refused', 'AdyenException', {adyenResponse: refusal('11')});
    }
    return {...newCard(run, account, asked), authenticated: true};
  }
  const adyenResponse = adyenAnswer(run, externalData);
  if (adyenResponse.resultCode === 'Refused') {
    throw declined('Refused', 'AdyenException', {adyenResponse});
  }
  // Other types skip the shopper's action even if adyenResponse holds one; only a refusal stops
  // them.
  if (type !== 'card' && type !== 'maestro') {
    const displayData = {type: 'paypal', shopperEmail: 'shopper@kavrin.example'};
    return {externalId: `adyen-${run.nextId()}`, externalData, ...(type === 'paypal' ? {displayData} : {})};
  }
  const card = newCard(run, account, externalData, type === 'maestro');
  if (card.type === 'maestro' || adyenResponse.action === undefined) {
    return card;
  }
  // One question is kept per account, so a newer one replaces it. The card built above is dropped,
  // and newCard runs again on the kept data after confirmation.
  run.cardsInQuestion.set(account.id, externalData);
  return {adyenResponse};
};
