import type {TFunction} from 'i18next';
import {Log} from '@/foundation/core/log';
import {camelCase} from '@/foundation/core/text';

const TAG = 'ParentalControlUtils';
const group = 'settings.parentalControl';

/** The wording of the settings' rows, and of the wizard's. */
export enum PCTranslationsType {
  Settings = 'settings',
  Overlay = 'overlay',
}

function findText(t: TFunction, key: string): string | undefined {
  const text = key && t(key);
  return text === key ? undefined : text;
}

export function getPCAuthorityDescriptionTranslationKey(authority: string, type: PCTranslationsType): string {
  const name = camelCase(authority);
  return name ? `${group}.authorityDescriptions.${type}.${name}` : '';
}

export function getPCAuthorityDescriptionTranslation(
  t: TFunction,
  authority: string,
  type: PCTranslationsType,
): string {
  const text = findText(t, getPCAuthorityDescriptionTranslationKey(authority, type));
  if (text !== undefined) return text;
  Log.debug(TAG, `Using the generic description of authority ${authority}, type ${type}`);
  return t(`${group}.authorityDescription.${type}`, {authority});
}

export function getPCRatingDescriptionTranslationKey(authority: string, rating: string): string {
  const name = camelCase(authority);
  return name && rating ? `${group}.ratingDescriptions.${name}.${rating.toLowerCase()}` : '';
}

export function getPCRatingDescriptionTranslation(t: TFunction, authority: string, rating: string): string {
  const text = findText(t, getPCRatingDescriptionTranslationKey(authority, rating));
  if (text === undefined) Log.debug(TAG, `No description of rating ${rating} of authority ${authority}`);
  return text ?? '';
}
