/*
 * Runs the rule on one import, which passes inside a fetcher or outside of mw and platform and is
 * reported when it stands bare.
 */
import {RuleTester} from 'oxlint/plugins-dev';
import {describe, it} from 'vitest';
import rule from './code-comes-again.js';
import {root} from './imports.js';

Object.assign(RuleTester, {describe, it});

const lost = "async () => (await import('./Adverts')).Adverts";
/**
 * Must lie in mw or platform, or the invalid case would report nothing.
 */
const filename = `${root}/mw/playback/adverts.ts`;

new RuleTester().run('code-comes-again', rule, {
  valid: [
    {code: `fetchCode(${lost})`, filename},
    {code: `new LateReporter(${lost})`, filename},
    {code: lost, filename: `${root}/components/adverts.ts`},
  ],
  invalid: [
    {
      code: lost,
      filename,
      errors: [{message: 'Code that is lost once never comes again: load it by `fetchCode`.'}],
    },
  ],
});
