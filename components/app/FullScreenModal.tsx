/*
 * Sizes a modal's content to the current screen and draws the app background behind the children;
 * the caller's contentStyle comes last, so it can override that size.
 */
import {Modal, type ModalProps} from '@/components/kit/popups/Modal';
import {AppBackground} from '@/components/screen/AppBackground';
import {useScreenInfo} from '@/foundation/hooks';

/** The modal of flows that take the whole screen. */
export function FullScreenModal({contentStyle, children, ...props}: ModalProps) {
  const {width, height} = useScreenInfo().size;
  return (
    <Modal {...props} contentStyle={[{width, height}, contentStyle]}>
      <AppBackground />
      {children}
    </Modal>
  );
}
