import {expect, it} from 'vitest';
import {expectFocus, field, fill, readLink, walkTo} from './support/forms';
import {useApplication} from './support/useApplication';

const application = useApplication();
const withoutPlanCheck = {Subscriptions: {EnabledCheckSubscriptionState: false}};

it('takes the right password after a wrong one, by keys alone and without the name typed again', async () => {
  const visit = await application.open({device: 'television'});
  await expectFocus(visit, 'input_username');
  await visit.press('Enter');
  await visit.page.keyboard.type('anna@kavrin.example');
  await visit.press('ArrowDown', 'Enter');
  await visit.page.keyboard.type('wrong');
  await visit.press('ArrowDown', 'Enter');
  await expect
    .poll(() => visit.shown('text_errormessage').innerText())
    .toContain('Invalid username or password');
  await expectFocus(visit, 'button_sign_in');
  expect(await visit.page.getByRole('alert').count()).toBe(1);

  await visit.press('ArrowUp', 'Enter');
  expect(await visit.page.getByRole('alert').count()).toBe(0);
  await visit.page.keyboard.type('sunflower');
  await visit.press('ArrowDown', 'Enter');
  await visit.shown('modal_profile_select').waitFor();
  expect(await visit.requests('token')).toHaveLength(2);
});

it('tries the same credentials again after the server could not be reached', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.shown('screen_credentials').waitFor();
  await visit.control('POST', 'answers', {path: '/sso/*token', status: 451});
  await visit.signIn('anna@kavrin.example', 'sunflower');
  await visit.shown('button_try_again').waitFor();
  expect(await field(visit, 'password').inputValue()).toBe('');
  await visit.shown('button_try_again').click();
  await visit.shown('modal_profile_select').waitFor();
});

it('follows a guest link once, and shows the welcome page after signing out', async () => {
  const visit = await application.open({
    device: 'phone',
    link: '/?guestMode=true',
    configuration: {UI: {UXMWelcomePageSlug: 'welcome-page', EnabledLegalFooter: true}},
  });
  await visit.shown('screen_home').waitFor();
  await visit.page.evaluate(() => {
    history.replaceState(null, '', '#/?guestMode=true');
    return mw.bo.logout();
  });
  await visit.shown('button_terms_of_use').waitFor();
  await visit.shown('button_terms_of_use').click();
  await visit.shown('button_close').click();
  await visit.shown('button_sign_up_/_sign_in').click();
  await visit.shown('screen_credentials').waitFor();
});

it('lets in an account once the link of its resent letter was followed', async () => {
  const visit = await application.open();
  await visit.signIn('dora@kavrin.example', 'raincoat');
  await visit.shown('button_resend').waitFor();
  await visit.shown('button_resend').click();
  await visit.shown('button_ok').click();
  await fetch(await readLink(visit));
  // The answer waits until the viewer sees that something happens.
  await visit.page.route(/\/sso\/token$/, async route => {
    await visit.shown('screen_loading').waitFor();
    await route.continue();
  });
  await visit.shown('button_login').click();
  await visit.page.waitForFunction(() => mw.bo.isLoggedIn);
});

it('asks three questions and the consents on a television', async () => {
  const visit = await application.open({device: 'television', configuration: withoutPlanCheck});
  await visit.signIn('emil@kavrin.example', 'compass');
  await expectFocus(visit, 'choice_home');
  await visit.press('Escape');
  await expectFocus(visit, 'input_username');
  expect(await visit.page.getByRole('alert').count()).toBe(0);
  await visit.signIn('emil@kavrin.example', 'compass');
  for (const firstChoice of ['choice_home', 'choice_living']) {
    await expectFocus(visit, firstChoice);
    await visit.press('Enter');
    await walkTo(visit, 'ArrowDown', 'button_next');
    await visit.press('Enter');
  }
  await expectFocus(visit, 'input_login_step');
  await visit.press('Enter', 'd', 'e', 'n', 'ArrowDown', 'Enter');
  for (const [title, button] of [
    ['TERMS OF USE', 'button_ok'],
    ['NEWS AND OFFERS', 'button_accept'],
    ['RECOMMENDATIONS', 'button_accept'],
  ] as const) {
    await visit.page.getByText(title, {exact: true}).waitFor();
    await visit.press('Escape');
    await walkTo(visit, 'ArrowDown', button);
    await visit.press('Enter');
  }
  await visit.shown('screen_home').waitFor();
});

it('resets a forgotten password with the link of the letter', async () => {
  const visit = await application.open({device: 'phone'});
  await field(visit, 'username').fill('anna@kavrin.example');
  await visit.shown('button_forgot_credentials').click();
  await visit.shown('button_recover_password').click();
  await visit.shown('button_resend_link').click();
  await visit.shown('resend_clock').waitFor();

  await visit.enter(new URL(await readLink(visit)).hash.slice(1));
  const submit = async (password: string) => {
    await fill(visit, {password1: password, password2: password});
    await visit.shown('button_ok').click();
  };
  await submit('short');
  await visit.shown('input_error_password2').waitFor();
  await submit('buttercup');
  await expect.poll(() => visit.shown('status_title').innerText()).toBe('Password reset successful');

  await visit.enter();
  await visit.signIn('anna@kavrin.example', 'buttercup');
  await visit.shown('modal_profile_select').waitFor();
});

it('leads from a spent reset link to the request for a new one, and on to the login', async () => {
  const visit = await application.open({device: 'desktop', link: '/password-reset?token=spent'});
  await fill(visit, {password1: 'buttercup', password2: 'buttercup'});
  await visit.shown('button_ok').click();
  await visit.shown('button_reset_password').waitFor();
  await visit.shown('button_reset_password').click();
  await visit.shown('button_cancel').waitFor();
  await visit.shown('button_cancel').click();
  await visit.shown('screen_credentials').waitFor();
});

it('sends the token of an e-mail change once, and goes on to the first screen', async () => {
  const visit = await application.open({device: 'phone', link: '/email-change?token=spent'});
  await visit.shown('button_close').waitFor();
  await visit.shown('button_close').click();
  await visit.shown('screen_credentials').waitFor();
  expect(await visit.requests('email/change')).toHaveLength(1);
});

it('makes room for this device when the account has too many', async () => {
  const visit = await application.open({settings: {deviceLimit: 2}});
  await visit.signIn('anna@kavrin.example', 'sunflower');
  await visit.shown('button_devices').waitFor();
  await visit.shown('button_devices').click();
  await visit.shown('item_1').waitFor();
  await visit.shown('button_delete_device').click();
  await visit.page.getByText('Living room').click();
  await visit.shown('button_delete_selected_devices').click();
  await visit.shown('button_delete').click();
  await visit.enterPin('1234');
  await visit.page.getByText('Living room').waitFor({state: 'detached'});
  await visit.shown('button_register_another_device').click();
  await visit.shown('modal_profile_select').waitFor();
});

it('is the same device after its browser has deleted what scripts had stored', async () => {
  const visit = await application.open();
  await visit.signInAsAnna();
  const getDevice = () => visit.page.evaluate(async () => (await mw.customer.getCurrentDevice())?.id);
  const device = await getDevice();
  expect(device).toBeTruthy();
  await visit.page.evaluate(async () => {
    localStorage.clear();
    for (const {name = ''} of await indexedDB.databases()) indexedDB.deleteDatabase(name);
  });
  const configuration = visit.page.waitForResponse(/zvfd-deploy-override/);
  await visit.enter();
  // Only such a cookie outlives the deletion.
  expect(await (await configuration).headerValue('Set-Cookie')).toMatch(/^device_id=.*Max-Age/);
  await visit.signInAsAnna();
  expect(await getDevice()).toBe(device);
});

it('shows a blocked mobile browser the way to the store, and the settings', async () => {
  const visit = await application.open({device: 'phone', configuration: {UI: {BlockedMobileWebApp: true}}});
  await visit.signIn('anna@kavrin.example', 'sunflower');
  await visit.page.getByText('the app is free').waitFor();
  await visit.shown('button_download_now').waitFor();
  await visit.shown('button_account_settings').click();
  await visit.chooseProfile('Anna');
  await visit.shown('screen_settings').waitFor();
});
