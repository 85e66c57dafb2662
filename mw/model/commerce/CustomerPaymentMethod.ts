import type {PaymentMethodType} from './PaymentMethodType';
import type {PaymentSystem} from './PaymentSystem';

export interface CardDisplayData {
  brand: string;
  expiryMonth: number;
  expiryYear: number;
  lastFourDigits: string;
}

/** What the payment service needs to charge a method; it goes back to the back office unchanged. */
export type PaymentExternalData = Record<string, unknown>;

interface StoredPaymentMethod {
  id: number;
  paymentSystem: PaymentSystem;
}

export interface Card extends StoredPaymentMethod {
  type: PaymentMethodType.Card;
  /** Empty when the payment service has no id for it. */
  externalId: string;
  displayData: CardDisplayData;
}

/** Without an `externalId` the card was added, but the bank has not confirmed it yet. */
export interface MaestroCard extends StoredPaymentMethod {
  type: PaymentMethodType.Maestro;
  externalId?: string | undefined;
  externalData?: PaymentExternalData | undefined;
}

export interface BoletoBancario extends StoredPaymentMethod {
  type: PaymentMethodType.BoletoBancario;
  externalData: PaymentExternalData;
}

export interface PayPal extends StoredPaymentMethod {
  type: PaymentMethodType.PayPal;
  externalId: string;
  shopperEmail: string;
}

export interface Oxxo extends StoredPaymentMethod {
  type: PaymentMethodType.Oxxo;
}

/** A payment method that the customer has stored with a payment service. */
export type CustomerPaymentMethod = Card | MaestroCard | BoletoBancario | PayPal | Oxxo;
