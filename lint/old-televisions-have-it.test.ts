/*
 * Runs the rule on short snippets: the valid ones are brought by a polyfill, asked for first or
 * named by ourselves, and each invalid one must give exactly one report.
 */
import {RuleTester} from 'oxlint/plugins-dev';
import {describe, it} from 'vitest';
import rule from './old-televisions-have-it.js';

Object.assign(RuleTester, {describe, it});

/**
 * First the name that the message must tell, then the code. It is the part that is lacking, not
 * the whole expression: `timeout` for `AbortSignal.timeout(1)`, but `Buffer` for
 * `Buffer.from(rows)`.
 */
const lacking: [string, string][] = [
  ['with', 'rows.with(0, 1)'],
  ['toSorted', 'rows.toSorted()'],
  ['toSpliced', '[...rows].toSpliced(0, 1)'],
  ['any', 'Promise.any([])'],
  ['WeakRef', 'new WeakRef(rows)'],
  ['structuredClone', 'structuredClone(rows)'],
  ['structuredClone', 'window.structuredClone(rows)'],
  ['locks', 'navigator.locks.request(rows)'],
  ['replaceChildren', 'rows.replaceChildren()'],
  ['Buffer', 'Buffer.from(rows)'],
  ['timeout', 'AbortSignal.timeout(1)'],
];

new RuleTester().run('old-televisions-have-it', rule, {
  valid: [
    // Brought to them.
    'rows.findLast(isOpen)',
    'rows.at(-1)',
    'Object.fromEntries(rows)',
    'queueMicrotask(open)',
    // Asked for before it is used.
    'navigator.locks?.request(rows)',
    'element.replaceChildren?.()',
    "typeof structuredClone === 'function'",
    // Names of our own.
    'const any = Promise => Promise.any()',
    'rows.register()',
  ],
  invalid: lacking.map(([name, code]) => ({code, errors: [{message: `Not every device has \`${name}\`.`}]})),
});
