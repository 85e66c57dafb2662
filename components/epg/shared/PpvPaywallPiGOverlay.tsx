/*
 * Lays a dimmed purchase icon with a translated header below it over the parent, both centred. It
 * holds no state and does not ask whether a purchase is due: whoever draws it decides that.
 */
import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * The low opacity sits on the wrapper of the icon alone, so the header beneath keeps its full
 * white.
 */
const styles = createStyles({
  cover: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
  icon: {opacity: dimensions.opacity.low},
  header: {marginTop: dimensions.margins.medium, textAlign: 'center', color: constColors.white},
});

/** Covers the guide's player while the channel shows something that has not been bought. */
export function PpvPaywallPiGOverlay() {
  const {t} = useTranslation();
  return (
    <View style={styles.cover}>
      <View style={styles.icon}>
        <Icon type={IconType.BuyPpv} size={128} />
      </View>
      <ZelvoText textType={TextType.PpvPaywallPiG} style={styles.header}>
        {t('ppv.paywallHeader')}
      </ZelvoText>
    </View>
  );
}
