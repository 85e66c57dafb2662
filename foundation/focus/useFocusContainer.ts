import {useContext, useLayoutEffect, useRef, type RefCallback} from 'react';
import {useFunction, useLazyValue, useUniqueId} from '@/foundation/hooks';
import {FocusContainer, type FocusContainerOptions} from './FocusContainer';
import {FocusManager} from './FocusManager';
import {FocusParentContext} from './FocusParentContext';
import {toNativeElement, type NativeElement} from './host';

/** A container of the focus engine for as long as the calling component is shown. */
export const useFocusContainer = (
  options: FocusContainerOptions,
): {container: FocusContainer; setView: RefCallback<unknown>} => {
  const id = useUniqueId('focus-parent');
  const parentId = useContext(FocusParentContext);
  const element = useRef<NativeElement | undefined>(undefined);
  const getOptions = useFunction(() => options);
  const container = useLazyValue(() => new FocusContainer(id, getOptions, () => element.current));
  const setView = useFunction((view: unknown) => {
    element.current = toNativeElement(view);
  });

  useLayoutEffect(() => {
    const manager = FocusManager.getInstance();
    manager.registerContainer(container, parentId);
    return () => manager.unregisterContainer(container);
  }, [container, parentId]);

  return {container, setView};
};
