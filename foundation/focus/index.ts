export type {Box} from './boxes';
export type {EnterStrategy, FocusContainerOptions} from './FocusContainer';
export {FocusLeafNode, type FocusNodeOperations, type FocusNodeProperties} from './FocusLeafNode';
export {FocusManager, type ForceFocusResult} from './FocusManager';
export {FocusParent, type FocusOptions, type FocusParentHandle, type FocusParentProps} from './FocusParent';
export {FocusParentContext, highestFocusPriority} from './FocusParentContext';
export {
  FocusSwitch,
  focusSwitchContexts,
  useFocusSwitchInterface,
  useFocusSwitchValue,
  type FocusSwitchEvents,
  type FocusSwitchInterface,
  type FocusSwitchValue,
} from './FocusSwitch';
export {
  blurElement,
  focusElement,
  getActiveElement,
  measureBox,
  toNativeElement,
  type NativeElement,
} from './host';
export {useFocusContainer} from './useFocusContainer';
export {useFocusParent, useFocusParents} from './useFocusParent';
export {useFocusParentUtility} from '@/foundation/hooks/focusParentUtility';
export {withFocusParent} from './withFocusParent';
