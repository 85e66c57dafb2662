import type {ErrorPopupData} from '@/components/kit/popups';
import {Error} from '@/foundation/core/errors';
import {i18n} from '@/i18n';

/** How a save has ended. */
export type EditResult = {ok: true} | {ok: false; error: unknown};

export const toEditResult = (error: unknown): EditResult => (error ? {ok: false, error} : {ok: true});

export const getFailureMessage = (error: unknown): string =>
  error instanceof globalThis.Error ? error.message : '';

/** A popup that words a failure in the caller's way. */
export const withMessage = (error: unknown, message: string): ErrorPopupData => ({
  mwError: error instanceof Error ? error : undefined,
  message,
});

/** A popup that reads "message (code: type)". */
export function withCode(error: unknown): ErrorPopupData {
  const code = error instanceof Error ? ` (code: ${error.type})` : '';
  return withMessage(error, (getFailureMessage(error) + code).trim() || i18n.t('common.unexpectedError'));
}

export const unexpectedError = (): ErrorPopupData => ({
  title: i18n.t('settings.errors.error'),
  message: i18n.t('common.unexpectedError'),
});
