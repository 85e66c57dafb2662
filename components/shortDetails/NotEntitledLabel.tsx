/*
 * Draws a small pill with a lock icon and a translated notice. Whether it is shown at all is up to
 * the caller, as ShortDetailsView does for channels without entitlement.
 */
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {icon, margins, maxRadius} = dimensions;
/**
 * Aligning to the start keeps the pill as wide as its content in a column, instead of stretching
 * across it.
 */
const stylesUpdater = new StylesUpdater(({notEntitledLabel: {background, text}}) =>
  createStyles({
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'flex-start',
      columnGap: margins.xsmall,
      paddingVertical: margins.xsmall,
      paddingHorizontal: margins.medium,
      borderRadius: maxRadius,
      backgroundColor: background,
    },
    text: {color: text},
  }),
);

/**
 * The icon takes its colour from the text style, so both follow the theme together. The caller's
 * style is applied last.
 */
export function NotEntitledLabel({style}: {style?: StyleProp<ViewStyle>}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[styles.pill, style]}>
      <Icon type={IconType.Lock} size={isMobile ? icon.xxxsmall : icon.xxsmall} color={styles.text.color} />
      <ZelvoText textType={TextType.LabelCondensed} style={styles.text}>
        {t('mediaDetails.notEntitled')}
      </ZelvoText>
    </View>
  );
}
