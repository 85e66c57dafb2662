/*
 * Draws a card with the logo, a picture, two texts and one button. It keeps no state and
 * translates nothing: the texts come finished from the caller, who must match them to the success
 * flag. Being memoized, it is spared a render as long as its props stay identical, which needs a
 * stable onClosePopup.
 */
import {memo} from 'react';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {Ratio} from '@/components/kit/media';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {LoginLogo} from '@/components/login/LoginLogo';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import {verifyEmailFailureSvg, verifyEmailSuccessSvg} from './illustrations';
import {ResultIllustration} from './ResultIllustration';

const {margins} = dimensions;
/**
 * The height of the logo is derived from this width, so the two cannot drift apart.
 */
const logoWidth = getValue({mobile: 255, defaultValue: 335});

/**
 * On big screens the card has a fixed width; elsewhere it fills its parent, which therefore needs
 * a height of its own. The button takes the full width on mobiles and 400 on tablets, and
 * otherwise starts at 220 and grows with a longer label.
 */
const stylesUpdater = new StylesUpdater(({button}) =>
  createStyles({
    card: {
      justifyContent: 'center',
      paddingHorizontal: margins.xxLarge,
      ...(isBigScreen ? {width: 1000, alignSelf: 'center'} : {flex: 1, alignSelf: 'stretch'}),
    },
    logo: {width: logoWidth, height: logoWidth / Ratio.LoginLogo},
    text: {color: button.primary.text.selected, textAlign: 'center'},
    title: {marginBottom: margins.medium},
    button: {
      marginTop: margins.xxxLarge,
      alignSelf: 'center',
      ...getValue<object>({mobile: {width: '100%'}, tablet: {width: 400}, defaultValue: {minWidth: 220}}),
    },
  }),
);

interface Props {
  /**
   * Chooses the picture and nothing else.
   */
  success: boolean;
  title: string;
  subtitle: string;
  buttonText: string;
  onClosePopup: () => void;
}

/** The closing card of everything that is verified by e-mail. */
export const VerifyEmailResult = memo(function VerifyEmailResult(props: Props) {
  const {success, title, subtitle, buttonText, onClosePopup} = props;
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.card}>
      <LoginLogo style={styles.logo} />
      <ResultIllustration svg={success ? verifyEmailSuccessSvg : verifyEmailFailureSvg} />
      <ZelvoText textType={TextType.Title5} style={[styles.text, styles.title]}>
        {title}
      </ZelvoText>
      <ZelvoText textType={TextType.Callout} style={styles.text}>
        {subtitle}
      </ZelvoText>
      <ZelvoButton
        theme={ZelvoButtonTheme.Primary}
        text={buttonText}
        hasTvPreferredFocus
        onPress={onClosePopup}
        style={styles.button}
      />
    </View>
  );
});
