import type {TFunction} from 'i18next';
import {DateUtils} from '@/foundation/core/dates';
import {isBigScreen} from '@/foundation/platform';
import {PostProcessors} from '@/i18n';

/** A text of the options popup: big screens show them in capitals. */
export const getOptionText = (t: TFunction, key: string, values?: Record<string, string | number>): string =>
  t(`recordings.recordingConfigPopup.${key}`, {
    ...values,
    ...(isBigScreen && {postProcess: PostProcessors.ToUpperCase}),
  });

export const getStartingSeasonLabel = (t: TFunction, seasonNumber?: number): string =>
  seasonNumber ? getOptionText(t, 'seasonNumberFull', {seasonNumber}) : getOptionText(t, 'allSeasons');

export function getGuardTimeLabel(
  t: TFunction,
  side: 'guardTimeStart' | 'guardTimeEnd',
  minutes: number,
): string {
  if (minutes === 0) return getOptionText(t, 'onTime');
  return minutes < 1
    ? getOptionText(t, `${side}.valueSeconds`, {count: Math.round(minutes * DateUtils.sInMin)})
    : getOptionText(t, `${side}.value`, {count: minutes});
}
