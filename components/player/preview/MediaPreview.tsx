/*
 * Shows a video preview inside a tile or page, and keeps it invisible until there is something to
 * see. The playback hook decides when the player view is mounted and learns from that view when it
 * is ready. Once playback is reported, the opacity goes to 1 and the box takes touches. Children
 * are rendered inside the player view, so they come and go with it.
 */
import {memo, type ReactNode} from 'react';
import {StyleSheet} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {AspectRatio, Ratio} from '@/components/kit/media';
import {createStyles} from '@/components/kit/styling';
import {PlayerView} from '@/components/player/views/PlayerView';
import {RcuPressReporter} from '@/components/player/views/RcuPressReporter';
import {isWeb} from '@/foundation/platform';
import {opacityAnimationDuration} from '@/foundation/ui/constants/behaviour';
import {usePreviewPlayback, type PreviewPlaybackProps} from './usePreviewPlayback';

export enum MediaPreviewAlignment {
  Left = 0,
  Center = 1,
  Right = 2,
}

export const defaultRatio = Ratio.RATIO_16_9;

const alignments = createStyles({
  [MediaPreviewAlignment.Left]: {alignItems: 'flex-start'},
  [MediaPreviewAlignment.Center]: {alignItems: 'center'},
  [MediaPreviewAlignment.Right]: {alignItems: 'flex-end'},
});

const styles = createStyles({
  box: isWeb ? {width: '100%', height: '100%'} : {},
  untouchable: {pointerEvents: 'none'},
});

interface MediaPreviewProps extends PreviewPlaybackProps {
  ratio?: number | undefined;
  alignment?: MediaPreviewAlignment | undefined;
  animated?: boolean | undefined;
  /** Drawn over the video. */
  children?: ReactNode;
}

/** Fills its parent, and fades in over it when the preview plays. */
export const MediaPreview = memo(function MediaPreview({
  ratio = defaultRatio,
  alignment = MediaPreviewAlignment.Center,
  animated = true,
  children,
  ...playbackProps
}: MediaPreviewProps) {
  // The view is mounted before anything plays, because the hook waits for onViewReady before it
  // starts its timer.
  const {playing, isViewShown, onViewReady} = usePreviewPlayback(playbackProps);
  // Without animation the box counts as seen from the start, even while nothing plays. Otherwise
  // an unseen box gives up pointer events, so that an invisible layer doesn't catch the presses
  // meant for what lies beneath it.
  const isSeen = playing || !animated;
  return (
    <FadingView
      opacity={isSeen ? 1 : 0}
      duration={opacityAnimationDuration}
      style={[StyleSheet.absoluteFill, alignments[alignment], !isSeen && styles.untouchable]}
    >
      <AspectRatio ratio={ratio} style={styles.box}>
        {isViewShown && (
          <PlayerView
            debugName="MediaPreview"
            type={playbackProps.playerView}
            onReady={onViewReady}
            style={StyleSheet.absoluteFill}
          >
            {children}
          </PlayerView>
        )}
        <RcuPressReporter />
      </AspectRatio>
    </FadingView>
  );
});
MediaPreview.displayName = 'MediaPreview';
