/*
 * Journeys in a real browser that cut the network or have the back office refuse a request, and
 * then check what the viewer sees. `useApplication` gives one `application`, from which each test
 * opens its own visit. The first two run for three pairs of device and browser and depend on their
 * order: sign in or open the form, cut, act, restore, wait. The later ones pass a `before` step
 * that prepares 503 answers ahead of the sign-in.
 */
import {describe, expect, it} from 'vitest';
import {arrive} from './support/arrive';
import {useApplication} from './support/useApplication';
import type {Visit} from './support/Visit';

const application = useApplication();

/** The code of dialogs comes soon after the first screen. */
const awaitDialogs = (visit: Visit) =>
  visit.page.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({name}) => name.includes('PopupView')),
  );

describe.each([
  {device: 'desktop', browserName: 'the oldest Chromium'},
  {device: 'phone', browserName: 'the oldest Chromium'},
  {device: 'desktop', browserName: 'Firefox'},
] as const)('when the connection goes, on a $device in $browserName', preparation => {
  it('the sign-in says so, and the next screen comes by itself once it is back', async () => {
    const visit = await application.open(preparation);
    await visit.openSignInForm();
    // Without this wait the cut could come before the code of the dialog has loaded, and nothing
    // could show the connection problem.
    await awaitDialogs(visit);
    await visit.cutNetwork();
    await visit.signIn('anna@kavrin.example', 'sunflower');
    await visit.page.getByText('Connection problem').waitFor();
    await visit.activate(visit.page.getByText('Cancel').first());

    await visit.activate(visit.shown('button_forgot_credentials'));
    await visit.activate(visit.shown('page_failure').getByText('Try again'));
    // This retry is made while the network is still cut, so the failure page has to stand. After
    // the restore nobody presses again: the form must come by itself.
    await visit.shown('page_failure').waitFor();
    await visit.restoreNetwork();
    await visit.page.getByText('Recover password').waitFor();
  });

  it('a page stays away while the rest of the application stands', async () => {
    const visit = await application.open(preparation);
    await visit.signInAsAnna();
    await visit.cutNetwork();
    await visit.openMenuItem('Films');
    await visit.shown('page_failure').waitFor();
    await visit.openMenuItem('Home');
    await visit.shown('screen_home').waitFor();
    await visit.openMenuItem('Films');
    await visit.restoreNetwork();
    await arrive(visit, () => visit.shown('screen_vod').isVisible());
    await visit.shown('page_failure').waitFor({state: 'hidden'});
  });
});

it.each([
  ['rest', {path: '/bo/*epg/stations*'}],
  ['query', {path: '/query/*', contains: 'RootRelationQuery relationName="Channels"'}],
])('live television comes after all when its lineup is refused once (%s)', async (backOffice, question) => {
  const visit = await application.open({
    settings: {backOffice},
    before: visit => visit.control('POST', 'answers', {...question, status: 503}),
  });
  await visit.signInAsAnna();
  // An empty list shows that the sign-in has already used up the one refusal, so live television
  // has to recover from it.
  await expect(visit.control('GET', 'answers')).resolves.toEqual([]);
  await visit.openMenuItem('Live TV');
  await visit.frames(25);
});

it("takes the operator's menu as soon as it comes, and the film plays on", async () => {
  const visit = await application.open({
    device: 'television',
    before: visit => visit.control('POST', 'answers', {path: '*/menu/main-menu', status: 503, times: 3}),
  });
  await visit.signInAsAnna();
  await visit.goTo('/home/mediaPlayer?id=movie-002&sourceType=Title&position=600');
  await visit.at('menubar').getByTestId('button_films').waitFor({state: 'attached', timeout: 40_000});
  await expect.poll(visit.playing, {timeout: 20_000}).toBe('The Accidental Wedding');
  await visit.frames(5);
  // A second ticket would mean that the late menu had started the film again.
  expect(await visit.requests('/playback/ticket')).toHaveLength(1);
});
