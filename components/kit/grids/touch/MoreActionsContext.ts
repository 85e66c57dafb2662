import {createContext, type ReactNode} from 'react';
import type {MediaTileProps} from '@/components/kit/tiles';
import type {MediaObject} from '@/mw/model/media/MediaObject';

interface MoreActions {
  /** They are shown while there is one. */
  media: MediaObject | undefined;
  contentLocation: MediaTileProps['contentLocation'];
  onClose: () => void;
}

/** Draws the list of what can be done with an item: those actions belong to the screens above. */
export const MoreActionsContext = createContext<((actions: MoreActions) => ReactNode) | undefined>(undefined);
