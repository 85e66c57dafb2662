/*
 * Checks that an address with a script scheme is refused before the platform is asked to open
 * anything, while an ordinary page goes through unchanged.
 */
import {expect, it, vi} from 'vitest';
import {installMw} from '@/testing/installMw';
import {openOperatorLink} from './openOperatorLink';

it('opens pages, and nothing that would run as code', async () => {
  const openLink = vi.fn(async () => {});
  installMw({system: {openLink}});
  // The leading blank, the tab and the mixed case must not hide the scheme.
  await expect(openOperatorLink(' Java\tScript:alert(1)')).rejects.toThrow('run code');
  await openOperatorLink('https://help.example');
  expect(openLink.mock.calls).toEqual([['https://help.example']]);
});
