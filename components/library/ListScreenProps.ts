import type {ReactNode} from 'react';
import type {IconType} from '@/components/kit/icons';

export interface ListTab {
  id: string;
  label: string;
  leftIcon: IconType;
  selected: boolean;
  onPress: () => void;
}

/** The frame of the viewer's own lists: tabs, an order, a delete mode and the list. */
export interface ListScreenProps {
  title: string;
  /** Over the list of big screens; by default the chosen tab. */
  headline?: string | undefined;
  tabs?: readonly ListTab[] | undefined;
  /** Between the tabs and the controls. */
  summary?: ReactNode;
  /** Order and filter. */
  controls: ReactNode;
  /** Beside the delete menu. */
  actions?: ReactNode;
  deleteMode?:
    {selectionMenu: ReactNode; selectionMenuActive: boolean; closeSelectionMenu: () => void} | undefined;
  showOperatorLogo?: boolean | undefined;
  onScreenFocused?: (() => void) | undefined;
  /** Hears that the viewer leaves by Back. */
  onLeave?: (() => void) | undefined;
  testID: string;
  children: ReactNode;
}
