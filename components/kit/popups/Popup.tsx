import {lazy} from 'react';
import {ZelvoSuspense} from '@/components/kit/conditional';
import type {PopupProps} from './PopupProps';

const PopupView = lazy(() => import('./PopupView'));

/** The dialog of the application: texts, free content and up to three buttons. */
export const Popup = (props: PopupProps) => (
  <ZelvoSuspense fullScreen silent={!props.visible}>
    <PopupView {...props} />
  </ZelvoSuspense>
);
