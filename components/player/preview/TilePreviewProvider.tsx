import {lazy, Suspense, type ReactNode} from 'react';
import {TilePreviewContext, type TilePreview} from '@/components/kit/tiles/preview/TilePreviewContext';

const TileMediaPreview = lazy(() => import('./TileMediaPreview'));

const previews = {
  // Of all the tiles on a screen only one plays: the others carry nothing.
  renderPreview: (preview: TilePreview) =>
    preview.playbackEnabled && (
      <Suspense fallback={null}>
        <TileMediaPreview {...preview} />
      </Suspense>
    ),
};

/** Lets the tiles below play previews. */
export const TilePreviewProvider = ({children}: {children?: ReactNode}) => (
  <TilePreviewContext value={previews}>{children}</TilePreviewContext>
);
