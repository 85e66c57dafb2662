import {createContext, type ReactNode} from 'react';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** What a screen draws over the posters of its tiles. */
export const MediaTileOverlayContext = createContext<
  {renderOverlay: (media: MediaObject) => ReactNode} | undefined
>(undefined);
