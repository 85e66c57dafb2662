/**
 * Names the steps of paying for a title, numbered from 0.
 */
export enum PaymentWizardStep {
  SelectProduct,
  MakeOrder,
  Repayment,
  PaymentInProgress,
  PaymentConfirmed,
  Error,
}
