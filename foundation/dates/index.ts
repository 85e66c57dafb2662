import type {TFunction} from 'i18next';
import {DateUtils, extendedMoment} from '@/foundation/core/dates';
import {i18n} from '@/i18n';

const {msInDay, msInHour, msInMin, sInMin, hoursInDay} = DateUtils;

// Unit labels are translated, never bent by the library; its own trimming would drop the unit that says "0".
const formatUnits = (seconds: number, template: string, trim: 'both' | false) =>
  extendedMoment.duration(seconds, 'seconds').format(template, {trim});

export const getTime = (date: Date, format: string): string => DateUtils.formatDate(date, format);

/** The calendar date of the first and the time of day of the second, in local time. */
export function combineDateAndTime(date: Date, time: Date): Date {
  const combined = new Date(date);
  combined.setHours(time.getHours(), time.getMinutes(), time.getSeconds(), time.getMilliseconds());
  return combined;
}

/** The word for yesterday, today or tomorrow; empty for every other day. */
export function formatDatePrefix(date: Date): string {
  const isInDays = (days: number) => DateUtils.isSameDay(date, DateUtils.addDays(new Date(), days));
  if (isInDays(-1)) return i18n.t('common.yesterday');
  if (isInDays(0)) return i18n.t('common.today');
  if (isInDays(1)) return i18n.t('common.tomorrow');
  return '';
}

export const formatDatePrefixOrDate = (date: Date, format: string): string =>
  formatDatePrefix(date) || DateUtils.formatDate(date, format);

export const formatDateWithPrefix = (date: Date, format: string): string =>
  [formatDatePrefix(date), DateUtils.formatDate(date, format)].filter(Boolean).join(' ');

/** Without seconds shown, anything shorter than a minute counts as one. */
export function formatDuration(seconds: number, {formatSeconds = false} = {}): string {
  const template = `h[${i18n.t('time.h')}] m[${i18n.t('time.min')}]`;
  return formatSeconds
    ? formatUnits(seconds, `${template} s[${i18n.t('time.s')}]`, 'both')
    : formatUnits(Math.max(seconds, sInMin), template, 'both');
}

/** The remaining time in its one fitting unit; empty when none is left. */
export function formatTimeLeft(milliseconds: number): string {
  if (milliseconds <= 0) return '';
  const hours = milliseconds / msInHour;
  if (hours > hoursInDay) return i18n.t('calendar.units.Days', {count: Math.round(milliseconds / msInDay)});
  if (hours > 1) return i18n.t('time.hour', {count: Math.round(hours)});
  const minutes = Math.ceil(milliseconds / msInMin);
  const text = i18n.t('time.minute', {count: minutes});
  // Most tables hold the word alone, as a countdown wants it under its digits.
  return /\d/.test(text) ? text : `${minutes} ${text.trim()}`;
}

/** The size of a trick-play step without its direction; units of zero are left out wherever they stand. */
export function formatRewindSpeed(t: TFunction, delta: number): string {
  const seconds = Math.abs(delta);
  const step = extendedMoment.duration(seconds, 'seconds');
  const template = [
    step.hours() && `h[${t('time.h')}]`,
    step.minutes() && `m[${t('time.min')}]`,
    step.seconds() && `s[${t('time.s')}]`,
  ]
    .filter(Boolean)
    .join(' ');
  return template && formatUnits(seconds, template, false);
}

interface RewindIndicator {
  visible: boolean;
  text: string;
}

export function getRewindProps(
  t: TFunction,
  delta: number,
): {fastForward: RewindIndicator; fastBackwards: RewindIndicator} {
  const speed = formatRewindSpeed(t, delta);
  return {
    fastForward: {visible: delta > 0, text: t('mediaPlayer.forwardRewinding', {speed})},
    fastBackwards: {visible: delta < 0, text: t('mediaPlayer.backwardsRewinding', {speed})},
  };
}
