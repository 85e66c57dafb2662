import type {Visit} from './Visit';

/** At each start the application is there before it knows how he can pay. */
export const latePaymentMethods = (visit: Visit): Promise<unknown> =>
  visit.control('POST', 'answers', {path: '*/payments/public', method: 'GET', delay: 5000, times: 99});
