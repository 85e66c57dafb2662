/*
 * Checks where the application takes its configuration and its back office from at the start. In
 * the first test the configuration is refused twice, and the customer has to get in without doing
 * anything about the message shown meanwhile. In the second, a back office set by hand has to
 * outlast the one named in the link.
 */
import {expect, it} from 'vitest';
import {useApplication} from './support/useApplication';
import type {Visit} from './support/Visit';

const application = useApplication();
/**
 * Its status says success, so only the body and its type show that this is no configuration.
 */
const page = {status: 200, body: '<html>Back soon</html>', headers: {'Content-Type': 'text/html'}};

it.each([
  {device: 'desktop', refusal: page},
  {device: 'television', refusal: {status: 503}},
] as const)(
  'a $device that asks for its configuration waits for it, and then lets the customer in',
  async ({device, refusal}) => {
    const visit = await application.open({device, settings: {remoteConfiguration: true}});
    await visit.signInAsAnna();
    await visit.control('POST', 'answers', {path: '*/clientconfiguration/*', times: 2, ...refusal});
    await visit.enter();
    await visit.page.getByText('Service Not Available').waitFor();
    await visit.chooseProfile('Anna');
    await visit.shown('screen_home').waitFor();
    expect(await visit.requests('/clientconfiguration/')).toHaveLength(4);
  },
);

it('stays with the back office that the viewer has chosen, whatever the address said before', async () => {
  const getCode = (visit: Visit) => visit.page.evaluate(() => mw.bo.getBackOfficeCode());
  const visit = await application.open({
    brand: 'demonstration',
    settings: {backOfficeSelection: true},
    link: '/home?BO_CODE=Staging',
  });
  await visit.openSignInForm();
  expect(await getCode(visit)).toBe('Staging');
  await visit.page.evaluate(() => mw.bo.setBackOffice('Prod'));
  // Only a fresh start shows whether the choice was kept or the code from the link comes back.
  await visit.page.reload();
  await visit.openSignInForm();
  expect(await getCode(visit)).toBe('Prod');
});
