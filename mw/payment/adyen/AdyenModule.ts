import {DisabledAdyenModule} from './DisabledAdyenModule';

/** The payment itself is the payment screens' Adyen component, which speaks the language given here. */
export class AdyenModule extends DisabledAdyenModule {
  constructor(readonly getLanguage: () => string) {
    super();
  }
}
