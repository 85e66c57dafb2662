interface Gap {
  box: string;
  property: string;
  size: string;
}

/** Between flex boxes, which Chromium keeps apart by itself only since 84, an older one gets margins. */
class Gaps {
  private readonly margins = document.head.appendChild(document.createElement('style')).sheet;
  private readonly known: Gap[] = [];
  /** The classes of boxes that lie in a row, and of those that wrap. */
  private row = '';
  private wrap = '';

  learn(box: string, property: string, value: string): void {
    if (property.endsWith('gap')) {
      const gap = {box, property, size: value};
      this.known.push(gap);
      this.write(gap);
      return;
    }
    const style = `${property}:${value}`;
    if (style === 'flex-direction:row') this.row = box;
    else if (style === 'flex-wrap:wrap') this.wrap = box;
    else return;
    while (this.margins?.cssRules.length) this.margins.deleteRule(0);
    this.known.forEach(gap => this.write(gap));
  }

  private write({box, property, size}: Gap): void {
    const add = (boxes: string, style: string) => this.margins?.insertRule(`${boxes}{${style}}`);
    const {row, wrap} = this;
    if (property !== 'row-gap' && row) add(`${box}${row}>:not(:last-child)`, `-webkit-margin-end:${size}`);
    if (property === 'column-gap') return;
    add(`${box}${row && `:not(${row})`}>:not(:last-child)`, `margin-bottom:${size}`);
    if (!wrap) return;
    // Above each line; the box takes back what is above the first.
    add(`${box}${wrap}`, `margin-top:-${size}`);
    add(`${box}${wrap}>*`, `margin-top:${size}`);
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
