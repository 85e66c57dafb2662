/*
 * Puts a video preview on a tile, with a mute button over it in desktop browsers. One mute state
 * feeds both the playback and the button's icon, so the two agree, and a press on the button
 * toggles it.
 */
import {shouldForceAudioMuted, useToggleAudioMute} from '@/components/kit/mwHooks';
import type {TilePreview} from '@/components/kit/tiles/preview/TilePreviewContext';
import {isDesktopBrowser} from '@/foundation/platform';
import {PlayerViews} from '@/platform/player/PlayerViews';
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
