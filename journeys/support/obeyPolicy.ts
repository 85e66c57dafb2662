import {readFileSync} from 'node:fs';
import {expect} from 'vitest';
import type {Visit} from './Visit';

/**
 * The page under the documented security policy, with the operator named as a host apart. A payment provider's page
 * is named, too: here it is not on https. Throws where the policy is broken.
 */
export const obeyPolicy = async ({page, url}: Visit, paymentProvider = '') => {
  const {origin, host} = new URL(url);
  const documented = /^default-src[^`]+/m.exec(readFileSync('docs/operating.md', 'utf8'))?.[0];
  const policy = documented ?? expect.fail('docs/operating.md names no policy');
  const header = policy
    .replaceAll(/(connect|img|media)-src 'self'/g, '$1-src')
    .replace("frame-src 'self'", `$& ${paymentProvider}`)
    .replaceAll('https://*.operator.example', origin)
    .replaceAll('wss://*.operator.example', `ws://${host}`)
    .replaceAll('\n', ' ');
  await page.route(`${url}/`, async route => {
    const response = await route.fetch();
    await route.fulfill({response, headers: {...response.headers(), 'content-security-policy': header}});
  });
  await page.addInitScript(() =>
    addEventListener('securitypolicyviolation', ({violatedDirective, blockedURI}) => {
      throw new Error(`${violatedDirective} forbids ${blockedURI}`);
    }),
  );
};
