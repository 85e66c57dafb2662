import {expect, it} from 'vitest';
import {Shopper} from './support/Shopper';
import {useApplication} from './support/useApplication';

const application = useApplication();

async function open(subRoute: string) {
  const visit = await application.open({device: 'desktop', brand: 'demonstration'});
  await visit.signInAsAnna();
  await visit.goTo(`/settings?subRoute=${subRoute}`);
  return {visit, anna: new Shopper(visit)};
}

it('the pencil of a desktop leads to a changed e-mail address', async () => {
  const {visit, anna} = await open('settingsPersonalData');
  const readCode = async () => (await visit.control<{code: string}[]>('GET', 'messages')).at(-1)?.code ?? '';
  await anna.use(anna.control('input_email_adress_icon'));
  await expect.poll(readCode).toHaveLength(6);
  await anna.type('input_verification_code', await readCode());
  await anna.press('Continue');
  await anna.type('input_new_email', 'ania@kavrin.example');
  await anna.press('Save');
  await anna.see('EMAIL SENT');
});

it('a consent that was not stored is reported and can be saved again', async () => {
  const {visit, anna} = await open('settingsConsentsOptional');
  await anna.use(anna.control('toggle'));
  await visit.page.route(/consent/i, route =>
    route.request().method() === 'GET' ? route.fallback() : route.abort(),
  );
  await anna.press('Save');
  await visit.enterPin('1234');
  await anna.see('An error has occurred');
  await anna.press('Ok');
  await anna.button('Save').waitFor();
});

it('a card is removed, and the others stay', async () => {
  const {anna} = await open('paymentMethods');
  await anna.control('tile_card_1881').waitFor();
  await anna.press('Delete');
  await anna.control('tile_card_4242').waitFor({state: 'hidden'});
  await anna.use(anna.control('tile_card_1881'));
  await anna.press('Delete', 'Ok');
  await anna.control('tile_card_4242').waitFor();
  await anna.control('tile_card_1881').waitFor({state: 'hidden'});
});
