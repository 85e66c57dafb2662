import {useState} from 'react';
import {useEventListener} from '@/foundation/hooks';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {mw} from '@/mw/mw';

/** While it holds, nothing can be asked of the back office or its configuration. */
export function useIsChangingBackOffice(): boolean {
  const [isChanging, setChanging] = useState(() => !mw.isConfigurationInitialized);
  useEventListener(BackOfficeEvent.backOfficeChange, () => setChanging(true), mw.bo);
  useEventListener(BackOfficeEvent.backOfficeChanged, () => setChanging(false), mw.bo);
  useEventListener(BackOfficeEvent.backOfficeChangeFailed, () => setChanging(false), mw.bo);
  return isChanging;
}
