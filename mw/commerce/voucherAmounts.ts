export interface DiscountedAmount {
  amountAfterDiscount: number;
  /** Zero or negative: the part of the discount that exceeds the price. */
  lostAmount: number;
}

const roundHalfAwayFromZero = (value: number) => Math.trunc(value + (value < 0 ? -0.5 : 0.5));

// Sums of money are worked out in whole cents: 8.2 less half of it is 4.1, not the 4.09 of binary fractions.
const toCents = (amount: number) => roundHalfAwayFromZero(amount * 100);

export const roundAmount = (amount: number): number => toCents(amount) / 100;

export const calculateFinalAmountWithAmountDiscount = (price: number, discount: number): DiscountedAmount => {
  const difference = (toCents(price) - toCents(discount)) / 100;
  return {amountAfterDiscount: Math.max(difference, 0), lostAmount: Math.min(difference, 0)};
};

export const calculateFinalAmountWithPercentageDiscount = (
  price: number,
  percentage: number,
): DiscountedAmount => {
  const cents = (toCents(price) * (100 - percentage)) / 100;
  // Rounded down to the cent, once the noise of binary fractions is off.
  const wholeCents = Math.floor(Number(cents.toFixed(6)));
  return {amountAfterDiscount: Math.max(wholeCents, 0) / 100, lostAmount: 0};
};
