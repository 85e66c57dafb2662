/*
 * Sets how long loaded titles stay fresh, in milliseconds, and the row lengths.
 */
import {DateUtils} from '@/foundation/core/dates';

export const cacheAge = DateUtils.msInHour;
export const similarLimit = 10;
export const generalLimit = 20;
