/*
 * Sends the reset link once more and then blocks the button while a countdown runs. Request and
 * countdown are joined in one hook: a press starts the request, its success starts the countdown,
 * and the rendering follows from the states of both. A failure starts no countdown and is shown in
 * a popup instead.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ErrorPopup} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {DateUtils, padTimeWithZeroes} from '@/foundation/core/dates';
import {toError} from '@/foundation/core/errors';
import {useAsyncCallback, useCountdown} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {Customer} from '@/mw/customer/Customer';
import {PageButton} from '../PageButton';
import {PageText} from '../PageText';

/**
 * The countdown's starting value, in seconds. It is a limit of this view only: mounting the
 * component anew starts without a wait.
 */
const secondsBetweenResends = 60;

const styles = createStyles({
  wait: {
    flexDirection: isBigScreen ? 'row' : 'column',
    alignItems: 'center',
    marginTop: dimensions.margins.medium,
  },
  notice: {flexShrink: 1},
  // The digits differ in width, and the notice is not to move with them.
  clock: {minWidth: 200, flexShrink: 0},
});

/**
 * Expects whole numbers that are already split. Each is padded on its own, so that the text keeps
 * its form while counting down.
 */
const Clock = ({minutes, seconds}: {minutes: number; seconds: number}) => (
  <PageText
    testID="resend_clock"
    textType={TextType.ResetPasswordTriggerUnavailableClock}
    style={styles.clock}
  >
    {`${padTimeWithZeroes(minutes)}:${padTimeWithZeroes(seconds)}`}
  </PageText>
);

/**
 * Gives the view one resend function and the states to draw.
 */
function useResendPasswordResetLink(emailOrUsername: string) {
  const {isLoading, error, callback, resetState} = useAsyncCallback(() =>
    Customer.resetPassword(emailOrUsername),
  );
  // The request's state is reset when the wait is over, so the next try starts from a clean one.
  const {count, counting, startCounting} = useCountdown({
    initialValue: secondsBetweenResends,
    onFinish: resetState,
  });
  // The countdown starts in then, after the request and not with the press. Until that moment
  // isLoading is what the button shows.
  return {isLoading, error, resetState, count, counting, resend: () => void callback().then(startCounting)};
}

/** Sends the link again, and then not for a minute. */
export function ResendLinkAction({emailOrUsername}: {emailOrUsername: string}) {
  const {t} = useTranslation();
  const {isLoading, error, resetState, count, counting, resend} = useResendPasswordResetLink(emailOrUsername);
  // The count is one number of seconds, divided here into whole minutes and the seconds that
  // remain. Closing the popup resets the request's state, which takes the error and with it the
  // popup away.
  return (
    <>
      <PageButton label="resetPassword.linkResend" loading={isLoading} disabled={counting} onPress={resend} />
      {counting && (
        <View style={styles.wait}>
          <PageText textType={TextType.ResetPasswordTriggerUnavailableMessage} faded style={styles.notice}>
            {t('resetPassword.resendAvailableIn')}
          </PageText>
          <Clock minutes={Math.floor(count / DateUtils.sInMin)} seconds={count % DateUtils.sInMin} />
        </View>
      )}
      {error ? (
        <ErrorPopup
          error={{
            mwError: toError(error),
            message: t('resetPassword.errors.emailOrUsername.unexpectedError'),
          }}
          onClose={resetState}
        />
      ) : null}
    </>
  );
}
