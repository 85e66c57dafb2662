/*
 * Tells the viewer that a pay-per-view programme has to be bought, in one of two layouts.
 * PpvMessage chooses: on an upright mobile device it hands over to PpvPaywallPortrait, which has
 * just an icon and a header, and elsewhere it adds a message and the caller's children. Both take
 * their styles from the same updater, since the text colour comes from the theme.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useScreenInfo} from '@/foundation/hooks';
import {isBigScreen, isMobile, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, opacity} = dimensions;

/**
 * The minimum height of the top part equals the size of the icon in it, 130. Phones draw no icon
 * there, so theirs may shrink to 0.
 */
const stylesUpdater = new StylesUpdater(({overlayMediaDetails}) =>
  createStyles({
    portrait: {height: '100%', alignItems: 'center', justifyContent: 'center', gap: margins.small},
    column: {height: isBigScreen ? '100%' : '80%', alignItems: 'center', pointerEvents: 'box-none'},
    top: {height: isBigScreen ? '25%' : '12%', minHeight: isPhone ? 0 : 130, justifyContent: 'flex-end'},
    icon: {opacity: opacity.low},
    text: {color: overlayMediaDetails.text.focused, textAlign: 'center'},
    message: {maxWidth: '60%', marginVertical: margins.large},
  }),
);

export function PpvPaywallPortrait() {
  const styles = useStyles(stylesUpdater);
  const {t} = useTranslation();
  return (
    <View style={styles.portrait}>
      <View style={styles.icon}>
        <Icon type={IconType.BuyPpv} size={90} />
      </View>
      <ZelvoText textType={TextType.PpvPaywallHeaderPortrait} style={styles.text}>
        {t('ppv.paywallHeader')}
      </ZelvoText>
    </View>
  );
}

/** Tells that the programme has to be bought; an upright phone has no room for the children. */
export function PpvMessage({children}: {children?: ReactNode}) {
  const styles = useStyles(stylesUpdater);
  const {t} = useTranslation();
  const {isPortrait} = useScreenInfo().orientation;
  // Comes after the hooks, which have to run on every render. The children are dropped here, so
  // the button that PlayerControlsViewPiccolo passes does not appear in this layout.
  if (isMobile && isPortrait) return <PpvPaywallPortrait />;

  // The column takes no touches itself, so those beside the children reach the controls beneath.
  return (
    <View style={styles.column}>
      <View style={[styles.top, styles.icon]}>{!isPhone && <Icon type={IconType.BuyPpv} size={130} />}</View>
      <ZelvoText textType={TextType.PpvPaywallHeaderLandscape} style={styles.text}>
        {t('ppv.paywallHeader')}
      </ZelvoText>
      <ZelvoText textType={TextType.PpvPaywallMessageLandscape} style={[styles.text, styles.message]}>
        {t('ppv.paywallMessage')}
      </ZelvoText>
      {children}
    </View>
  );
}
