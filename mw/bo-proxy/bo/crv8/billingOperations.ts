import {joinOperations, operationsOf} from '../composeAdapter';
import {Orders} from './areas/Orders';
import {PaymentMethods} from './areas/PaymentMethods';
import {Subscriptions} from './areas/Subscriptions';
import type {Connection} from './Connection';

/** Products and orders, the customer's ways to pay, and subscriptions. */
export const billingOperations = (connection: Connection) => {
  const paymentMethods = new PaymentMethods(connection);
  return joinOperations(
    operationsOf(new Orders(connection)),
    operationsOf(paymentMethods),
    operationsOf(new Subscriptions(connection, paymentMethods)),
  );
};
