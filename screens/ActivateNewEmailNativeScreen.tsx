/*
 * Passes the route's token to the activation component, and uses one hook for both ways out:
 * closing the popup and pressing back.
 */
import {useLinkedScreenExits} from '@/components/login/navigation/useLinkedScreenExits';
import {useLoginAreaBackPressCapture} from '@/components/login/navigation/useLoginAreaBackPressCapture';
import {ActivateNewEmail} from '@/components/verifyEmail/ActivateNewEmail';
import {useRouteParams} from '@/foundation/hooks';

/** Where the link in the letter to a changed e-mail address leads. */
export function ActivateNewEmailNativeScreen() {
  const {token} = useRouteParams();
  const {exit, onBackPress} = useLinkedScreenExits();
  useLoginAreaBackPressCapture(onBackPress);
  // A missing token, or one that is not a single string, is passed as undefined.
  return <ActivateNewEmail token={typeof token === 'string' ? token : undefined} onClosePopup={exit} />;
}

export default ActivateNewEmailNativeScreen;
