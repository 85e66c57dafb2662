import type {ReactNode} from 'react';
import type {PortalLayerPriority} from '@/components/kit/focus';
import {useBackPressCapture} from '@/foundation/hooks';
import {NamedPortal} from './BlackPortal';
import {useIsTopPortal, usePortalName} from './PortalManager';

interface Props {
  priority: PortalLayerPriority;
  /** Answers whether it has taken the key; asked only while nothing lies above. */
  onBackPressCapture?: (() => boolean) | undefined;
  children?: ReactNode;
}

/** Draws its children above the screens. */
export function ZelvoDynamicPortal({priority, onBackPressCapture, ...props}: Props) {
  const name = usePortalName(priority);
  const isOnTop = useIsTopPortal(name);
  useBackPressCapture(() => isOnTop && onBackPressCapture !== undefined && onBackPressCapture());
  return name === undefined ? null : <NamedPortal {...props} name={name} />;
}
