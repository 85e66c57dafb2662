/*
 * Passes accepted and refused addresses through openTermsLink and compares what reaches the system
 * with the accepted list.
 */
import {expect, it, vi} from 'vitest';
import {doNothing} from '@/foundation/core/functions';
import {installMw} from '@/testing/installMw';
import {openTermsLink} from './openTermsLink';

it('opens pages, mails and calls, and nothing else', async () => {
  const openLink = vi.fn();
  installMw({system: {openLink}});
  const safe = ['https://kavrin.example', 'HTTP://kavrin.example', 'mailto:a@kavrin.example', 'tel:123'];
  // The first two hold an accepted scheme too late or start with a space, so they test the match
  // at the very start.
  const unsafe = ['javascript:alert(1)//https:', ' data:text/html,x', 'intent://x', '//kavrin.example'];
  for (const address of [...safe, ...unsafe]) await openTermsLink(address).catch(doNothing);
  expect(openLink.mock.calls.flat()).toEqual(safe);
});
