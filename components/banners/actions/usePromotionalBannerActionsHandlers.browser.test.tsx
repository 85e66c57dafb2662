/*
 * Runs the banner's start handler against an installed fake mw and checks that a half-watched film
 * brings up the question where to continue. The launcher's component is rendered along with the
 * hook, since the modal is looked for in the page.
 */
import {expect, it} from 'vitest';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {find, mountHook} from '@/components/mediadetails/testing/DetailsPage';
import {installDetailsMw} from '@/components/mediadetails/testing/installDetailsMw';
import {makeTitle} from '@/components/mediadetails/testing/madeMedia';
import {UpdateMediaParams} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {usePromotionalBannerActionsHandlers} from './usePromotionalBannerActionsHandlers';

it('who has left a film in the middle is asked where to go on', async () => {
  const main = {
    getCurrentMedia: () => undefined,
    getBookmarkedPlayerRunningStopRequest: () => undefined,
  };
  // The film gets its bookmark when bookmarks are asked for, which the handler requests through
  // refreshBookmark. Its 900 seconds are the 15:00 expected in the modal.
  const updateMedia = async (media: MediaObject, what: UpdateMediaParams) => {
    if (what === UpdateMediaParams.Bookmarks) media.bookmark = 900;
  };
  const configuration = {isLazyEntitlementCheckEnabled: false};
  installDetailsMw({players: {main}, catalog: {updateMedia}, configuration});
  const {current} = await mountHook(usePromotionalBannerActionsHandlers, banner =>
    banner.renderPlayerLauncherComponent(),
  );
  current().handlers.onStartPlayback(makeTitle('film', {isPlayAllowed: () => true}));
  await waitFor(() => expect(find('modal_continue_watching')?.textContent).toContain('from 15:00?'));
});
