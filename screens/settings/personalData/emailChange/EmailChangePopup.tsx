import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {FullScreenModal} from '@/components/app/FullScreenModal';
import {PortalLayerPriority} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {VerifyEmailResult} from '@/components/verifyEmail/VerifyEmailResult';
import {isBigScreen} from '@/foundation/platform';
import {PostProcessors} from '@/i18n/postProcessors';
import {mw} from '@/mw/mw';
import {emailChangeTexts as texts} from './emailChangeChecks';
import {VerifyCode} from './VerifyCode';
import {VerifyNewEmail} from './VerifyNewEmail';

const styles = createStyles({content: {justifyContent: 'center'}});

interface Props {
  email: string;
  hidePopup: () => void;
}

function ModalContent({email, hidePopup}: Props) {
  const {t} = useTranslation();
  const [code, setCode] = useState('');
  const [newEmail, setNewEmail] = useState('');
  if (!code) return <VerifyCode {...{email, hidePopup}} onNextStep={setCode} />;
  if (!newEmail) return <VerifyNewEmail {...{code, hidePopup}} onNextStep={setNewEmail} />;
  return (
    <VerifyEmailResult
      success
      title={t(`${texts}.resultTitle`, {postProcess: PostProcessors.ToUpperCase})}
      subtitle={t(`${texts}.changeEmailNotification`, {
        newEmail,
        minutes: mw.configuration.changeEmailLinkExpirationTime,
      })}
      buttonText={t('common.ok')}
      onClosePopup={hidePopup}
    />
  );
}

/** Every opening starts anew, with a new code. */
export const EmailChangePopup = ({visible, ...props}: Props & {visible: boolean}) =>
  visible && (
    <FullScreenModal
      visible
      overlay={isBigScreen}
      layerPriority={PortalLayerPriority.ModalRegular}
      contentStyle={styles.content}
    >
      <ModalContent {...props} />
    </FullScreenModal>
  );
