/*
 * Defines the steps, upgrade types and errors that the change of plan shares, and sorts a change
 * into its upgrade type. A proration makes the change immediate, and its amount and billing period
 * decide which kind. Without one, the change waits for the next period.
 */
import {UserSubscriptionStatus} from '@/foundation/domain';
import {roundAmount} from '@/mw/commerce/voucherAmounts';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import type {Proration} from '@/mw/model/commerce/subscriptionAnswers';

export enum ChangePlanStep {
  ChoosePlan,
  Update,
  PayForBilling,
  Result,
}

export enum UpgradeType {
  Immediate,
  ImmediatePriceIncreased,
  ImmediatePriceDecreased,
  ImmediateNextBillingPeriodExtended,
  FromNextPeriod,
}

export interface ImmediateUpgradeParams {
  /** Of the new plan. */
  offer: OfferObject;
  proration: Proration;
}

/**
 * Checking the type also settles whether params exist, so callers need no separate test.
 */
export type UpgradeOption =
  | {type: Exclude<UpgradeType, UpgradeType.FromNextPeriod>; params: ImmediateUpgradeParams}
  | {type: UpgradeType.FromNextPeriod; params?: undefined};

/** The place of a member is its error code: none may be removed. */
export enum ChangePlanErrorType {
  InsufficentData = 'InsufficentData',
  ProrationCheckFailed = 'ProrationCheckFailed',
  RefundsNotSupported = 'RefundsNotSupported',
  UnsupportedStatus = 'UnsupportedStatus',
  UnrevokeFailed = 'UnrevokeFailed',
}

export class ChangePlanError extends globalThis.Error {
  constructor(
    readonly type: ChangePlanErrorType,
    message: string,
  ) {
    super(message);
  }
}

export function getUpgradeOption(params?: ImmediateUpgradeParams): UpgradeOption {
  if (!params) return {type: UpgradeType.FromNextPeriod};
  // Rounding comes first, so a tiny remainder that rounds to 0 isn't announced as a change of
  // price. An amount of 4 gives ImmediatePriceIncreased, -4 gives ImmediatePriceDecreased, and 0
  // leaves the decision to the billing period.
  const amount = roundAmount(params.proration.prorationAmount);
  if (amount > 0) return {type: UpgradeType.ImmediatePriceIncreased, params};
  if (amount < 0) return {type: UpgradeType.ImmediatePriceDecreased, params};
  return {
    type: params.proration.prorationBillingPeriod
      ? UpgradeType.ImmediateNextBillingPeriodExtended
      : UpgradeType.Immediate,
    params,
  };
}

export const isUpgradePossibleForStatus = (status: UserSubscriptionStatus): boolean =>
  status === UserSubscriptionStatus.Active || status === UserSubscriptionStatus.Delayed;
