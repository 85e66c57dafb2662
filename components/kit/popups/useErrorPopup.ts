import {useState} from 'react';
import type {IconType} from '@/components/kit/icons';
import type {Error} from '@/foundation/core/errors';
import {useFunction} from '@/foundation/hooks';

export interface ErrorPopupData {
  /** What has happened, for the report and for errors that always read the same. */
  mwError?: Error | undefined;
  title?: string | undefined;
  subtitle?: string | undefined;
  message?: string | readonly string[] | undefined;
  icon?: IconType | undefined;
  actionsVisible?: boolean | undefined;
}

/** The error that a screen is showing. */
export function useErrorPopup() {
  const [error, setError] = useState<ErrorPopupData | undefined>(undefined);
  const showError = useFunction((shown: string | ErrorPopupData) =>
    setError(typeof shown === 'string' ? {message: shown} : shown),
  );
  const onCloseErrorPopup = useFunction(() => setError(undefined));
  return {error, showError, onCloseErrorPopup};
}
