import {useRef} from 'react';
import {useUnlockModal} from '@/components/kit/parentalControl';
import type {VodCategory} from '@/components/pages/data/vodCategory';
import {DateUtils} from '@/foundation/core/dates';
import {useEffectOnce, useFunction} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

interface Opening {
  slug: string | undefined;
  since: number;
}

const openNow = (slug: string | undefined): Opening => ({slug, since: Date.now()});

/** As for a film the PIN is forgotten after a while, for those who come back. */
const isRemembered = ({since}: Opening): boolean =>
  DateUtils.getAge(since) < mw.configuration.rearmDelay * DateUtils.msInSec;

/** The category whose PIN was just given, on its way to the screen that will show it. Never in a route. */
let handedOver: Opening | undefined;

function isProtected({isAdult}: VodCategory): boolean {
  const profile = mw.customer.currentProfile;
  return isAdult && Boolean(profile?.isPCEnabled || profile?.protectAdultContent);
}

/** Asks for the adult PIN once on the way into a category, however that way was taken. */
export function useAdultCheck(ownSlug: string | undefined) {
  const {authorizeWithAdultProfile, renderModal, resetUnlockModal} = useUnlockModal();
  const opening = useRef(handedOver);
  const isNew = useRef(true);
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
      if (isAuthorized) handedOver = openNow(category.slug?.slug);
      return isAuthorized;
    }),
    mayShow: useFunction(async (category: VodCategory): Promise<boolean> => {
      if (!isProtected(category)) return true;
      const last = opening.current;
      // Who has just come in with it is not asked again, however slow the server is.
      const isOpen = last && last.slug === ownSlug && (isNew.current || isRemembered(last));
      isNew.current = false;
      if (isOpen) return true;
      const isAuthorized = await ask();
      if (isAuthorized) opening.current = openNow(ownSlug);
      return isAuthorized;
    }),
  };
}
