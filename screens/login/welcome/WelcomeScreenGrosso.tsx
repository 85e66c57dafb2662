/*
 * Lays out the welcome page for devices that are not mobile, as two halves side by side. The first
 * holds the text, the buttons and, if configured, the legal footer in three columns. The second
 * shows a QR code for the page's link on a television, or else the big-screen picture. With
 * neither of them the second half is left out and the greeting takes the whole width.
 */
import {View} from 'react-native';
import {ZelvoSuspense} from '@/components/kit/conditional';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {ZelvoImage} from '@/components/kit/images';
import {createStyles} from '@/components/kit/styling';
import {isSmartTV} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {WelcomePageDefinition} from '@/mw/cms/pageReaders';
import {mw} from '@/mw/mw';
import {useIsChangingBackOffice} from '../useIsChangingBackOffice';
import {LegalFooter} from './LegalFooter';
import {WelcomeButtons} from './WelcomeButtons';
import type {WelcomeLayoutProps} from './WelcomeLayoutProps';
import {WelcomeText} from './WelcomeText';

/**
 * Loaded on demand, so that the QR code module is fetched only where a code is really drawn.
 */
const QRCode = loadOnDemand(async () => (await import('@/components/qrcode/QRCode')).default);

const {margins} = dimensions;

const styles = createStyles({
  halves: {flex: 1, flexDirection: 'row'},
  greeting: {flex: 1, justifyContent: 'center', paddingStart: margins.huge, paddingEnd: margins.xxxLarge},
  button: {width: 485, marginTop: margins.large},
  footer: {marginTop: margins.xxxxLarge},
  showcase: {width: '50%', alignItems: 'center', justifyContent: 'center'},
  picture: {width: '100%', height: '100%'},
});

/** A television opens no links: there a phone takes it from the screen. */
function Showcase({link, images}: WelcomePageDefinition) {
  // The CMS may send no picture of this type; the url is then undefined and the last return gives
  // null.
  const url = images.find(({type}) => type === 'background-big-screen')?.url;
  // The link goes before the picture, so a television whose page has both shows only the code.
  if (isSmartTV && link) {
    return (
      <View style={styles.showcase}>
        <ZelvoSuspense>
          <QRCode url={link} size={380} quietZone={76} />
        </ZelvoSuspense>
      </View>
    );
  }
  return url ? (
    <View style={styles.showcase}>
      <ZelvoImage source={{uri: url}} resizeMode="cover" style={styles.picture} />
    </View>
  ) : null;
}

export default function WelcomeScreenGrosso(props: WelcomeLayoutProps) {
  // Read once here because it governs both the guest button and the footer, which disappear
  // together while the back office is changing.
  const isChangingBackOffice = useIsChangingBackOffice();
  return (
    <View style={styles.halves}>
      <View style={styles.greeting}>
        <WelcomeText {...props} />
        <WelcomeButtons {...props} isChangingBackOffice={isChangingBackOffice} buttonStyle={styles.button} />
        {!isChangingBackOffice && mw.configuration.isLegalFooterEnabled && (
          <LegalFooter columns={3} style={styles.footer} />
        )}
      </View>
      <Showcase {...props.cmsPage} />
    </View>
  );
}
