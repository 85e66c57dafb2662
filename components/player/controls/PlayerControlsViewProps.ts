import type {ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {FocusParentHandle} from '@/foundation/focus';
import type {PlaybackControlsProps} from './PlaybackControls';

export interface PlayerControlsViewProps extends PlaybackControlsProps {
  /** Upright phones and tablets limit the lines of the title. */
  renderDetails?: ((titleLines?: number) => ReactNode) | undefined;
  shouldDisplayPlaybackControls?: boolean | undefined;

  // Phones and tablets.
  landscape?: boolean | undefined;
  /** The view lies beside the channel list of the TV screen. */
  zapperMode?: boolean | undefined;

  // Big screens.
  /** The row of buttons takes the focus once it is there; `onReady` is not called then. */
  focusOnReady?: boolean | undefined;
  onReady?: ((row: FocusParentHandle) => void) | undefined;
  playbackControlsStyle?: StyleProp<ViewStyle>;
  mediaOverlayVisible?: boolean | undefined;
  onFocusStateChanged?: ((focused: boolean) => void) | undefined;
}
