/*
 * Leads the customer through the check of his main subscription, one step at a time. The state
 * lives in `useSubscriptionCheck`; this component picks the view for the current step and hands
 * the hook's functions down as callbacks, which move the step on. Purchase and management are
 * overlays on top of the Restore step, and an error is a popup that leads back to it. The player
 * is suspended for as long as the screen is mounted.
 */
import {useEffect} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView} from 'react-native';
import {STBMenuState, useMenuSafeAreaPadding} from '@/components/kit/contexts';
import {createStyles} from '@/components/kit/styling';
import {Spinner} from '@/components/login/Spinner';
import {PurchaseStatus} from '@/components/payments/subscription/result/purchaseResult';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {Log} from '@/foundation/core/log';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {ResumeRedirectedAction} from '@/screens/settings/subscriptions/resume/ResumeRedirectedAction';
import {CheckSubscriptionPopup} from './CheckSubscriptionPopup';
import {CheckSubscriptionResultStep} from './result/CheckSubscriptionResultStep';
import {CheckSubscriptionAwaitActiveStep} from './steps/CheckSubscriptionAwaitActiveStep';
import {CheckSubscriptionInfoStep} from './steps/CheckSubscriptionInfoStep';
import {CheckSubscriptionManageStep} from './steps/CheckSubscriptionManageStep';
import {CheckSubscriptionPurchaseStep} from './steps/CheckSubscriptionPurchaseStep';
import {CheckSubscriptionStep, useSubscriptionCheck} from './useSubscriptionCheck';

/**
 * Names the holder of the player's suspension and also tags the log. Suspend and resume must be
 * given the same name.
 */
const playerOwner = 'CheckSubscriptionScreen';
const Step = CheckSubscriptionStep;
/**
 * `flexGrow` lets a short step fill the height of the scroll view, while a longer one can still
 * scroll.
 */
const styles = createStyles({
  content: {
    flexGrow: 1,
    padding: dimensions.margins.xxLarge,
    paddingTop: isBigScreen ? 0 : dimensions.margins.xxLarge,
  },
});

/** What a customer sees in place of the service while his main subscription must be renewed. */
export function CheckSubscriptionScreen() {
  const {t} = useTranslation();
  const check = useSubscriptionCheck();
  // `step` and `overlay` are separate values: leaving Restore hides an overlay but does not clear
  // it.
  const {step, setStep, main, overlay, result, conclude} = check;
  const menuPadding = useMenuSafeAreaPadding();
  const showError = () => setStep(Step.Error);

  // The empty dependency list ties the suspension to the life of the screen: once on mounting,
  // undone on unmounting. Changes of step do not touch it.
  useEffect(() => {
    void PlayerManager.suspend(playerOwner);
    return () => void PlayerManager.resume(playerOwner);
  }, []);

  // AwaitActive also needs a `userSubscriptionId`, and the manage overlay needs `main`; without
  // them nothing is drawn for that part. The overlays and popups stand outside the scroll view, so
  // they do not scroll with the step. The notice depends on no step and can appear over whichever
  // is shown; it holds a translation key, not a finished text.
  return (
    <ZelvoScreen
      testID="screen_check_subscription"
      menuState={STBMenuState.Above}
      style={isMobile && {paddingBottom: menuPadding}}
    >
      <ScrollView bounces={false} showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        {step === Step.Loading && <Spinner />}
        {step === Step.Restore && (
          <CheckSubscriptionInfoStep
            mainSubscription={main}
            isCovered={overlay !== undefined}
            onContinue={check.proceed}
            onLogout={check.signOut}
            onStartBrowsing={check.browseCatalog}
          />
        )}
        {step === Step.AwaitActive && result.userSubscriptionId ? (
          <CheckSubscriptionAwaitActiveStep
            userSubscriptionId={result.userSubscriptionId}
            onActive={() => setStep(Step.Result)}
            onAwaitActiveTimeout={() => {
              // Running out of time is logged as a warning and does not count as a failed
              // purchase.
              Log.warn(playerOwner, 'onAwaitActiveTimeout');
              // The payment may still go through, so the outcome is InProgress, whose page offers
              // a refresh instead of another try.
              conclude(PurchaseStatus.InProgress);
            }}
          />
        ) : null}
        {step === Step.Result && (
          <CheckSubscriptionResultStep
            {...result}
            onStartBrowsing={check.startBrowsing}
            onBrowseCatalog={check.browseCatalog}
            onTryAgain={check.tryAgain}
            onRefresh={check.refresh}
            onSubscriptionCanceled={() => check.onCancelled()}
            onError={showError}
          />
        )}
      </ScrollView>
      {step === Step.Restore && overlay === 'purchase' && (
        <CheckSubscriptionPurchaseStep
          onPurchased={check.onPurchased}
          onClose={check.closeOverlay}
          onLoadMainSubscriptionError={() => {
            // The overlay has to be closed as well as the step changed. Were it left at
            // 'purchase', confirming the error popup would return to Restore and open the same
            // purchase again.
            check.closeOverlay();
            showError();
          }}
        />
      )}
      {step === Step.Restore && overlay === 'manage' && main && (
        <CheckSubscriptionManageStep
          userSubscription={main}
          pendingPayment={check.pendingPayment}
          onChangePaymentMethodResult={check.onMethodChanged}
          onRetryPaymentResult={check.onRetried}
          onCancelSubscriptionResult={check.onCancelled}
          onClose={check.closeOverlay}
        />
      )}
      {step === Step.Error && (
        <CheckSubscriptionPopup text={t('common.unexpectedError')} onPositive={() => setStep(Step.Restore)} />
      )}
      {check.notice && <CheckSubscriptionPopup text={t(check.notice)} onPositive={check.hideNotice} />}
      <ResumeRedirectedAction onClose={check.refresh} />
    </ZelvoScreen>
  );
}

export default CheckSubscriptionScreen;
