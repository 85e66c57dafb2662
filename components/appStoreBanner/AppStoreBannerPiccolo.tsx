/*
 * Builds a scrollable page with logo, app icon, an operator's text, a download button and a link
 * to the account settings. The text comes from the CMS through a hook, the store address from the
 * configuration. The same content is returned either in place or inside a full-screen modal.
 */
import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {FullScreenModal} from '@/components/app/FullScreenModal';
import {assets} from '@/components/brand/assets';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {Interactive, PortalLayerPriority} from '@/components/kit/focus';
import {ZelvoImage} from '@/components/kit/images';
import {Ratio} from '@/components/kit/media';
import {RichText} from '@/components/kit/richText';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {LoginLogo} from '@/components/login/LoginLogo';
import {openOperatorLink} from '@/components/login/openOperatorLink';
import {Spinner} from '@/components/login/Spinner';
import {useUXMTextPageMessage} from '@/components/payments/shared/terms/useUXMTextPageMessage';
import {doNothing} from '@/foundation/core/functions';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';

const {margins} = dimensions;
/**
 * The height follows from the width: with a ratio of 2, a phone's logo would be 168 by 84.
 */
const logoWidth = isPhone ? 168 : 236;

/**
 * Phones use the full width inside the padding of 30; other devices get a fixed column of 534 with
 * a button of 315.
 */
const stylesUpdater = new StylesUpdater(({button}) =>
  createStyles({
    content: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 30},
    column: {width: isPhone ? '100%' : 534, alignItems: 'center', marginTop: 67, marginBottom: 85},
    logo: {width: logoWidth, height: logoWidth / Ratio.LoginLogo},
    icon: {width: 150, height: 150, borderRadius: 37, marginVertical: margins.xxxLarge},
    button: {width: isPhone ? '100%' : 315, marginTop: margins.xLarge},
    settings: {color: button.primary.text.selected, textAlign: 'center', paddingVertical: margins.medium},
  }),
);

export interface AppStoreBannerProps {
  /** Above everything else, not in place. */
  fullScreenModal?: boolean | undefined;
  /**
   * The banner does not hide itself after the press; that is left to the owner.
   */
  onSettingsPress: () => void;
}

export default function AppStoreBannerPiccolo({fullScreenModal, onSettingsPress}: AppStoreBannerProps) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // Loading only adds a spinner: both buttons can be used before the text has arrived.
  const {message, loading} = useUXMTextPageMessage(mw.cms.getStoreBannerDefinition);
  // Without a store address the download button is left out, and the settings link remains. A
  // failure to open the address is swallowed, so the press then has no visible effect.
  const store = mw.configuration.AppStoreURI;

  const banner = (
    <ScrollView testID="app_store_banner" bounces={false} contentContainerStyle={styles.content}>
      <View style={styles.column}>
        <LoginLogo style={styles.logo} />
        <ZelvoImage source={assets.common.appIcon} style={styles.icon} />
        {loading && <Spinner />}
        <RichText htmlContent={`<div style="text-align: center">${message}</div>`} />
        {store ? (
          <ZelvoButton
            theme={ZelvoButtonTheme.Quaternary}
            size={ButtonSize.L}
            text={t('appStoreBanner.downloadNow')}
            onPress={() => void openOperatorLink(store).catch(doNothing)}
            style={styles.button}
          />
        ) : null}
        <Interactive testID="button_account_settings" onPress={onSettingsPress} style={styles.button}>
          <ZelvoText textType={TextType.AppStoreSettings} style={styles.settings}>
            {t('appStoreBanner.accountSettings')}
          </ZelvoText>
        </Interactive>
      </View>
    </ScrollView>
  );
  // The modal is visible for as long as it is mounted, so the owner closes it by no longer
  // rendering this component. Changing fullScreenModal while mounted moves the content under
  // another parent, and React then builds it anew, losing the scroll position.
  return fullScreenModal ? (
    <FullScreenModal visible layerPriority={PortalLayerPriority.ModalHigh}>
      {banner}
    </FullScreenModal>
  ) : (
    banner
  );
}
