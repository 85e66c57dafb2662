import {assetByUid} from '../catalogue/catalogue.ts';
import {currencies, productById, products, productsOf, type Product} from '../catalogue/products.ts';
import {languageOf, localized} from '../cms/localized.ts';
import {notFound} from '../http/answers.ts';
import type {Routes} from '../http/routes.ts';
import {id, listOf} from '../http/shape.ts';
import type {TestRun} from '../run/TestRun.ts';

/** The counter's voucher is for plans only. */
export const methodsFor = (run: TestRun, {plan}: Product) =>
  run.settings.paymentMethods.filter(method => plan !== undefined || method !== 'spinpro');

export const productAnswer = (run: TestRun, product: Product) => {
  const {id: productId, title, description, price, rental, purchase, plan} = product;
  const others = currencies.filter(
    code => plan && code !== run.currency && run.settings.currencies.includes(code),
  );
  const prices = ([run.currency, ...others] as const).flatMap(currency =>
    methodsFor(run, product).map(paymentMethod => ({amount: price[currency], currency, paymentMethod})),
  );
  return {
    id: productId,
    title,
    description,
    prices,
    vodDeliverable: plan
      ? {singleAsset: false, filterId: `plan-${plan.id}`}
      : {singleAsset: true, est: purchase === true, ...(rental === undefined ? {} : {duration: rental})},
    ...(plan && {
      subscription: {subscriptionId: plan.id, level: plan.level},
      billingPeriod: plan.billingPeriod,
      nonRecurring: plan.nonRecurring ?? false,
      // What a day costs when a plan is given up early.
      parkingLot: [
        {
          unit: 'P1D',
          prices: prices
            .filter(({amount}) => amount > 0)
            .map(each => ({...each, amount: Math.round((each.amount / 30) * 100) / 100})),
        },
      ],
    }),
  };
};

export const existingProduct = (productId: string) => {
  const product = productById(productId);
  if (!product) {
    throw notFound(`No product ${productId}`);
  }
  return product;
};

export const productRoutes: Routes = {
  'GET pricing/public/for-asset/{uid}': request => {
    const asset = assetByUid(request.param('uid'));
    if (!asset) {
      throw notFound(`No asset ${request.param('uid')}`);
    }
    const {run} = request;
    return productsOf(asset).flatMap(product =>
      methodsFor(run, product).map(method => ({
        productId: product.id,
        amount: product.price[run.currency],
        currency: run.currency,
        dimensions: [{name: 'paymentMethod', term: method}],
      })),
    );
  },
  'POST products/public/by-ids': request => {
    const wanted = listOf(id)(request.json(), 'body');
    const found = products.filter(product => wanted.includes(String(product.id)));
    return localized(
      languageOf(request),
      found.map(product => productAnswer(request.run, product)),
    );
  },
  'GET products/public/{id}': request =>
    localized(languageOf(request), productAnswer(request.run, existingProduct(request.param('id')))),
};
