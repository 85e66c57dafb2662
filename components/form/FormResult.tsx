/*
 * Stacks the parts of a closing card from top to bottom: logo, picture, a component of the
 * caller's, title, message and children. All but the title can be left out, and the card holds no
 * state of its own.
 */
import type {ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {LoginLogo} from '@/components/login/LoginLogo';
import {ResultIllustration} from '@/components/verifyEmail/ResultIllustration';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, registration} = dimensions;

/**
 * The card fills a narrow parent and is centred once its greatest width is reached.
 */
const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    card: {width: '100%', maxWidth: registration.stepContainer.width, alignSelf: 'center'},
    image: {marginBottom: 0},
    text: {color: defaultColors.text, textAlign: 'center', marginBottom: margins.medium},
    underImage: {marginTop: margins.xLarge},
  }),
);

interface Props {
  /** SVG markup. */
  image?: string | undefined;
  title: string;
  message?: string | undefined;
  logo?: boolean | undefined;
  /** Between the picture and the title. */
  confirmComponent?: ReactNode;
  /**
   * Applied after the card's own style, so it wins.
   */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Tells how a form has ended. */
export function FormResult({image, title, message, logo, confirmComponent, style, children}: Props) {
  const styles = useStyles(stylesUpdater);
  // Picture and message are chosen with a ternary, since an empty string before && would itself be
  // rendered, and React Native takes text only inside a text element. The title gets its upper
  // margin only where no confirmComponent stands above it.
  return (
    <View style={[styles.card, style]}>
      {logo && <LoginLogo />}
      {image ? <ResultIllustration svg={image} style={styles.image} /> : null}
      {confirmComponent}
      <ZelvoText textType={TextType.Headline} style={[styles.text, !confirmComponent && styles.underImage]}>
        {title}
      </ZelvoText>
      {message ? (
        <ZelvoText textType={TextType.FormResultMessage} style={styles.text}>
          {message}
        </ZelvoText>
      ) : null}
      {children}
    </View>
  );
}
