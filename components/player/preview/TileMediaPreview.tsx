import {shouldForceAudioMuted, useToggleAudioMute} from '@/components/kit/mwHooks';
import type {TilePreview} from '@/components/kit/tiles/preview/TilePreviewContext';
import {PlayerViews} from '@/components/player/views/PlayerViews';
import {isDesktopBrowser} from '@/foundation/platform';
import {MediaPreview} from './MediaPreview';
import {MediaPreviewButtonsMenu} from './MediaPreviewButtonsMenu';

export default function TileMediaPreview(preview: TilePreview) {
  const {audioMuted, toggleAudioMute} = useToggleAudioMute(preview.playbackEnabled, shouldForceAudioMuted);
  return (
    <MediaPreview {...preview} playerView={PlayerViews.DynamicTile} audioMuted={audioMuted}>
      <MediaPreviewButtonsMenu
        audioMuted={audioMuted}
        muteButtonEnabled={isDesktopBrowser}
        onMute={toggleAudioMute}
      />
    </MediaPreview>
  );
}
