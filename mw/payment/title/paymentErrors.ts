import {Error, ErrorType} from '@/foundation/core/errors';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';

/** The failure of a payment that has been created. Never log it whole: the payment holds the bank's secret. */
export class PaymentError extends Error {
  constructor(
    message: string,
    readonly payment: PaymentObject,
    override readonly cause?: unknown,
  ) {
    super(ErrorType.PaymentError, message);
  }
}

/** Refused for a reason that the form itself shows. */
export class RejectedPaymentError extends PaymentError {}

export class UnexpectedPaymentError extends PaymentError {}
