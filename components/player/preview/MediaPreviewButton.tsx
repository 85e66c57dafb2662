/*
 * Draws a square, focusable icon button for the controls over a preview, either as a bare icon or
 * as an icon on a round, themed background.
 */
import {memo} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Icon, type IconType} from '@/components/kit/icons';
import {IconRound} from '@/components/kit/profiles/IconRound';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';

const stylesUpdater = new StylesUpdater(({mediaPreview}) =>
  createStyles({round: {backgroundColor: mediaPreview.button.background}}),
);

interface Props {
  type: IconType;
  size: number;
  round?: boolean | undefined;
  onPress?: (() => void) | undefined;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
}

/**
 * The same size sets both the pressable box and the icon, and the caller's style comes last, so it
 * can override the box. Press handler and test ID reach Interactive through the remaining props.
 */
export const MediaPreviewButton = memo(function MediaPreviewButton({
  type,
  size,
  round,
  style,
  ...props
}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <Interactive {...props} style={[{width: size, height: size}, style]}>
      {round ? (
        <IconRound type={type} size={size} iconContainerRatio={0.6} style={styles.round} />
      ) : (
        <Icon type={type} size={size} />
      )}
    </Interactive>
  );
});
MediaPreviewButton.displayName = 'MediaPreviewButton';
