import type {ReactNode} from 'react';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {TilePreviewContext, type TilePreview} from '@/components/kit/tiles/preview/TilePreviewContext';

const TileMediaPreview = loadOnDemand(async () => (await import('./TileMediaPreview')).default);

const previews = {
  // Of all the tiles on a screen only one plays: the others carry nothing.
  renderPreview: (preview: TilePreview) => preview.playbackEnabled && <TileMediaPreview {...preview} />,
};

/** Lets the tiles below play previews. */
export const TilePreviewProvider = ({children}: {children?: ReactNode}) => (
  <TilePreviewContext value={previews}>{children}</TilePreviewContext>
);
