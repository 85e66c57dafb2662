/*
 * Fills the screen with an error text and a button that restarts the application. Where the
 * configuration allows it, the user can also start sharing logs first, and then sees the log
 * address in place of that button. Sharing is ended again before the restart.
 */
import {useEffect, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ZelvoButton} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ContentNotAvailableOverlay} from '@/components/fullScreenOverlay/ContentNotAvailableOverlay';
import {developerInfo} from '@/foundation/buildInfo';
import {doNothingAsync} from '@/foundation/core/functions';
import {restart} from '@/mw/developer/bundleReload';
import {mw} from '@/mw/mw';
import {useShareLogs} from './useShareLogs';

const styles = createStyles({address: {color: constColors.white, textAlign: 'center'}});

/** The last resort: all that is left is to load the application again. */
export function UnrecoverableErrorFallback() {
  const {t} = useTranslation();
  const [isReloading, setReloading] = useState(false);
  const {logAddress, shareLogsEnabled, startShareLogs, stopShareLogs} = useShareLogs();
  // Developer information is switched on once, when the fallback is mounted.
  useEffect(() => developerInfo.enable(), []);

  const reload = async () => {
    // Set before the first wait, so the button shows its loading state while sharing stops and the
    // restart is under way.
    setReloading(true);
    // Waited for, since the restart would otherwise begin while log sharing is still being
    // stopped.
    if (shareLogsEnabled) await stopShareLogs();
    // The restart asks for a way to unmount the application; here that step is an empty function.
    await restart({unmountApp: doNothingAsync});
  };
  // The overlay is permanently visible and its close action is the reload, so it cannot be
  // dismissed to return to the failed content.
  return (
    <ContentNotAvailableOverlay
      visible
      text={t('common.unrecoverableError')}
      closeLabel={t('common.reload')}
      buttonLoading={isReloading}
      onClose={() => void reload()}
    >
      {mw.configuration.isEnabledSharingLogs &&
        (shareLogsEnabled ? (
          <ZelvoText textType={TextType.Body} style={styles.address}>
            {t('settings.shareLogsPopup', {logAddress})}
          </ZelvoText>
        ) : (
          <ZelvoButton text={t('settings.shareLogs')} onPress={() => void startShareLogs()} />
        ))}
    </ContentNotAvailableOverlay>
  );
}
