/*
 * Words each stage of a change of plan: the question, the description, the text for the PIN,
 * failures and restores. The confirmation and description are HTML with escaped, bold values,
 * while the charge note and PIN text insert plain ones. The upgrade type mostly decides the
 * translation key, and amounts and dates come from its proration. Errors of any kind are first
 * narrowed by toChangePlanFailure, whose result getChangePlanErrorMessage turns into words.
 */
import type {TFunction} from 'i18next';
import {escapeHtml} from '@/components/payments/shared/texts/escapeHtml';
import {formatCurrency} from '@/components/payments/shared/texts/formatCurrency';
import type {ResultTexts} from '@/components/payments/subscription/result/purchaseOutcome';
import {labelTitles} from '@/components/payments/subscription/tiles/subscriptionStatus';
import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {UserSubscriptionStatus} from '@/foundation/domain';
import {PostProcessors} from '@/i18n';
import type {Money} from '@/mw/bo-proxy/bo/BOAdapter';
import {
  ChangePlanError,
  ChangePlanErrorType,
  UpgradeType,
  type ImmediateUpgradeParams,
  type UpgradeOption,
} from './changePlanTypes';

export type ChangePlanFailure = ChangePlanErrorType | ErrorType;

/**
 * Escapes the text but not the tags, so it suits only strings that are shown as HTML.
 */
const bold = (text: string) => `<b>${escapeHtml(text)}</b>`;
/**
 * A missing date gives an empty string, because the proration may have no billing period.
 */
const formatDay = (date: string | undefined, dateFormat: string) =>
  date ? DateUtils.formatDate(new Date(date), dateFormat) : '';

/** As HTML. */
export function getChangePlanConfirmation({
  upgradeType,
  newPlanName,
  t,
}: {
  upgradeType: UpgradeType;
  newPlanName: string;
  t: TFunction;
}): string {
  // All immediate types count as an upgrade here, even one that lowers the price.
  const key = upgradeType === UpgradeType.FromNextPeriod ? 'downgradeConfirmation' : 'upgradeConfirmation';
  return t(`subscription.changePlan.${key}`, {newPlanName: bold(newPlanName)});
}

interface Described {
  upgradeOption: UpgradeOption;
  dateFormat: string;
  t: TFunction;
}

/** As HTML. */
export function getChangePlanDescription({
  upgradeOption: {type, params},
  currentPlanEndTime,
  newPlanPrice,
  dateFormat,
  t,
}: Described & {
  currentPlanEndTime: string;
  newPlanPrice: Money;
}): string {
  const prefix = 'subscription.changePlan.upgradeDescription';
  // Only a change from the next period has no params. It takes its price from newPlanPrice, as
  // there is no proration to read.
  if (!params) {
    return t(`${prefix}.fromNextPeriod`, {
      newPlanPrice: bold(formatCurrency(newPlanPrice.amount, newPlanPrice.currency)),
      currentPlanEndTime: bold(formatDay(currentPlanEndTime, dateFormat)),
    });
  }
  const {offer, proration} = params;
  const price = (amount: number) => bold(formatCurrency(amount, offer.currency));
  switch (type) {
    case UpgradeType.ImmediatePriceIncreased:
      return t(`${prefix}.immediatePriceIncreased`, {
        prorationPrice: price(proration.prorationAmount),
        newPlanPrice: price(offer.price),
      });
    case UpgradeType.ImmediateNextBillingPeriodExtended:
      return t(`${prefix}.immediateNextBillingPeriodExtended`, {
        newPlanPrice: price(offer.price),
        targetBillingPeriodEnd: bold(
          formatDay(proration.prorationBillingPeriod?.targetBillingPeriodEnd, dateFormat),
        ),
      });
    case UpgradeType.Immediate:
      return t(`${prefix}.immediate`);
    // Reached by ImmediatePriceDecreased, which has no sentence of its own, so the confirmation
    // then stands alone.
    default:
      return '';
  }
}

/**
 * Uses the same translation as the HTML description but leaves out the bold tags, for places that
 * show plain text.
 */
export const getChargeNote = ({offer, proration}: ImmediateUpgradeParams, t: TFunction): string =>
  t('subscription.changePlan.upgradeDescription.immediatePriceIncreased', {
    prorationPrice: formatCurrency(proration.prorationAmount, offer.currency),
    newPlanPrice: formatCurrency(offer.price, offer.currency),
  });

/**
 * FromNextPeriod is absent because getUpdateDescription returns before it looks up a key. A new
 * immediate type needs an entry here.
 */
const immediateKeys = {
  [UpgradeType.Immediate]: 'immediateUpgrade',
  [UpgradeType.ImmediatePriceIncreased]: 'immediateUpgradePriceIncreased',
  [UpgradeType.ImmediatePriceDecreased]: 'immediateUpgradePriceDecreased',
  [UpgradeType.ImmediateNextBillingPeriodExtended]: 'immediateUpgradeNextBillingPeriodExtended',
};

/** What the PIN is asked for. */
export function getUpdateDescription({
  upgradeOption,
  restore,
  dateFormat,
  t,
  ...names
}: Described & {
  restore: boolean;
  subscriptionName: string;
  currentPlanName: string;
  newPlanName: string;
}): string {
  // Returning here also tells TypeScript that params exist below. The text is the same with or
  // without a restore.
  if (upgradeOption.type === UpgradeType.FromNextPeriod)
    return t('subscription.changePlan.upgradeFromNextPeriod', names);
  const {offer, proration} = upgradeOption.params;
  // The key already says whether the price goes up or down, so the amount loses its sign: a
  // proration of -3.50 is shown as 3.50.
  return t(`subscription.${restore ? 'restore' : 'changePlan'}.${immediateKeys[upgradeOption.type]}`, {
    ...names,
    prorationPrice: formatCurrency(Math.abs(proration.prorationAmount), offer.currency),
    targetBillingPeriodEnd: formatDay(proration.prorationBillingPeriod?.targetBillingPeriodEnd, dateFormat),
  });
}

/**
 * Failures that are neither listed here nor members of ChangePlanErrorType get the general
 * "unexpected error" text.
 */
const errorKeys = new Map<ChangePlanFailure, string>([
  [ErrorType.SubscriptionUpgrade, 'subscription.error.connection'],
  [ErrorType.SubscriptionTimeout, 'subscription.error.cost'],
  [ErrorType.SubscriptionBadRequest, 'subscription.error.unexpected'],
  [ErrorType.HttpNotFound, 'subscription.error.unexpected'],
  [ErrorType.HttpForbidden, 'subscription.error.unexpected'],
]);

export function getChangePlanErrorMessage(
  error: ChangePlanFailure,
  status: UserSubscriptionStatus,
  t: TFunction,
): string {
  // Handled before the codes, so this failure names the status instead of a number. A status
  // without a title is shown as its raw value.
  if (error === ChangePlanErrorType.UnsupportedStatus) {
    return t('subscription.error.unsupportedStatus', {
      status: status in labelTitles ? t(labelTitles[status]) : status,
      postProcess: PostProcessors.ToLowerCase,
    });
  }
  // The code is the position in the enum: InsufficentData gives 0 and UnrevokeFailed 4. An
  // ErrorType isn't found, gives -1 and goes on to the map.
  const errorCode = Object.values<ChangePlanFailure>(ChangePlanErrorType).indexOf(error);
  return errorCode >= 0
    ? t('subscription.error.internal', {errorCode})
    : t(errorKeys.get(error) ?? 'payments.method.unexpectedError');
}

/** `hasFailed`: the restore itself, or the change of plan that was to follow it. */
export function getRestoreTexts(isRestored: boolean, hasFailed: boolean, t: TFunction): ResultTexts {
  // This key counts only if the restore worked. For example, restored but failed gives
  // "changePlanFails", while not restored gives "restoreFailsPopup" either way.
  const success = hasFailed ? 'changePlanFails' : 'restoreSuccessfulPopup';
  const prefix = `subscription.restore.${isRestored ? success : 'restoreFailsPopup'}`;
  return {title: t(`${prefix}Title`), message: t(`${prefix}Message`), error: hasFailed};
}

/**
 * Error is the imported class here, not the built-in one, so something like a TypeError becomes
 * UnknownError.
 */
export const toChangePlanFailure = (error: unknown): ChangePlanFailure =>
  error instanceof ChangePlanError || error instanceof Error ? error.type : ErrorType.UnknownError;
