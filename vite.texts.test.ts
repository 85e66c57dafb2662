import {expect, it} from 'vitest';
import {findKeys, pick} from './vite.texts';

const table = {
  common: {ok: 'OK'},
  payments: {buy: 'Buy', day_one: 'day', day_other: 'days', method: {card: 'Card', cash: 'Cash'}},
};
const {buy, method} = table.payments;

it.each([
  ["t('payments.buy')", {payments: {buy}}],
  ['t("payments.day", {count})', {payments: {day_one: 'day', day_other: 'days'}}],
  ['t(`payments.method.${name}`)', {payments: {method}}],
  ['t(`payments.method.ca${rest}`)', {payments: {method}}],
  ["const texts = 'payments.method'", {payments: {method}}],
  ["navigate('payments'); mw.payments.buy()", {}],
])('%s needs its texts', (code, texts) => expect(pick(table, findKeys(code))).toEqual(texts));
