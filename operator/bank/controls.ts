/**
 * Builds the plain DOM controls of the payment pages: styled elements, buttons, a row of card
 * fields and the bank's question. The helpers rest on one another, from a bare element up to the
 * dialog. The card row reports typing by a callback and is read on demand, while the dialog gives
 * its answer as a promise.
 */
export const element = <Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  style: string,
  ...children: (Node | string)[]
) => {
  const made = document.createElement(tag);
  made.style.cssText = style;
  made.append(...children);
  return made;
};

/**
 * The given style comes last, so it can override the inherited font and colour.
 */
export const button = (label: string, testID: string, style: string, onPress: () => void) => {
  const made = element('button', `font: inherit; color: inherit; cursor: pointer; ${style}`, label);
  made.dataset.testid = testID;
  made.addEventListener('click', onPress);
  return made;
};

/**
 * With a width of 0, the flex shares alone divide the row.
 */
const field = (name: string, placeholder: string, share: number) => {
  const input = element(
    'input',
    `flex: ${share}; width: 0; padding: 0.5em 0; font: inherit; border: 0; outline: 0; background: none`,
  );
  Object.assign(input, {placeholder, ariaLabel: placeholder, inputMode: 'numeric'});
  input.dataset.testid = `input_card_${name}`;
  return input;
};

/** Number, expiry and security code in a row. */
export const cardFields = (onChange: () => void) => {
  const inputs = [field('number', 'Card number', 7), field('expiry', 'MM/YY', 2.6), field('cvc', 'CVC', 1.6)];
  const row = element('div', 'display: flex; gap: 0.4em; direction: ltr; font-family: sans-serif', ...inputs);
  // Input events bubble up from all three fields. A field's own listener runs first, so the focus
  // may already have moved on when this one is called.
  row.addEventListener('input', onChange);
  // As in a provider's form, a full field hands on to the next: a remote control has no Tab key.
  for (const [index, digits] of [16, 4].entries()) {
    inputs[index]?.addEventListener('input', () => {
      // Only digits count: "03/31" is full with four.
      if (inputs[index]?.value.replace(/\D/g, '').length === digits) inputs[index + 1]?.focus();
    });
  }
  const read = () => {
    const [number = '', expiry = '', cvc = ''] = inputs.map(({value}) => value.replace(/\D/g, ''));
    // Fifteen digits are enough for an American Express card. The expiry may have a year of two or
    // four digits: "03/2031" is read as month 3 and, from its last two digits, 2031.
    const complete = number.length >= 15 && [4, 6].includes(expiry.length) && cvc.length >= 3;
    return {
      complete,
      number,
      cvc,
      expiryMonth: Number(expiry.slice(0, 2)),
      expiryYear: 2000 + Number(expiry.slice(-2)),
    };
  };
  return {row, read};
};

export type Choice = 'confirm' | 'refuse' | 'cancel';

/** The bank's question to the card holder, above everything else on the page. */
export const askCardHolder = () =>
  new Promise<Choice>(resolve => {
    // The dialog is declared further down, which is fine as this runs only after it has been
    // shown.
    const answer = (choice: Choice) => {
      dialog.close();
      dialog.remove();
      resolve(choice);
    };
    const option = (label: string, choice: Choice) =>
      button(label, `button_bank_${choice}`, 'margin: 4px; padding: 10px 18px', () => answer(choice));
    const dialog = element(
      'dialog',
      'padding: 24px; border: 0; border-radius: 12px; font: 18px sans-serif; text-align: center',
      element('h2', 'margin-top: 0', 'Confirm your payment'),
      option('Confirm', 'confirm'),
      option('Refuse', 'refuse'),
      option('Cancel', 'cancel'),
    );
    // The Escape key closes a modal dialog without any button. Unless this counted as an answer,
    // the promise would stay open forever.
    dialog.addEventListener('cancel', () => answer('cancel'));
    document.body.append(dialog);
    // Throws for a dialog outside the document, so it has to be appended first.
    dialog.showModal();
  });
