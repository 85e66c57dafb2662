/*
 * Serves a registration page whose text is put together once, when the module loads. Its script
 * posts the form to the accounts service and then calls `ostreva.finishRegistration`, or shows one
 * fixed message whatever the refusal was. The two other buttons leave the page through `ostreva`
 * without sending anything.
 */
import {consents} from '../cms/consents.ts';
import {Reply} from '../http/answers.ts';
import type {Routes} from '../http/routes.ts';
import {tenant} from './session.ts';

const mandatory = consents.filter(({type}) => type === 'MANDATORY');
/**
 * This JSON is pasted into the page's script, where it reads as an object literal such as
 * `{"terms":"accept"}`. The titles shown to the customer come from the same list, so what is named
 * and what is accepted stay together.
 */
const accepted = JSON.stringify(Object.fromEntries(mandatory.map(({name}) => [name, 'accept'])));

/** The application's web view gives the page the object `ostreva`, through which it tells the outcome. */
const page = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Create your account</title>
<style>
  body {margin: 0; background: #0b1a3a; color: #fff; font: 17px sans-serif}
  form, label {display: grid; gap: 8px}
  form {max-width: 360px; margin: 48px auto; padding: 0 24px; gap: 16px}
  input, button {padding: 12px 20px; border: 0; border-radius: 24px; font: inherit}
  button {background: #3a5178; color: #fff}
  button[type=submit] {background: #3ddcf5; color: #06153a}
  output {color: #f04e52}
</style>
<form>
  <h1>Create your account</h1>
  <label>E-mail address<input name="email" type="email" required></label>
  <label>Password<input name="password" type="password" minlength="8" required></label>
  <small>By registering you accept: ${mandatory.map(({title}) => title).join(', ')}.</small>
  <output name="refusal"></output>
  <button type="submit">Register</button>
  <button type="button" onclick="ostreva.guestMode()">Browse without account</button>
  <button type="button" onclick="ostreva.cancelRegistration()">Cancel</button>
</form>
<script>
  document.forms[0].onsubmit = async event => {
    event.preventDefault();
    const {email, password, refusal} = event.target.elements;
    const answer = await fetch('bo/accounts/${tenant}/accounts', {
      method: 'POST',
      headers: {'Content-Type': 'application/json'},
      body: JSON.stringify({email: email.value, password: password.value, consents: ${accepted}}),
    });
    if (answer.ok) ostreva.finishRegistration(email.value);
    else refusal.value = 'This address cannot be registered.';
  };
</script>
</html>`;

/**
 * The page fetches a relative address, `bo/accounts/...`, which the browser resolves against
 * `sign-up`. Served from a deeper path, it would post to the wrong place.
 */
export const signUpPageRoutes: Routes = {
  'GET sign-up': () => new Reply(200, page, {'Content-Type': 'text/html; charset=utf-8'}),
};
