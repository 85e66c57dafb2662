/*
 * Wraps the kit's button with the sizes, margins and theme of a media details screen. The caller
 * passes a text, an icon type or both; icon size, minimum width and theme are derived from these,
 * from `isMain` and from the platform, and the remaining props go through untouched.
 */
import {memo} from 'react';
import {
  ZelvoButton,
  ZelvoButtonTheme,
  type IconPosition,
  type ZelvoButtonProps,
} from '@/components/kit/buttons';
import type {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen, isDesktopBrowser, isMobile, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {actionButton, margins} = dimensions;

/**
 * The platform is read once, when the module loads. The component puts the caller's style last in
 * its list, so a caller can override these margins and widths.
 */
const styles = createStyles({
  button: isBigScreen
    ? {minWidth: actionButton.minWidth, marginEnd: margins.small}
    : {marginTop: margins.small, marginEnd: isTablet ? margins.medium : 0, minWidth: actionButton.minWidth},
  iconOnly: {minWidth: actionButton.shortMinWidth},
});

export interface MediaDetailsActionButtonProps extends Pick<
  ZelvoButtonProps,
  'ref' | 'text' | 'onPress' | 'disabled' | 'loading' | 'focusPriority' | 'testID' | 'style'
> {
  iconType?: IconType | undefined;
  iconPosition?: IconPosition | undefined;
  iconSize?: number | undefined;
  /** The first of its row. */
  isMain?: boolean | undefined;
  hasTVPreferredFocus?: boolean | undefined;
}

export const MediaDetailsActionButton = memo(function MediaDetailsActionButton({
  text,
  iconType,
  iconPosition,
  iconSize = text ? actionButton.smallIcon : actionButton.bigIcon,
  isMain,
  hasTVPreferredFocus,
  style,
  ...button
}: MediaDetailsActionButtonProps) {
  // An empty text counts as missing: text '' without an icon throws during render instead of
  // showing a blank button.
  if (!text && !iconType) throw new Error('ActionButton requires title or iconType property');
  return (
    <ZelvoButton
      {...button}
      text={text}
      theme={isMobile && isMain ? ZelvoButtonTheme.Quaternary : ZelvoButtonTheme.Primary}
      useSpecialPrimaryStyling={isDesktopBrowser && isMain}
      icon={iconType && {type: iconType, position: iconPosition, size: iconSize, overrideSize: true}}
      hasTvPreferredFocus={hasTVPreferredFocus}
      style={[styles.button, !text && styles.iconOnly, style]}
    />
  );
});
