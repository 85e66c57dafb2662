import {useEffect} from 'react';
import {useLazyValue} from '@/foundation/hooks';
import {MetaEventsEmitter} from './MetaEventsEmitter';

/** Tells of changes to what lists show, for as long as the caller exists. */
export const useMetaEventsEmitter = (): MetaEventsEmitter => {
  const emitter = useLazyValue(() => new MetaEventsEmitter());
  useEffect(() => {
    emitter.addListeners();
    return () => emitter.removeListeners();
  }, [emitter]);
  return emitter;
};
