/*
 * Guides the user through changing the email: first a code, then the new address, then a notice
 * with the result. Each step hands its outcome to `ModalContent`, which keeps it in `progress` and
 * renders the next step from it. Visibility works by mounting, so closing the popup throws away
 * the code and the address.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {FullScreenModal} from '@/components/app/FullScreenModal';
import {PortalLayerPriority, useOnStackBlurred} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {VerifyEmailResult} from '@/components/verifyEmail/VerifyEmailResult';
import {isBigScreen} from '@/foundation/platform';
import {PostProcessors} from '@/i18n/postProcessors';
import {mw} from '@/mw/mw';
import {emailChangeTexts as texts} from './emailChangeChecks';
import {VerifyCode} from './VerifyCode';
import {VerifyNewEmail} from './VerifyNewEmail';

const styles = createStyles({content: {justifyContent: 'center'}});

enum EmailChangeStep {
  VerifyCode,
  VerifyNewEmail,
  Result,
}

/**
 * Each step carries exactly the data it needs. The address step can't exist without a code nor the
 * result without an address, and checking `step` tells TypeScript which field is there.
 */
type Progress =
  | {step: EmailChangeStep.VerifyCode}
  | {step: EmailChangeStep.VerifyNewEmail; code: string}
  | {step: EmailChangeStep.Result; newEmail: string};

interface Props {
  email: string;
  hidePopup: () => void;
}

function ModalContent({email, hidePopup}: Props) {
  const {t} = useTranslation();
  const [progress, setProgress] = useState<Progress>({step: EmailChangeStep.VerifyCode});
  // Replaces the whole state, so the code is kept just for the address step and is gone once the
  // result is shown.
  const takeCode = (code: string) => setProgress({step: EmailChangeStep.VerifyNewEmail, code});
  const takeEmail = (newEmail: string) => setProgress({step: EmailChangeStep.Result, newEmail});

  if (progress.step === EmailChangeStep.VerifyCode)
    return <VerifyCode {...{email, hidePopup}} onNextStep={takeCode} />;
  if (progress.step === EmailChangeStep.VerifyNewEmail)
    return <VerifyNewEmail code={progress.code} hidePopup={hidePopup} onNextStep={takeEmail} />;
  // Only the result step is left here, which is why `progress.newEmail` can be read without a
  // check.
  return (
    <VerifyEmailResult
      success
      title={t(`${texts}.resultTitle`, {postProcess: PostProcessors.ToUpperCase})}
      subtitle={t(`${texts}.changeEmailNotification`, {
        newEmail: progress.newEmail,
        minutes: mw.configuration.changeEmailLinkExpirationTime,
      })}
      buttonText={t('common.ok')}
      onClosePopup={hidePopup}
    />
  );
}

/**
 * Kept apart from `EmailChangePopup` so that the blur hook is active only while the popup is open.
 * Called there, it would also run while nothing is shown.
 */
function OpenPopup(props: Props) {
  // Left by the browser's way back or by a key that opens another screen.
  useOnStackBlurred(props.hidePopup);
  return (
    <FullScreenModal
      visible
      overlay={isBigScreen}
      layerPriority={PortalLayerPriority.ModalRegular}
      contentStyle={styles.content}
    >
      <ModalContent {...props} />
    </FullScreenModal>
  );
}

/** Every opening starts anew, with a new code. */
export const EmailChangePopup = ({visible, ...props}: Props & {visible: boolean}) =>
  visible && <OpenPopup {...props} />;
