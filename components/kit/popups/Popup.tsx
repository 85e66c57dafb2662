import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {SuspenseFallback} from '@/components/kit/conditional/ZelvoSuspense';
import type {PopupProps} from './PopupProps';

/** The dialog of the application: texts, free content and up to three buttons. */
export const Popup = loadOnDemand<PopupProps>(
  async () => (await import('./PopupView')).default,
  ({visible}) => visible && <SuspenseFallback fullScreen />,
);
