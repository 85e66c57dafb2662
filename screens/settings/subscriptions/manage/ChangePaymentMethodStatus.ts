/*
 * Translates status values into the four outcomes of a changed payment method and these into text.
 * A subscription status takes two steps, first to a payment status and then to an outcome; a
 * payment status enters at the second.
 */
import type {TFunction} from 'i18next';
import {PaymentUpdateStatus, SubscriptionStatus} from '@/foundation/domain';

export enum ChangePaymentMethodStatus {
  Success,
  Processing,
  RequiresAction,
  Error,
}

/**
 * CreationIncomplete counts as processing, like CreationInProgress. Every status not named here
 * ends as RequiresAction, not as an error.
 */
export function mapSubscriptionStatusToPaymentUpdateStatus(status: SubscriptionStatus): PaymentUpdateStatus {
  if (status === SubscriptionStatus.Started) return PaymentUpdateStatus.Succeeded;
  const isBeingCreated =
    status === SubscriptionStatus.CreationInProgress || status === SubscriptionStatus.CreationIncomplete;
  return isBeingCreated ? PaymentUpdateStatus.Processing : PaymentUpdateStatus.RequiresAction;
}

/**
 * Keyed by string so that a status outside the enum can be looked up too; it is not found and
 * becomes Error.
 */
const statuses = new Map<string, ChangePaymentMethodStatus>([
  [PaymentUpdateStatus.Assigned, ChangePaymentMethodStatus.Success],
  [PaymentUpdateStatus.Succeeded, ChangePaymentMethodStatus.Success],
  [PaymentUpdateStatus.Processing, ChangePaymentMethodStatus.Processing],
  [PaymentUpdateStatus.RequiresAction, ChangePaymentMethodStatus.RequiresAction],
]);

export const mapPaymentStatusToChangePaymentMethodStatus = (status: string): ChangePaymentMethodStatus =>
  statuses.get(status) ?? ChangePaymentMethodStatus.Error;

/**
 * The Record type makes the compiler demand a key for each outcome added to the enum.
 */
const messageKeys: Record<ChangePaymentMethodStatus, string> = {
  [ChangePaymentMethodStatus.Success]: 'payments.method.changedSuccessfully',
  [ChangePaymentMethodStatus.Processing]: 'payments.method.isBeingProcessed',
  [ChangePaymentMethodStatus.RequiresAction]: 'payments.method.continueAuthorizationProcedure',
  [ChangePaymentMethodStatus.Error]: 'payments.method.unexpectedError',
};

export const getMessageForResponseStatus = ({
  status,
  t,
}: {
  status: ChangePaymentMethodStatus;
  t: TFunction;
}): string => t(messageKeys[status]);
