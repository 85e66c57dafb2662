/*
 * Draws a centred title with an optional bar below it. The colours come from the theme through
 * useStyles, the sizes from the shared dimensions.
 */
import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;

/**
 * The bar has a fixed size and does not follow the length of the title.
 */
const stylesUpdater = new StylesUpdater(({defaultColors, form}) =>
  createStyles({
    headline: {alignItems: 'center', marginBottom: isPhone ? margins.medium : margins.large},
    title: {color: defaultColors.text, textAlign: 'center'},
    underline: {width: 165, height: 4, marginTop: margins.small, backgroundColor: form.underline},
  }),
);

interface Props {
  title: string;
  titleUnderline?: boolean | undefined;
  textType?: TextType | undefined;
}

/**
 * Callers may choose another text type; the underline appears only when it is asked for.
 */
export function FormHeadline({title, titleUnderline, textType = TextType.RegistrationHeadline}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.headline}>
      <ZelvoText textType={textType} style={styles.title}>
        {title}
      </ZelvoText>
      {titleUnderline && <View style={styles.underline} />}
    </View>
  );
}
