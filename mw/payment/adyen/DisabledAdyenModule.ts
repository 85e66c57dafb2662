import {Error, ErrorType} from '@/foundation/core/errors';

export interface AdyenPaymentModule {
  startPayment(): Promise<never>;
}

export class DisabledAdyenModule implements AdyenPaymentModule {
  async startPayment(): Promise<never> {
    throw new Error(ErrorType.NotSupported, 'Payment via Adyen is not supported');
  }
}
