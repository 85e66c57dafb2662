import {voucherByCode} from '@/operator/accounts/vouchers';
import {productById, products} from '@/operator/catalogue/products';

const standard = structuredClone(products);
const code = voucherByCode('WELCOME20', new Set(), '');
const {discountValue} = code;
const inCents = (amount: number) => Math.round(amount * 100) / 100;

/** Of all that the operator sells. No price comes twice, so that each tells when it was confirmed. */
export const sales = {
  changes: 0,
  beginAnew() {
    sales.changes = 0;
    products.splice(0, products.length, ...structuredClone(standard));
    code.discountValue = discountValue;
  },
  changePrices() {
    sales.changes++;
    const by = sales.changes % 2 ? sales.changes : -sales.changes / 10;
    for (const product of products) {
      const listed = standard.find(({id}) => id === product.id);
      if (listed && listed.price.EUR > 0) product.price.EUR = inCents(listed.price.EUR + by);
    }
  },
  lowerReduction() {
    code.discountValue = Math.max(code.discountValue - 1, 1);
  },
  /** Films only: customers keep their plans. */
  withdraw: () => void products.splice(0, products.length, ...products.filter(({plan}) => plan)),
  sellAgain: () => void products.push(...structuredClone(standard).filter(({id}) => !productById(id))),
};
