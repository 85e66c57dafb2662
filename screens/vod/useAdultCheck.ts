import {useRef} from 'react';
import {useUnlockModal} from '@/components/kit/parentalControl';
import type {VodCategory} from '@/components/pages/data/vodCategory';
import {useEffectOnce, useFunction} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

/** The category whose PIN was just given, on its way to the screen that will show it. Never in a route. */
let handedOver: string | undefined;

function isProtected({isAdult}: VodCategory): boolean {
  const profile = mw.customer.currentProfile;
  return isAdult && Boolean(profile?.isPCEnabled || profile?.protectAdultContent);
}

/** Asks for the adult PIN once on the way into a category, however that way was taken. */
export function useAdultCheck(ownSlug: string | undefined) {
  const {authorizeWithAdultProfile, renderModal, resetUnlockModal} = useUnlockModal();
  const authorized = useRef(handedOver);
  useEffectOnce(() => {
    handedOver = undefined;
  });
  const ask = () =>
    authorizeWithAdultProfile().then(
      () => true,
      () => false,
    );

  return {
    renderUnlockModal: renderModal,
    cancelCheck: resetUnlockModal,
    mayOpen: useFunction(async (category: VodCategory): Promise<boolean> => {
      if (!isProtected(category)) return true;
      const isAuthorized = await ask();
      if (isAuthorized) handedOver = category.slug?.slug;
      return isAuthorized;
    }),
    mayShow: useFunction(async (category: VodCategory): Promise<boolean> => {
      if (!isProtected(category) || authorized.current === ownSlug) return true;
      const isAuthorized = await ask();
      if (isAuthorized) authorized.current = ownSlug;
      return isAuthorized;
    }),
  };
}
