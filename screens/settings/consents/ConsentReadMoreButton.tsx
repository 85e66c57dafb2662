/*
 * Offers the "read more" action of a consent in two shapes: a button with text on big screens, and
 * a framed icon with three dots elsewhere. Both call the same `onPress`, and the caller's `style`
 * goes to the outermost element of either.
 */
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {Icon, IconType} from '@/components/kit/icons';
import {IconButton} from '@/components/kit/inputs';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * The frame and the icon button inside it share this size, so the border encloses the button
 * exactly.
 */
const size = dimensions.buttons.standard;

const stylesUpdater = new StylesUpdater(({button}) =>
  createStyles({
    frame: {
      width: size,
      height: size,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 10,
      borderWidth: 2,
      borderColor: button.primary.background.focused,
    },
  }),
);

interface Props {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

export default function ConsentReadMoreButton({onPress, style}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // The text is the visible label on big screens and becomes the description of the icon button
  // elsewhere, where no words are shown.
  const text = t('settings.consents.readMore');
  if (isBigScreen) return <ZelvoButton theme={ZelvoButtonTheme.Primary} {...{text, onPress, style}} />;
  return (
    <View style={[styles.frame, style]}>
      <IconButton
        iconComponent={<Icon type={IconType.Ellipsis} size={dimensions.icon.xsmall} />}
        buttonSize={size}
        menuIconSelectionBorderSize={0}
        description={text}
        onPress={onPress}
      />
    </View>
  );
}
