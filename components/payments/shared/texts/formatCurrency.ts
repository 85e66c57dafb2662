import {Log} from '@/foundation/core/log';

function formatInEnglish(amount: number, currency: string): string {
  try {
    const text = new Intl.NumberFormat('en', {style: 'currency', currency}).format(amount);
    // What rounds to nothing has no sign.
    return /[1-9]/.test(text) ? text : text.replace('-', '');
  } catch {
    Log.debug('formatCurrency', `Couldn't format currency='${currency}' properly. Using fallback format.`);
    return '';
  }
}

/** Prices read the same in every language. */
export const formatCurrency = (amount: number, currency: string): string =>
  formatInEnglish(amount, currency) || `${currency} ${amount}`;
