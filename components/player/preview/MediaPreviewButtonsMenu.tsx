/*
 * Lays out the mute and full-screen buttons over a preview. The position picks two edges to hold
 * on to, and the direction decides whether the buttons form a row or a column. Spread positions
 * stretch that row or column along the preview's side when its size is known. The component holds
 * no state: the mute icon follows the given flag, and presses go straight to the callbacks.
 */
import {memo} from 'react';
import type {ViewStyle} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {sized} from '@/foundation/ui/dimensions/byDevice';
import {MediaPreviewButton} from './MediaPreviewButton';

export enum MediaPreviewButtonsPosition {
  TopLeft = 0,
  TopRight = 1,
  BottomLeft = 2,
  BottomRight = 3,
  /** Along the whole side. */
  SpreadLeft = 4,
  SpreadRight = 5,
}

const {TopLeft, TopRight, BottomLeft, BottomRight, SpreadLeft, SpreadRight} = MediaPreviewButtonsPosition;
const {margins, icon} = dimensions;

/**
 * The vertical edge comes first, then the horizontal one, which is the order in which the
 * component destructures them. Spread positions are anchored at the top corner and grow from
 * there. Start and end follow the layout direction, so they swap sides in right-to-left layouts.
 */
const corners = {
  [TopLeft]: ['top', 'start'],
  [TopRight]: ['top', 'end'],
  [BottomLeft]: ['bottom', 'start'],
  [BottomRight]: ['bottom', 'end'],
  [SpreadLeft]: ['top', 'start'],
  [SpreadRight]: ['top', 'end'],
} as const;

/**
 * The bare and the round button use different icon pairs for the same two states.
 */
const muteIcons = {
  round: {muted: IconType.SoundOff, audible: IconType.SoundMax},
  plain: {muted: IconType.Mute, audible: IconType.Unmute},
};

interface MediaPreviewButtonsMenuProps {
  audioMuted?: boolean | undefined;
  muteButtonEnabled?: boolean | undefined;
  fullScreenButtonEnabled?: boolean | undefined;
  /** Of the preview's side along which spread buttons stand. */
  size?: number | undefined;
  buttonsSize?: number | undefined;
  buttonsPosition?: MediaPreviewButtonsPosition | undefined;
  buttonsHorizontal?: boolean | undefined;
  buttonsVerticalMargin?: number | undefined;
  buttonsHorizontalMargin?: number | undefined;
  buttonsRound?: boolean | undefined;
  onMute?: (() => void) | undefined;
  onFullScreen?: (() => void) | undefined;
}

export const MediaPreviewButtonsMenu = memo(function MediaPreviewButtonsMenu({
  audioMuted,
  muteButtonEnabled = false,
  fullScreenButtonEnabled = false,
  size,
  buttonsSize = icon.medium,
  buttonsPosition = TopRight,
  buttonsHorizontal = false,
  buttonsVerticalMargin = sized(margins.medium, margins.xLarge, margins.medium),
  buttonsHorizontalMargin = sized(margins.medium, margins.xxLarge, margins.large),
  buttonsRound = false,
  onMute,
  onFullScreen,
}: MediaPreviewButtonsMenuProps) {
  const [verticalEdge, horizontalEdge] = corners[buttonsPosition];
  const isSpread = buttonsPosition === SpreadLeft || buttonsPosition === SpreadRight;
  // A spread group leaves its margin free at both ends: a size of 200 with a margin of 16 gives
  // 200 - 2 * 16 = 168. Corner positions, and a size that is missing or 0, fall back to the length
  // of the content.
  const getLength = (margin: number) => (isSpread && size ? size - 2 * margin : 'auto');
  // The buttons' size fixes the cross axis, while the main axis gets the computed length. In a
  // spread group space-between pushes two buttons to opposite ends; a single button stays at the
  // start.
  const style: ViewStyle = {
    position: 'absolute',
    [verticalEdge]: buttonsVerticalMargin,
    [horizontalEdge]: buttonsHorizontalMargin,
    justifyContent: 'space-between',
    gap: isMobile ? margins.small : margins.large,
    ...(buttonsHorizontal
      ? {flexDirection: 'row', height: buttonsSize, width: getLength(buttonsHorizontalMargin)}
      : {width: buttonsSize, height: getLength(buttonsVerticalMargin)}),
  };
  const look = {size: buttonsSize, round: buttonsRound};
  const muteIcon = muteIcons[buttonsRound ? 'round' : 'plain'][audioMuted ? 'muted' : 'audible'];

  return (
    <FocusParent debugName="MediaPreviewButtonsMenu" style={style}>
      {muteButtonEnabled && (
        <MediaPreviewButton {...look} type={muteIcon} onPress={onMute} testID="button_preview_mute" />
      )}
      {fullScreenButtonEnabled && (
        <MediaPreviewButton
          {...look}
          type={IconType.FullScreen}
          onPress={onFullScreen}
          testID="button_preview_fullscreen"
        />
      )}
    </FocusParent>
  );
});
MediaPreviewButtonsMenu.displayName = 'MediaPreviewButtonsMenu';
