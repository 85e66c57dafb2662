// A television keeps the browser that it was built with: Chromium 68 in those of 2020, 94 in those of 2023. What the
// application takes for granted and such a browser lacks; a newer one never loads this file.
import 'core-js/modules/es.array.at.js';
import 'core-js/modules/es.array.find-last.js';
import 'core-js/modules/es.array.find-last-index.js';
import 'core-js/modules/es.array.flat.js';
import 'core-js/modules/es.array.flat-map.js';
import 'core-js/modules/es.array.sort.js';
import 'core-js/modules/es.global-this.js';
import 'core-js/modules/es.object.from-entries.js';
import 'core-js/modules/es.object.has-own.js';
import 'core-js/modules/es.promise.all-settled.js';
import 'core-js/modules/es.string.at-alternative.js';
import 'core-js/modules/es.string.match-all.js';
import 'core-js/modules/es.string.replace-all.js';
import 'core-js/modules/web.queue-microtask.js';

// Chromium 84 brought both.
const hasGaps = 'WeakRef' in window;
const {insertRule} = CSSStyleSheet.prototype;
const margins = document.head.appendChild(document.createElement('style')).sheet;
const classes = new Map<string, string>();

/** Between flex boxes, which it does not keep apart by itself, an old browser gets margins. */
const keepApart = (box: string, gap: string, size: string) => {
  const row = classes.get('flex-direction:row');
  const add = (boxes: string, margin: string) => margins?.insertRule(`${boxes}{${margin}:${size}}`);
  if (gap !== 'row-gap') add(`${box}${row}>:not(:last-child)`, '-webkit-margin-end');
  if (gap === 'column-gap') return;
  add(`${box}:not(${row})>:not(:last-child)`, 'margin-bottom');
  add(`${box}${classes.get('flex-wrap:wrap')}>*`, 'margin-bottom');
};

// The toolkit writes each style as a rule of its own, such as ".r-1ssbvtb{gap:12px;}".
CSSStyleSheet.prototype.insertRule = function (rule, index) {
  const [, box, property, value] = /^(\.r-\w+)\{(?:.*;)?([\w-]+):([^;]+);\}$/.exec(rule) ?? [];
  if (box && property && value) {
    classes.set(`${property}:${value}`, box);
    if (property.endsWith('gap') && !hasGaps) keepApart(box, property, value);
  }
  // Chromium 90 brought `clip`; without either, a text that is cut after some lines goes on below them.
  return insertRule.call(this, rule.replace('{overflow-x:clip', '{overflow:hidden;overflow-x:clip'), index);
};
