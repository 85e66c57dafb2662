import type {Locator} from 'playwright';
import type {Visit} from './Visit';

export const cards = {good: '4242424242424242', challenged: '4000002500003155', maestro: '6759649826438453'};

/** A visit that pays for things. Buttons go by their texts, as their test ids do. */
export class Shopper {
  constructor(readonly visit: Visit) {}

  /** The uppermost of that name. */
  control = (testID: string): Locator => this.visit.shown(testID).last();

  button = (text: string): Locator => this.control(`button_${text.toLowerCase().replaceAll(' ', '_')}`);

  tile = (subscriptionId: string): Locator => this.control(`tile_subscription_${subscriptionId}`);

  /** Waits until it can be pressed. */
  async use(control: Locator): Promise<void> {
    await this.visit.activate(control.and(this.visit.page.locator(':not([aria-disabled=true])')));
  }

  async press(...texts: string[]): Promise<void> {
    for (const text of texts) await this.use(this.button(text));
  }

  /** Within one frame, before anything can be drawn anew. */
  async pressTwice(text: string): Promise<void> {
    await this.button(text)
      .and(this.visit.page.locator(':not([aria-disabled=true])'))
      .evaluate((element: HTMLElement) => {
        element.click();
        element.click();
      });
  }

  pressOnTile = (subscriptionId: string, text: string): Promise<void> =>
    this.use(this.tile(subscriptionId).getByTestId(`button_${text.toLowerCase().replaceAll(' ', '_')}`));

  see = (text: string | RegExp): Promise<void> =>
    this.visit.page.getByText(text).filter({visible: true}).last().waitFor();

  async type(testID: string, text: string): Promise<void> {
    await this.use(this.control(testID));
    await this.visit.write(this.control(testID).locator('input'), text);
  }

  async enterCard(number: string): Promise<void> {
    for (const [field, text] of Object.entries({number, expiry: '12/39', cvc: '123'})) {
      await this.use(this.control(`input_card_${field}`));
      await this.visit.page.keyboard.type(text);
    }
  }

  async openSubscriptions(): Promise<void> {
    await this.visit.goTo(
      this.visit.device === 'desktop'
        ? '/settings?subRoute=settingsSubscriptions'
        : '/settings/settingsSubscriptions',
    );
    await this.tile('main').waitFor();
  }

  /** All money taken so far. */
  async charges(): Promise<number[]> {
    return (await this.visit.control<{amount: number}[]>('GET', 'charges')).map(({amount}) => amount);
  }

  /** The operator does what is asked, but its answer does not arrive. */
  cutAnswer = (path: string): Promise<unknown> =>
    this.visit.control('POST', 'answers', {path, method: 'POST', broken: true});

  async payAtCounter(reference: string): Promise<void> {
    await fetch(`${this.visit.url}/bank/pay-at-counter`, {
      method: 'POST',
      headers: {'Content-Type': 'application/json'},
      body: JSON.stringify({reference: reference.trim()}),
    });
  }
}
