/*
 * Shows the logo, the title and the description of the welcome page for both layouts. A rich text
 * description takes the place of the plain one when the CMS supplies it, and only its links reach
 * onLinkPress. On mobile devices everything is centred; elsewhere the logo keeps to the start.
 */
import {View} from 'react-native';
import {RichText, RichTextLinkStyle} from '@/components/kit/richText';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {LoginLogo} from '@/components/login/LoginLogo';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {WelcomeLayoutProps} from './WelcomeLayoutProps';

const {margins} = dimensions;

/**
 * The text colour depends on the current default colours, so these styles are built through an
 * updater rather than once as constants.
 */
const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    block: {marginBottom: margins.large},
    logo: {alignSelf: isMobile ? 'center' : 'flex-start'},
    text: {color: defaultColors.icon, ...(isMobile && {textAlign: 'center'})},
    header: {marginVertical: margins.large},
  }),
);

export function WelcomeText({
  cmsPage: {header, description, richTextDescription},
  onLinkPress,
}: WelcomeLayoutProps) {
  // Centring in these styles covers the logo and the plain texts. Rich text doesn't get them,
  // which is why its HTML is wrapped in a centring div on mobile devices.
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.block}>
      <LoginLogo style={styles.logo} />
      <ZelvoText textType={TextType.WelcomePageTitle} style={[styles.text, styles.header]}>
        {header}
      </ZelvoText>
      {richTextDescription ? (
        <RichText
          htmlContent={
            isMobile ? `<div style="text-align: center">${richTextDescription}</div>` : richTextDescription
          }
          textType={TextType.WelcomePageDescription}
          linkStyle={RichTextLinkStyle.UnderlinedText}
          onLinkPress={onLinkPress}
        />
      ) : (
        <ZelvoText textType={TextType.WelcomePageDescription} style={styles.text}>
          {description}
        </ZelvoText>
      )}
    </View>
  );
}
