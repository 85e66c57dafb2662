/*
 * Switches one page between a form and its confirmation. The form hands a name to `setSentTo`, and
 * that value alone decides which of the two is drawn. Cancelling and going on to the login both
 * leave through the same `exit`.
 */
import {useState} from 'react';
import {useLinkedScreenExits} from '@/components/login/navigation/useLinkedScreenExits';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useRouteParams} from '@/foundation/hooks';
import {PasswordPage} from './passwordReset/PasswordPage';
import {PasswordResetSuccess} from './passwordReset/trigger/PasswordResetSuccess';
import {PasswordResetTriggerScreenForm} from './passwordReset/trigger/PasswordResetTriggerScreenForm';

/** Has the back office mail a link with which a new password can be set. */
export function PasswordResetTriggerScreen() {
  // The parameter may be absent or of another type, so anything but a string leaves the field
  // empty.
  const {username} = useRouteParams();
  const {exit, onBackPress} = useLinkedScreenExits();
  // Undefined stands for not sent yet, which is why the check below is against undefined and not
  // for an empty string.
  const [sentTo, setSentTo] = useState<string | undefined>(undefined);
  return (
    <ZelvoScreen
      testID="screen_password_reset_trigger"
      showLiveChat
      shouldUnblockIdleActionsOnAppear={false}
      onBackButtonPressed={onBackPress}
    >
      <PasswordPage>
        {sentTo === undefined ? (
          <PasswordResetTriggerScreenForm
            emailOrUsername={typeof username === 'string' ? username : ''}
            onSuccess={setSentTo}
            onCancel={exit}
          />
        ) : (
          <PasswordResetSuccess emailOrUsername={sentTo} onLogin={exit} />
        )}
      </PasswordPage>
    </ZelvoScreen>
  );
}

export default PasswordResetTriggerScreen;
