import {extendedMoment} from '@/foundation/core/dates';
import type {VoucherDetails} from './Voucher';

export enum DurationUnit {
  Days = 'Days',
  Weeks = 'Weeks',
  Months = 'Months',
  Years = 'Years',
}

interface ParsedDuration {
  count: number;
  unit: DurationUnit;
}

const units: Partial<Record<string, DurationUnit>> = {
  D: DurationUnit.Days,
  W: DurationUnit.Weeks,
  M: DurationUnit.Months,
  Y: DurationUnit.Years,
};

const momentUnits = {
  [DurationUnit.Days]: 'days',
  [DurationUnit.Weeks]: 'weeks',
  [DurationUnit.Months]: 'months',
  [DurationUnit.Years]: 'years',
} as const;

export const convertDurationUnitToMomentUnit = (unit: DurationUnit) => momentUnits[unit];

/** Reads billing periods of one unit, such as "P1M"; anything else counts as no time. */
export const parseDuration = (text: string): ParsedDuration => {
  const unit = units[text.slice(-1)];
  const count = Number(text.slice(1, -1));
  return text.startsWith('P') && unit && !Number.isNaN(count)
    ? {count, unit}
    : {count: 0, unit: DurationUnit.Days};
};

/** By the calendar, each part of "P1Y6M", and at the same time of day in UTC, as the back office bills. */
export const addBillingPeriods = (date: Date, billingPeriod: string, periods = 1): Date => {
  const parts = /^P(\d+[YMWD])+$/.test(billingPeriod) ? billingPeriod.match(/\d+[YMWD]/g) : [];
  let end = extendedMoment(date).utc();
  for (const part of parts ?? []) {
    const {count, unit} = parseDuration(`P${part}`);
    end = end.add(periods * count, convertDurationUnitToMomentUnit(unit));
  }
  return end.toDate();
};

/** Nothing for a discount without end. */
export const getVoucherDiscountEndDate = ({
  voucher,
  billingPeriod,
  date,
}: {
  voucher: Pick<VoucherDetails, 'recurring' | 'discountedBillings'>;
  billingPeriod: string;
  date: Date;
}): Date | undefined => {
  const billings = voucher.recurring ? voucher.discountedBillings : 1;
  return billings ? addBillingPeriods(date, billingPeriod, billings) : undefined;
};
