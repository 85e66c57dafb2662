import {createContext, type ReactNode} from 'react';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';

export interface TilePreview {
  media: MediaObject;
  contentLocation?: ContentLocation | undefined;
  /** The tile has been in focus for a while, and nothing forbids to play. */
  playbackEnabled: boolean;
}

/** Draws the playing preview over a tile's poster. Without it tiles only grow. */
export const TilePreviewContext = createContext<
  {renderPreview: (preview: TilePreview) => ReactNode} | undefined
>(undefined);
