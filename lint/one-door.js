/*
 * Reports code that takes an operation which moves money directly from the back office. It looks
 * at two ways to get hold of one, a member of `bo` or `boProxy.bo` and a destructuring of either,
 * and checks the name against the list. The files of the record itself, tests and tools are left
 * out before any visitor is made.
 */
import path from 'node:path';
import {root} from './imports.js';

/** What creates, confirms, pays, delivers, redeems or repays. */
const moneyOperations = new Set([
  'confirmAdyenPayment',
  'createOrder',
  'payForSubscriptionBilling',
  'purchase',
  'redeemUserSubscriptionVoucher',
  'startRepayment',
  'startSubscription',
  'updateSubscription',
  'updateSubscriptionPaymentMethod',
]);

/** The record of open purchases, which hands them out. */
const door = /^mw\/payment\/(openPurchases|purchaseStandings|createOrder)\.ts$/;
const isOutside = /\.test\.tsx?$|(^|\/)testing\/|^(operator|journeys|bench|android)\//;

const isBackOffice = node =>
  (node.type === 'Identifier' && node.name === 'bo') ||
  (node.type === 'MemberExpression' && node.property.name === 'bo' && node.object.name === 'boProxy');

/** Money moves only through the record of open purchases. */
export default {
  create(context) {
    const file = path.relative(root, context.filename);
    if (door.test(file) || isOutside.test(file)) return {};
    const check = name => {
      // A name comes as an identifier or, in `bo['purchase']`, as a literal with a `value`.
      if (moneyOperations.has(name?.name ?? name?.value))
        context.report({
          node: name,
          message: `\`${name.name ?? name.value}\` moves money: send it through \`openPurchases\`.`,
        });
    };
    return {
      MemberExpression({object, property}) {
        if (isBackOffice(object)) check(property);
      },
      VariableDeclarator({id, init}) {
        // The key counts, not the local name: `const {purchase: buy} = boProxy.bo` is reported for
        // `purchase`.
        if (id.type === 'ObjectPattern' && init && isBackOffice(init))
          for (const {key} of id.properties) check(key);
      },
    };
  },
};
