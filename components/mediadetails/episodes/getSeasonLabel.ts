import type {TFunction} from 'i18next';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';

/** A series without seasons stands as its own first one. */
export const getSeasonLabel = (
  {seasonNumber = 1}: Pick<SeriesObject, 'seasonNumber'>,
  t: TFunction,
): string => t('common.seasonNumberFull', {seasonNumber});
