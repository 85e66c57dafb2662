/*
 * Follows customer profiles from creation through renaming, limits and switching to removal, on
 * several kinds of device. Steps are mostly taken on the screen, while results are mostly read
 * from the mw object inside the page, so that a text alone does not pass for a stored change.
 * Where a change must travel between devices, openOther signs in a second time in a browser
 * context of its own. Such changes arrive some time after the step that caused them, hence the
 * polling with patience.
 */
import {expect, it, onTestFinished} from 'vitest';
import {allFilms} from '@/operator/catalogue/catalogue';
import {devices} from './support/devices';
import {expectFocus, field} from './support/forms';
import {useApplication} from './support/useApplication';
import {Visit} from './support/Visit';

const application = useApplication();
/**
 * For expect.poll, which would otherwise give up after one second.
 */
const patience = {timeout: 15_000};

/**
 * The whole text has to match, in upper or lower case, so "Ok" does not find "Book". The wanted
 * text becomes part of a regular expression unescaped: callers must escape brackets themselves, as
 * the message with the code does below.
 */
const text = (visit: Visit, wanted: string) =>
  visit.page
    .getByText(new RegExp(`^${wanted}$`, 'i'))
    .filter({visible: true})
    .last();

async function press(visit: Visit, ...labels: string[]) {
  for (const label of labels) await visit.activate(text(visit, label));
}

/**
 * The function runs inside the page and sees no variables from here, so the name is handed over as
 * an argument. Without such a profile the result is undefined, which the tests use to prove a
 * removal.
 */
const findProfile = (visit: Visit, name: string) =>
  visit.page.evaluate(
    wanted => mw.customer.profiles.find(profile => profile.name === wanted)?.getProperties(),
    name,
  );
const currentName = (visit: Visit) => visit.page.evaluate(() => mw.customer.currentProfile?.name);

/** Anna, on a device of her own. */
async function openOther({page, url, device}: Visit): Promise<Visit> {
  // A new context has its own cookies and storage, so unlike a second tab it must sign in for
  // itself.
  const context = await page.context().browser()?.newContext(devices[device].browser);
  const other = new Visit(await (context ?? expect.fail()).newPage(), url, device);
  // Registered before the first step on the new device, so the context is closed even if signing
  // in fails.
  onTestFinished(() => context?.close());
  await other.enter();
  await other.signInAsAnna();
  return other;
}

it('creates a child profile on a phone, switches to it and removes it', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await visit.goTo('/settings');
  await visit.activate(visit.shown('tile_add_new'));
  // This name is taken already, so the wizard has to refuse it and stay on the same step for
  // another try.
  await field(visit, 'new_profile_name').fill('Anna');
  await press(visit, 'Next');
  await text(visit, 'Profile name already exists. \\(code: \\d+\\)').waitFor();
  await press(visit, 'Ok');
  // The blanks around the name must be dropped: the profile is looked up below as "Kids Room".
  await field(visit, 'new_profile_name').fill(' Kids Room ');
  await press(visit, 'Next');
  await visit.activate(visit.shown('toggle').first());
  await text(visit, 'You have activated child profile').waitFor();
  await press(visit, 'Ok');
  await visit.activate(visit.shown('button_select').first());
  await press(visit, 'PG');
  await press(visit, 'Ok', 'Next');
  await press(visit, 'Next');
  await text(visit, 'Configuration finished').waitFor();
  expect(await findProfile(visit, 'Kids Room')).toMatchObject({isPCEnabled: true, pcRatings: {MPAA: 'PG'}});

  await press(visit, 'Switch profile');
  await visit.chooseProfile('Kids_Room');
  await expect.poll(() => currentName(visit), patience).toBe('Kids Room');
  await visit.reach('ready');
  // The address of the wizard must not let a child create profiles: the child's own tile appears,
  // and no field for a new name.
  await visit.goTo('/settings/createProfileWizard');
  await visit.shown('tile_kids_room').waitFor();
  expect(await visit.at('input_new_profile_name').count()).toBe(0);
  await press(visit, 'Parental control');
  await visit.enterPin('1234');
  await visit.shown('screen_settings_parental_control').waitFor();
  await visit.page.goBack();
  await press(visit, 'Delete profile');
  await press(visit, 'Remove profile');
  // With a child's profile its limits would go, too.
  await visit.enterPin('1234');
  await press(visit, 'Yes');
  await visit.chooseProfile('Anna');
  await expect.poll(() => currentName(visit), patience).toBe('Anna');
  // The removal is checked in the customer's data, after the switch to Anna is through.
  expect(await findProfile(visit, 'Kids Room')).toBeUndefined();
  expect(visit.uncaught).toEqual([]);
});

it('closes at once what a mother closes on another device', async () => {
  const child = await application.open();
  await child.signInAsAnna('Lena');
  const mother = await openOther(child);
  // Sets the limit through the mother's page, so the child's page can learn of it only from
  // outside.
  const limit = (isOn: boolean) =>
    mother.page.evaluate(
      value => mw.customer.profiles.find(({name}) => name === 'Lena')?.setIsPCEnabled(value),
      isOn,
    );
  const isHidden = () => child.page.evaluate(() => mw.players.main.isPCBlocked);
  // Looks for channels that may be played and whose current programme is blocked for Lena. It must
  // run for more than two minutes: at 20:00 one that ends at 20:01 is left out, as it could be
  // over before the test is. A channel whose programme cannot be read is passed over.
  const [first, second] = await child.page.evaluate(async () => {
    const inTwoMinutes = new Date(Date.now() + 120_000);
    const locked: {id: string; name: string}[] = [];
    for (const channel of await mw.catalog.getAllChannels()) {
      const event = await mw.catalog.getCurrentEvent(channel).catch(() => undefined);
      if (channel.isPlayAllowed() && event?.isBlocked() && event.end > inTwoMinutes)
        locked.push({id: channel.id, name: channel.name});
    }
    return locked;
  });

  await limit(false);
  await child.goTo(`/zapper?channelId=${first?.id}`);
  // The function itself is handed over, without a call, because poll has to call it again for each
  // try.
  await expect.poll(child.playing, patience).toBe(first?.name);
  await expect.poll(child.isPlaying, patience).toBe(true);
  expect(await isHidden()).toBe(false);
  // The limit comes back while the first channel is playing, so the second has to be hidden by a
  // rule that was not in force when the child started watching.
  await limit(true);
  await child.goTo(`/zapper?channelId=${second?.id}`);
  await child.shown('parental_overlay').waitFor();
  await expect.poll(isHidden, patience).toBe(true);

  const film = allFilms().find(({title}) => title === 'Dead Signal')?.uid;
  await limit(false);
  await child.goTo(`/zapper?channelId=${first?.id}`);
  // The lifted limit has to reach the child first; otherwise the film page could open under the
  // old one.
  await expect.poll(isHidden, patience).toBe(false);
  await child.goTo(`/asset?id=${film}&type=Title`);
  await child.shown('button_watch').waitFor();
  // Set only after the watch button is shown, so the press meets a limit that was off when the
  // page was opened. A PIN pad must come instead of the film.
  await limit(true);
  await child.activate(child.shown('button_watch'));
  await child.at('modal_pinpad').waitFor();
  await expect.poll(child.isPlaying, patience).toBe(false);
});

it('creates one profile with a PIN on a television, and leaves the summary by Back', async () => {
  const visit = await application.open({
    device: 'television',
    settings: {backOffice: 'query'},
    configuration: {ParentalControl: {PCPolicy: 'AgeBased'}},
  });
  await visit.signInAsAnna();
  await visit.goTo('/home/createProfileWizard');
  // The arrow keys start from whatever has the focus, so the wizard must have put it on Next
  // before ArrowUp can lead to the name.
  await expectFocus(visit, 'button_next');
  await visit.press('ArrowUp', 'Enter');
  await visit.page.keyboard.type('Den');
  await visit.press('ArrowDown', 'Enter');
  await visit.activate(visit.shown('input_birth_date'));
  await visit.page.keyboard.type('2015');
  await visit.press('ArrowDown');
  await press(visit, 'Next');
  await text(visit, 'Profile PIN not set').waitFor();
  await visit.activate(visit.shown('toggle'));
  await visit.enterPin('0070');
  // The PIN is entered a second time to confirm it. It starts with zeros, which would be lost if
  // it were turned into a number: 0070 would become 70.
  await visit.enterPin('0070');
  await press(visit, 'Ok', 'Next');
  await expectFocus(visit, 'button_ok');
  // The summary is left without pressing its button, and the profile must exist all the same.
  await visit.press('Escape');
  await visit.shown('screen_home').waitFor();
  // The year was typed as text but has to be stored as a number.
  expect(await findProfile(visit, 'Den')).toMatchObject({yearOfBirth: 2015, pinState: 'ProfilePinRequired'});
  expect(visit.uncaught).toEqual([]);
});

it('saves a name by Done, although the click takes the focus from the field first', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await visit.goTo('/settings');
  await press(visit, 'Profile name');
  await field(visit, 'new_profile_name').fill('Annie');
  await press(visit, 'Done');
  // The tile takes its test id from the name in lower case, so it appears only under the new name.
  await visit.shown('tile_annie').waitFor();
});

it('shows in its settings what another device has set since the last visit, and does not write the old back', async () => {
  const visit = await application.open();
  await visit.signInAsAnna();
  await visit.openMenuItem('Settings');
  const name = visit.shown('input_new_profile_name').locator('input');
  // The old name has to be on show once, or the later change would prove nothing about a second
  // visit.
  await expect.poll(() => name.inputValue(), patience).toBe('Anna');
  const other = await openOther(visit);
  await visit.openMenuItem('Home');
  await visit.shown('screen_home').waitFor();
  await other.page.evaluate(() => mw.customer.getProfile().setName('Annie'));
  await visit.openMenuItem('Settings');
  await expect.poll(() => name.inputValue(), patience).toBe('Annie');
  // Confirms the field without editing it; a form that still held "Anna" would write that back
  // here.
  await name.press('Enter');
  // That nothing is written cannot be waited for, so a wrong write gets half a second to show
  // itself.
  await visit.page.waitForTimeout(500);
  expect(await currentName(visit)).toBe('Annie');
});

it('renames and removes a profile on a television, and puts back an avatar that is not stored', async () => {
  const visit = await application.open({device: 'television'});
  await visit.signInAsAnna('Lena');
  await visit.goTo('/settings');
  const pane = visit.shown('screen_settings_profile_name');
  await visit.activate(pane.getByTestId('input_new_profile_name'));
  await field(visit, 'new_profile_name').fill('Leni');
  await visit.press('Enter');
  await expect.poll(() => currentName(visit), patience).toBe('Leni');

  const avatar = pane.getByTestId(/^button_/).first();
  // The test id tells which avatar is shown, so comparing it before and after shows whether the
  // old one is back.
  const stored = await avatar.getAttribute('data-testid');
  // Two changes of a profile are refused, so a single repeat of the request would not get the new
  // avatar stored.
  await visit.control('POST', 'answers', {path: '*profiles*', method: 'PATCH', status: 500, times: 2});
  await visit.activate(avatar);
  // The focus on Cancel shows that the choice of avatars is open before one is picked from it.
  await expectFocus(visit, 'button_cancel');
  await visit.activate(
    visit.page
      .getByTestId(/^modal/)
      .getByTestId(/^button_/)
      .first(),
  );
  await text(visit, 'An error has occurred, please try again later').waitFor();
  await press(visit, 'Ok');
  // The locator is looked up again here, so this reads the avatar shown now and not the element
  // found earlier.
  expect(await avatar.getAttribute('data-testid')).toBe(stored);

  await press(visit, 'Remove profile');
  await visit.enterPin('1234');
  await press(visit, 'Yes');
  await visit.chooseProfile('Anna');
  await expect.poll(() => currentName(visit), patience).toBe('Anna');
  expect(await findProfile(visit, 'Leni')).toBeUndefined();
  expect(visit.uncaught).toEqual([]);
});
