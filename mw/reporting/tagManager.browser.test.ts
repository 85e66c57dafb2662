/*
 * Follows one tag through a page, from events without an id to a single script and the list of
 * events behind it.
 */
import {expect, it} from 'vitest';
import {GTMEvent, initializeGoogleTagManager, sendGTMEvent} from './tagManager';

const tags = () => document.querySelectorAll('script[src*="gtm.js"]');
const sent = (): unknown => Reflect.get(globalThis, 'dataLayer');

it('loads the tag once, for an id, and hands it events from then on', () => {
  sendGTMEvent(GTMEvent.Navigation);
  initializeGoogleTagManager('');
  expect(tags()).toHaveLength(0);
  expect(sent()).toBeUndefined();

  // Unescaped, the ampersand would end the id after T; the second call must add no second script.
  initializeGoogleTagManager('T&1');
  initializeGoogleTagManager('T&1');
  expect(Array.from(tags(), tag => tag.getAttribute('src'))).toEqual([expect.stringMatching(/\?id=T%261$/)]);

  sendGTMEvent(`shop${GTMEvent.Payment}`, {value: 3});
  expect(sent()).toEqual([expect.objectContaining({event: 'gtm.js'}), {event: 'shopPayment', value: 3}]);
});
