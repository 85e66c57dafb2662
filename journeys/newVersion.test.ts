/*
 * Removes all scripts during live playback, checks that the viewer is told, and then makes the
 * start page differ so that the next navigation ends in a restart. The order matters: the loss is
 * reported first, and only then does a newer version appear.
 */
import {it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';

const application = useApplication();

it('tells the viewer when the code of a player is gone, and starts anew once a newer version is out', async () => {
  const visit = await application.open();
  const {page} = visit;
  await visit.signInAsAnna();
  await visit.openMenuItem('Live TV');
  await visit.frames(5);
  const code = /\/assets\/.*\.js/;
  await page.route(code, route => route.fulfill({status: 404}));
  await page.mouse.move(500, 500);
  await visit.activate(visit.shown('button_restart'));
  await page.getByText('network-related problem').waitFor();

  await page.route(`${visit.url}/`, async route => {
    // A plain fetch of the start page gets a document without scripts, which looks like a newer
    // version. A real navigation instead lifts the 404s and passes through, so the restart can
    // succeed.
    if (!route.request().isNavigationRequest())
      return route.fulfill({body: '<div id="root"></div>', contentType: 'text/html'});
    await page.unroute(code);
    return route.continue();
  });
  // Waiting starts before the click, as the load may follow it at once.
  const restarted = page.waitForEvent('load');
  await visit.openMenuItem('Settings');
  await restarted;
  await visit.at('menubar').or(visit.at('modal_profile_select')).first().waitFor({state: 'attached'});
});
