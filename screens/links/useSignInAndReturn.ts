import {logout} from '@/components/kit/profiles/logout';
import {appendOptionsToUrl} from '@/foundation/core/urls';
import {useFunction, useRouteParams} from '@/foundation/hooks';
import {toText} from '@/foundation/utils/json';
import {linkInbox} from './LinkInbox';
import {assetRouteName} from './specialLinks';

/** From the details of a title a guest goes to the sign-in, which leads back to them. */
export function useSignInAndReturn(): () => void {
  const {mediaId, mediaType} = useRouteParams();
  return useFunction(() => {
    linkInbox.returnTo(
      appendOptionsToUrl(`#/${assetRouteName}`, {id: toText(mediaId), type: toText(mediaType)}),
    );
    logout().catch(() => linkInbox.settle());
  });
}
