/*
 * Opens the application in real browsers and reads the labels that a viewer sees in several
 * languages. One helper loads the start page with a language in its address, the other opens the
 * sign-in form and returns two button texts with the document's language and direction, so a
 * single comparison covers words and layout side. The later tests build on the same visit object:
 * one makes the French table fail for a while, the other measures Russian labels for overflow.
 */
import {expect, it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';
import type {Visit} from '@/journeys/support/Visit';

const application = useApplication();

const choose = async ({page, url}: Visit, language: string) => {
  // Going from one address to another that differs just after the `#` does not load the document
  // again. The blank page in between forces a full start, in which the language is read afresh.
  await page.goto('about:blank');
  await page.goto(`${url}/#?language=${language}`);
};

/** What the sign-in shows, from which side, and what the page says of its language. */
const shown = async (visit: Visit) => {
  await visit.openSignInForm();
  const page = await visit.page.evaluate(() => {
    const {dir, lang} = document.documentElement;
    return `${lang} ${dir}`;
  });
  return [
    await visit.at('button_sign_in').textContent(),
    await visit.at('button_browse_without_account').textContent(),
    page,
  ];
};

it('speaks the language that the address names, with the words of the operator, and keeps to it', async () => {
  const visit = await application.open();
  expect(await shown(visit)).toEqual(['LOGIN', 'BROWSE WITHOUT ACCOUNT', 'en ltr']);

  // The operator's table holds a single German key. "ANMELDEN" must therefore come from the
  // application's own table while "ERST MAL UMSEHEN" comes from this one, which shows that the two
  // are merged key by key.
  await visit.page.route('**/public/translation/**', route =>
    route.fulfill({json: {de: {'credentials.browseWithoutAccount': 'Erst mal umsehen'}}}),
  );
  await choose(visit, 'de');
  expect(await shown(visit)).toEqual(['ANMELDEN', 'ERST MAL UMSEHEN', 'de ltr']);

  await choose(visit, 'he');
  const hebrew = ['התחברות', 'צפייה ללא חשבון', 'he rtl'];
  expect(await shown(visit)).toEqual(hebrew);
  await visit.enter();
  expect(await shown(visit)).toEqual(hebrew);

  await choose(visit, 'en');
  expect(await shown(visit)).toEqual(['LOGIN', 'BROWSE WITHOUT ACCOUNT', 'en ltr']);
});

it('fetches a table again that did not come at first', async () => {
  const visit = await application.open();
  await choose(visit, 'fr');
  const french = ['SE CONNECTER', 'NAVIGUER SANS COMPTE OPERATOR', 'fr ltr'];
  expect(await shown(visit)).toEqual(french);

  let requests = 0;
  // The counter rises before it is compared: requests 1 and 2 get a 503 and request 3 goes
  // through. The count of 3 at the end shows that fetching stops after the first success.
  await visit.page.route(/\/fr-[^/]*\.js/, route =>
    ++requests > 2 ? route.continue() : route.fulfill({status: 503}),
  );
  await visit.enter();
  await expect.poll(() => shown(visit)).toEqual(french);
  expect(requests).toBe(3);
});

it.each([
  ['desktop', '/settings?subRoute=settingsOrders', 'ПОДРОБНОСТИ'],
  ['desktop', '/settings?subRoute=settingsSubscriptions', 'УПРАВЛЕНИЕ СПОСОБАМИ ОПЛАТЫ'],
  ['phone', '/settings/settingsSubscriptions', 'УПРАВЛЕНИЕ СПОСОБАМИ ОПЛАТЫ'],
] as const)('has room for long words on a %s at %s', async (device, link, text) => {
  const visit = await application.open({device});
  await visit.signInAsAnna();
  await visit.page.evaluate(() => mw.customer.currentProfile?.setUILanguage('ru'));
  await visit.enter(link);
  if (device === 'desktop') await visit.chooseProfile('Anna');
  const label = visit.page.getByText(text, {exact: true}).filter({visible: true}).first();
  // A label whose text is wider than its box has a `scrollWidth` above its `clientWidth`; a text
  // of 130 pixels in a box of 120 would give 10. Zero means that nothing is cut off.
  expect(await label.evaluate(({scrollWidth, clientWidth}) => scrollWidth - clientWidth)).toBe(0);
});
