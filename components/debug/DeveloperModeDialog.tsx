/*
 * Shows the developer mode switch in a popup, together with the controls for sharing logs. Whether
 * sharing is on, and under which address, comes from useShareLogs; the dialog keeps no state of
 * its own and follows what the hook returns.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {useShareLogs} from '@/components/errors/useShareLogs';
import {ZelvoButton} from '@/components/kit/buttons';
import {Popup, popupNegativeActions} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {DeveloperModeSwitch} from './DeveloperModeSwitch';

/**
 * The address takes its colour from the popup's theme, so the styles go through an updater instead
 * of being fixed when the module loads.
 */
const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    column: {width: '100%', alignItems: 'center', gap: dimensions.margins.large},
    address: {textAlign: 'center', color: popup.text},
  }),
);

export function DeveloperModeDialog({visible, onClose}: {visible: boolean; onClose: () => void}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {logAddress, shareLogsEnabled, startShareLogs, stopShareLogs} = useShareLogs();
  // Start is offered while sharing is off, except in a desktop browser. Stop and the address
  // depend on sharing alone.
  return (
    <Popup {...{visible, onClose}} title={t('settings.developerMode')} actions={popupNegativeActions}>
      <View style={styles.column}>
        <DeveloperModeSwitch />
        {!shareLogsEnabled && !isDesktopBrowser && (
          <ZelvoButton text={t('settings.shareLogs')} onPress={() => void startShareLogs()} />
        )}
        {shareLogsEnabled && (
          <>
            <ZelvoButton text={t('settings.stopSharingLogs')} onPress={() => void stopShareLogs()} />
            <ZelvoText textType={TextType.Body} style={styles.address}>
              {t('settings.shareLogsPopup', {logAddress})}
            </ZelvoText>
          </>
        )}
      </View>
    </Popup>
  );
}
