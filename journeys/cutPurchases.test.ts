import {setTimeout as pause} from 'node:timers/promises';
import type {Locator} from 'playwright';
import {expect, it} from 'vitest';
import {cards, Shopper} from './support/Shopper';
import type {Preparation} from './support/Stage';
import {useApplication} from './support/useApplication';

// The network is gone for ten seconds from one step of a purchase on, while the customer goes on pressing whatever
// leads to what she wants. CUTS=all tries each step, and lets the time pass that it takes.

const application = useApplication();
const cut = 10_000;
const patience = 120_000;
const isReal = process.env['CUTS'] === 'all';

interface Thing {
  preparation: Preparation;
  card: string;
  link: string;
  /** Only who has it is shown this. */
  sign: (anna: Shopper) => Locator;
  /** In the page; what dialogs ask for comes first. */
  offer: (anna: Shopper) => Locator;
  /** After how many presses most is at stake. */
  step: number;
}

const film = {
  link: '/asset?id=movie-010',
  sign: (anna: Shopper) => anna.button('Watch'),
  offer: ({visit}: Shopper) => visit.page.locator('[data-testid^=button_buy]'),
};
const plan = {
  link: '/settings?subRoute=settingsSubscriptions',
  sign: (anna: Shopper) => anna.tile('sport').getByTestId('button_manage'),
  offer: (anna: Shopper) => anna.tile('sport').getByTestId(/^button_(purchase|finish_payment)$/),
};
const byStripe = {preparation: {settings: {paymentMethods: ['stripe']}}, card: cards.challenged};
const adyen = {paymentMethods: ['adyen'], adyenResult: 'IdentifyShopper'};
const byAdyen = {preparation: {brand: 'demonstration', settings: adyen}, card: cards.maestro};

const things: Record<string, Thing> = {
  'a film by Stripe': {...film, ...byStripe, step: 3},
  'a film by Adyen': {...film, ...byAdyen, step: 4},
  'a plan by Stripe': {...plan, ...byStripe, step: 3},
  'a plan by Adyen': {...plan, ...byAdyen, step: 5},
};

const inDialogs =
  /^button_(bank_confirm|start_browsing|ok|close|try_again|back_to_payment_options|next|confirm|purchase)$/;

/** Presses what leads on. Answers what that was, if there was anything. */
async function goOn(anna: Shopper, offer: Locator, card: string) {
  const {visit, control, button} = anna;
  const {page} = visit;
  const number = control('input_card_number');
  if ((await number.isVisible()) && !(await number.inputValue({timeout: 1000}))) {
    await anna.enterCard(card);
    return 'card';
  }
  // The page may have loaded itself anew.
  const profile = visit.at('modal_profile_select').getByTestId(/^button_anna/);
  const dialog = page.locator('[data-testid^=modal]').getByTestId(inDialogs).or(button('Bank confirm'));
  for (const each of [profile, dialog, offer]) {
    const usable = each.and(page.locator(':not([aria-disabled=true])')).filter({visible: true}).last();
    if (!(await usable.isVisible())) continue;
    const name = await usable.getAttribute('data-testid', {timeout: 1000});
    await usable.click({timeout: 3000});
    return name;
  }
  return undefined;
}

/** Answers what was charged once she has it. */
async function buy({preparation, card, link, sign, offer}: Thing, cutAt: number): Promise<number[]> {
  const anna = new Shopper(await application.open(preparation));
  const {visit} = anna;
  await visit.signInAsAnna();
  await visit.goTo(link);
  await offer(anna).filter({visible: true}).first().waitFor();
  const pressed: string[] = [];
  let restored = Infinity;
  const loseNetwork = async () => {
    await visit.cutNetwork();
    await pause(cut);
    await visit.restoreNetwork();
    restored = Date.now();
  };
  let network: Promise<void> | undefined;
  for (let leaps = 1; !(await sign(anna).isVisible()); await pause(200)) {
    if (pressed.length === cutAt) network ??= loseNetwork();
    // What is covered or redrawn in this moment is pressed in the next.
    const name = await goOn(anna, offer(anna), card).catch(() => undefined);
    if (name) pressed.push(name);
    if (Date.now() > restored + patience) throw new TypeError(`It never came: ${pressed.join(', ')}`);
    if (isReal || Date.now() < restored + leaps * cut) continue;
    leaps += 1;
    // Only later is it certain that no request for it is still under way: from when the last one was given up.
    await visit.page.evaluate(ms => {
      const {now} = Date;
      Date.now = () => now() + ms;
    }, patience);
  }
  await network;
  // Else nothing was tried.
  if (!isReal) expect(network, pressed.join(', ')).toBeDefined();
  return anna.charges();
}

it.each(isReal ? [0, 1, 2, 3, 4, 5] : [undefined])(
  'films and plans are there in the end, and paid once, whenever the network goes (%#)',
  {timeout: 240_000},
  async step => {
    const bought = Object.entries(things).map(async ([name, thing]) => [
      name,
      (await buy(thing, step ?? thing.step)).length,
    ]);
    expect(await Promise.all(bought)).toEqual(Object.keys(things).map(name => [name, 1]));
  },
);
