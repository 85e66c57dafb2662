/**
 * Says that native has no payment kits; both loaders answer null.
 */
export const hasPaymentKits: boolean = false;
export const loadStripeKit = async () => null;
export const loadAdyenKit = async () => null;
