/*
 * Lays out the welcome page for phones and tablets as one centred, scrolling column of text,
 * picture, buttons and legal footer. The device and its orientation decide which CMS picture is
 * used, and whether the buttons stand in a row or below each other. A tablet turned on its side is
 * the only wide case.
 */
import {ScrollView, View} from 'react-native';
import {ZelvoImage} from '@/components/kit/images';
import {createStyles} from '@/components/kit/styling';
import {useScreenInfo} from '@/foundation/hooks';
import {isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {useIsChangingBackOffice} from '../useIsChangingBackOffice';
import {LegalFooter} from './LegalFooter';
import {WelcomeButtons} from './WelcomeButtons';
import type {WelcomeLayoutProps} from './WelcomeLayoutProps';
import {WelcomeText} from './WelcomeText';

const {margins} = dimensions;
const buttonWidth = 400;

/**
 * The wide footer spans two buttons in a row from outer edge to outer edge: twice the button width
 * plus the two medium margins that meet between them. The maxWidth of 90% still limits it on a
 * narrower screen.
 */
const styles = createStyles({
  content: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: margins.xxLarge},
  text: {width: '90%', maxWidth: 2 * buttonWidth},
  picture: {width: '100%', marginBottom: margins.large, ...(isTablet && {borderRadius: margins.large})},
  column: {alignSelf: 'stretch', alignItems: 'center'},
  row: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center'},
  button: {
    width: buttonWidth,
    maxWidth: '90%',
    marginVertical: margins.small,
    marginHorizontal: margins.medium,
  },
  footer: {width: isTablet ? '90%' : buttonWidth, maxWidth: '90%', marginTop: margins.xLarge},
  wideFooter: {width: 2 * (buttonWidth + margins.medium)},
});

export default function WelcomeScreenPiccolo(props: WelcomeLayoutProps) {
  const isChangingBackOffice = useIsChangingBackOffice();
  const {isLandscape} = useScreenInfo().orientation;
  const isWide = isTablet && isLandscape;
  // A tablet in landscape asks for background-tablet-horizontal, and upright for
  // background-tablet-vertical; a phone uses the same picture both ways.
  const pictureType = isTablet
    ? `background-tablet-${isWide ? 'horizontal' : 'vertical'}`
    : 'background-mobile';
  // The empty object lets the destructuring work when no picture has this type; url is then
  // undefined and no image is drawn. The size keeps the proportions: 800 by 400 gives a ratio of
  // 2, and a missing or zero side gives a square. It is also the upper limit, so a small picture
  // isn't stretched beyond it.
  const {url, width, height} = props.cmsPage.images.find(({type}) => type === pictureType) ?? {};

  return (
    <ScrollView bounces={false} contentContainerStyle={styles.content}>
      <View style={styles.text}>
        <WelcomeText {...props} />
      </View>
      {url ? (
        <ZelvoImage
          source={{uri: url}}
          resizeMode="cover"
          style={[
            styles.picture,
            {aspectRatio: width && height ? width / height : 1, maxWidth: width, maxHeight: height},
          ]}
        />
      ) : null}
      <View style={isWide ? styles.row : styles.column}>
        <WelcomeButtons {...props} isChangingBackOffice={isChangingBackOffice} buttonStyle={styles.button} />
      </View>
      {!isChangingBackOffice && mw.configuration.isLegalFooterEnabled && (
        <LegalFooter
          columns={isTablet ? 3 : 1}
          verticalSpacing={margins.large}
          style={[styles.footer, isWide && styles.wideFooter]}
        />
      )}
    </ScrollView>
  );
}
