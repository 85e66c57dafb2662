export {If, type IfProps} from './If';
export {default as InteractionSuspense} from './InteractionSuspense';
export {Case, Switch} from './Switch';
export {useInteractionSuspense, useInteractionSuspenseReadyFor} from './useInteractionSuspense';
export {
  FullScreenSuspenseWrapper,
  SilentSuspenseWrapper,
  SuspenseWrapper,
  ZelvoSuspense,
  type ZelvoSuspenseProps,
} from './ZelvoSuspense';
