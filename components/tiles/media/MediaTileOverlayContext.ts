import {createContext, type ReactNode} from 'react';
import type {MediaObject} from '@/mw/bo-proxy/bo/crv8/media/MediaObject';

/** What a screen draws over the posters of its tiles. */
export const MediaTileOverlayContext = createContext<
  {renderOverlay: (media: MediaObject) => ReactNode} | undefined
>(undefined);
