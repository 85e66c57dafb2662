import {useEffect, type ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {ErrorPopup} from '@/components/kit/popups';
import {Log} from '@/foundation/core/log';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {RecordingError} from '../RecordingError';
import {translateRecordingError} from '../translateRecordingError';

interface Options {
  error?: RecordingError | undefined;
  event?: EventObject | undefined;
  onClose: () => void;
}

export function useRecordingErrorPopup({error, event, onClose}: Options): () => ReactNode {
  const {t} = useTranslation();
  useEffect(() => {
    if (error) Log.info('useRecordingErrorPopup', 'Error occured:', error);
  }, [error]);
  return () => error && <ErrorPopup error={translateRecordingError(error, t, event)} onClose={onClose} />;
}
