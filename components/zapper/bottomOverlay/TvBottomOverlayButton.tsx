/*
 * A pressable column of an icon over an upper-case caption. Both take one theme colour: the icon
 * reads it from the caption's style, so a change there recolours the two together.
 */
import {Interactive} from '@/components/kit/focus';
import {Icon, type IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useButtonTestID, useRtl} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({button}) =>
  createStyles({
    button: {alignItems: 'center', rowGap: dimensions.margins.xsmall, padding: dimensions.margins.small},
    text: {color: button.secondary.text.unfocused},
    // Only capitals want room between them, and Hebrew has none.
    unspaced: {letterSpacing: 0},
  }),
);

interface Props {
  text: string;
  iconType: IconType;
  onPress: () => void;
}

/**
 * The hook for the test ID is called inside the JSX, so it has to run on each render: an early
 * return above it would break React's order of hooks.
 */
export function TvBottomOverlayButton({text, iconType, onPress}: Props) {
  const styles = useStyles(stylesUpdater);
  const isRtl = useRtl();
  return (
    <Interactive onPress={onPress} style={styles.button} testID={useButtonTestID({text})}>
      <Icon type={iconType} size={dimensions.icon.xsmall} color={styles.text.color} />
      <ZelvoText upperCase textType={TextType.MediumButton} style={[styles.text, isRtl && styles.unspaced]}>
        {text}
      </ZelvoText>
    </Interactive>
  );
}
