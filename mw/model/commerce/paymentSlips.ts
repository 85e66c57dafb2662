/** A bank slip to print or pay. */
export interface BankSlipInfo {
  reference: string;
  downloadUrl: string;
}

/** What the shopper shows at an Oxxo till; the receipt draws `reference` as a barcode. */
export interface OxxoPaymentInfo {
  reference: string;
  expirationDate: Date;
}
