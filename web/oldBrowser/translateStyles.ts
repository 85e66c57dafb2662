interface Gap {
  box: string;
  property: string;
  size: string;
}

/** On which side its boxes get a margin, for each direction of a box but "column", which has no class of its own. */
const sides: Record<string, string> = {
  row: '-webkit-margin-end',
  'row-reverse': '-webkit-margin-start',
  'column-reverse': 'margin-top',
};

/** Between flex boxes, which Chromium keeps apart by itself only since 84, an older one gets margins. */
class Gaps {
  private readonly margins = document.head.appendChild(document.createElement('style')).sheet;
  private readonly known: Gap[] = [];
  /** The class of each direction, with its side. */
  private readonly directions = new Map<string, string>();
  /** The class of boxes that wrap. */
  private wrap = '';

  learn(box: string, property: string, value: string): void {
    if (property.endsWith('gap')) {
      const gap = {box, property, size: value};
      this.known.push(gap);
      this.write(gap);
      return;
    }
    const side = property === 'flex-direction' && sides[value];
    if (side) this.directions.set(box, side);
    else if (property === 'flex-wrap' && value === 'wrap') this.wrap = box;
    else return;
    while (this.margins?.cssRules.length) this.margins.deleteRule(0);
    this.known.forEach(gap => this.write(gap));
  }

  private write({box, property, size}: Gap): void {
    const add = (boxes: string, style: string) => this.margins?.insertRule(`${boxes}{${style}:${size}}`);
    const {directions, wrap} = this;
    for (const [direction, side] of directions)
      if (property !== (side === 'margin-top' ? 'column-gap' : 'row-gap'))
        add(`${box}${direction}>:not(:last-child)`, side);
    if (property === 'column-gap') return;
    const isColumn = [...directions.keys()].map(direction => `:not(${direction})`).join('');
    add(`${box}${isColumn}>:not(:last-child)`, 'margin-bottom');
    if (!wrap) return;
    // Above each line; the box, which can have no such margin of its own, takes back what is above the first.
    add(`${box}${wrap}>*`, 'margin-top');
    this.margins?.insertRule(`${box}${wrap}{margin-top:-${size}}`);
  }
}

/** The toolkit writes each style as a rule of its own, such as ".r-1ssbvtb{gap:12px;}". */
export function translateStyles(): void {
  const gaps = 'WeakRef' in window ? undefined : new Gaps();
  const {insertRule} = CSSStyleSheet.prototype;
  CSSStyleSheet.prototype.insertRule = function (rule, index) {
    const [, box, property, value] = /^(\.r-\w+)\{(?:.*;)?([\w-]+):([^;]+);\}$/.exec(rule) ?? [];
    if (box && property && value) gaps?.learn(box, property, value);
    // Chromium 90 brought `clip`; without either, a text that is cut after some lines goes on below them.
    return insertRule.call(this, rule.replace('{overflow-x:clip', '{overflow:hidden;overflow-x:clip'), index);
  };
}
