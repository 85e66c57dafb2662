import {loadDialog} from '@/components/kit/conditional/loadDialog';
import {SuspenseFallback} from '@/components/kit/conditional/ZelvoSuspense';
import type {PopupProps} from './PopupProps';

/** The dialog of the application: texts, free content and up to three buttons. */
export const Popup = loadDialog<PopupProps>(
  async () => (await import('./PopupView')).default,
  ({visible}, retry) => visible && !retry && <SuspenseFallback fullScreen />,
);
