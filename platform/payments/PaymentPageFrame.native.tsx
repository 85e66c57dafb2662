/**
 * Draws nothing on native platforms and reports no loaded page.
 */
export const PaymentPageFrame = () => null;
