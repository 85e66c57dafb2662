import {useState} from 'react';
import {useFunction} from '@/foundation/hooks';

/** Whether the buttons of the popup have been measured since it was last shown. */
export function useButtonsReady(visible: boolean) {
  const [isReady, setReady] = useState(false);
  if (!visible && isReady) setReady(false);
  const onButtonsReady = useFunction(() => setReady(true));
  return {isReady, onButtonsReady};
}
