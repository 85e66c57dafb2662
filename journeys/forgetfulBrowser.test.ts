/*
 * Takes storage, databases and locks away from the page, then lets a viewer sign in, rent a film
 * and watch it without a reload in between.
 */
import {expect, it} from 'vitest';
import {cards, Shopper} from './support/Shopper';
import {useApplication} from './support/useApplication';

const application = useApplication();

/** What the browser itself does on a site that may keep nothing. */
const keepNothing = () => {
  // The empty page before it has no locks.
  if (location.protocol === 'about:') return;
  const refusal = () => new DOMException('Access is denied for this document.', 'SecurityError');
  const refuse = () => {
    throw refusal();
  };
  // The getter itself throws, so that merely reading window.localStorage fails, before any of its
  // methods is reached.
  for (const area of ['localStorage', 'sessionStorage']) Object.defineProperty(window, area, {get: refuse});
  IDBFactory.prototype.open = refuse;
  // Both methods return promises, so the refusal comes as a rejection and not as a throw.
  for (const method of ['request', 'query'] as const)
    LockManager.prototype[method] = () => Promise.reject(refusal());
};

it('lets a viewer sign in, play and buy whose browser keeps nothing, for as long as the page lives', async () => {
  const visit = await application.open({brand: 'demonstration'});
  // An init script runs in documents loaded after it is added, so it must come before enter().
  await visit.page.addInitScript(keepNothing);
  await visit.enter();
  await visit.signInAsAnna();
  await visit.goTo('/asset?id=movie-010');
  const anna = new Shopper(visit);
  const offer = () => visit.page.locator('[data-testid^=button_rent]').filter({visible: true}).last();
  await anna.use(offer());
  await anna.enterCard(cards.good);
  await anna.use(offer());
  await anna.press('Close', 'Watch');
  await visit.playing();
  expect(await anna.charges()).toHaveLength(1);
});
