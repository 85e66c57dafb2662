import type {CrossLoginDataEntry} from '@/mw/backOffice/CrossLoginDataProvider';
import {filterSupportedPaymentMethods, removeSecondaryPaymentMethods} from '@/mw/commerce/paymentMethods';
import type {Configuration} from '@/mw/configuration/Configuration';
import {brandBuildConfig} from '@/packages/brand/current';
import {DisabledAdyenModule, type AdyenPaymentModule} from './adyen/DisabledAdyenModule';
import type {PaymentMethod, PaymentMethodId} from './PaymentMethod';
import {PaymentMethodSelector} from './PaymentMethodSelector';

/** The choice of payment methods, which is the same before and after login. */
export abstract class BasePaymentModule {
  adyen: AdyenPaymentModule = new DisabledAdyenModule();
  paymentMethods: PaymentMethod[] = [];
  methodsKnown = true;
  private readonly selector = brandBuildConfig.paymentMethodSelectionEnabled
    ? new PaymentMethodSelector()
    : undefined;

  abstract getSupportedPaymentMethods(): Promise<PaymentMethod[]>;

  async initialize(_configuration: Configuration, preferredId?: PaymentMethodId): Promise<void> {
    this.paymentMethods = await this.getPaymentMethods(preferredId);
  }

  async loadMethods(): Promise<void> {}

  async whenMethodsKnown(): Promise<void> {}

  get paymentMethod(): PaymentMethod | undefined {
    return this.paymentMethods[0];
  }

  isPaymentMethodSupported(paymentMethodId: PaymentMethodId): boolean {
    return this.paymentMethods.some(({id}) => id === paymentMethodId);
  }

  async getPaymentMethods(preferredId?: PaymentMethodId): Promise<PaymentMethod[]> {
    const supported = await this.getSupportedPaymentMethods();
    return this.selector
      ? this.selector.getSupportedPaymentMethods(supported, preferredId)
      : filterSupportedPaymentMethods(supported);
  }

  async getSupportedPrimaryPaymentMethods(): Promise<PaymentMethod[]> {
    return removeSecondaryPaymentMethods(await this.getSupportedPaymentMethods());
  }

  async getCrossLoginData(): Promise<CrossLoginDataEntry[]> {
    return this.selector?.getCrossLoginData() ?? [];
  }
}
