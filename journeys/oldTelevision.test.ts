import {afterEach, expect, inject, it} from 'vitest';
import {startOperator, type Operator} from '@/operator/startOperator';
import {buildOnce} from './support/buildOnce';
import {OldChromium} from './support/OldChromium';

let television: OldChromium | undefined;
let operator: Operator | undefined;

afterEach(async () => {
  await television?.close();
  await operator?.close();
});

const focus = `document.activeElement.closest('[data-testid]').dataset.testid`;
const isShown = (testID: string) =>
  `[...document.querySelectorAll('[data-testid=${testID}]')].some(element => element.offsetParent)`;
/** How far the label stands from what is beside it, which newer browsers see to by `gap`. */
const distanceOf = (text: string) => `[...document.querySelectorAll('[data-testid^=screen_] [dir]')]
  .filter(element => element.offsetParent && element.textContent === '${text}')
  .map(({parentElement: label}) => [label, label.previousElementSibling])
  .map(([label, last]) => last && label.offsetLeft - last.offsetLeft - last.offsetWidth)
  .pop()`;

// Without a graphics card the oldest takes its time.
const timeout = 300_000;

it.each(['67', '88'])('shows its screens in Chromium %s and asks for a channel', {timeout}, async version => {
  const folder = await buildOnce(inject('buildsFolder'), 'stbbrowser', 'current');
  operator = await startOperator({port: 0, static: folder});
  const url = operator.runUrl(`chromium-${version}`);
  const configuration = await (await fetch(`${url}/zvfd-deploy-override.json`)).text();
  const page = await OldChromium.launch(version);
  television = page;
  await page.open(`${url}/#?EXPOSE_MIDDLEWARE=true`, `self.builtInConfiguration = ${configuration}`);

  await page.waitFor(`${focus} === 'input_username'`);
  // A text that is missing shows its key.
  await page.waitFor(
    `/^forgot password/i.test(document.querySelector('[data-testid=button_forgot_credentials]').textContent)`,
  );
  await page.press('Enter');
  await page.type('anna@kavrin.example');
  await page.press('ArrowDown', 'Enter');
  await page.type('sunflower');
  await page.press('ArrowDown');
  await page.waitFor(`${focus} === 'button_sign_in'`);
  await page.press('Enter');
  await page.waitFor(`${focus} === 'modal_profile_select'`);
  await page.press('Enter');
  await page.waitFor(isShown('promotional_banner_strip'));

  // Where all takes longer, the list has the focus before its menu.
  await page.evaluate(`followLink('#/watchlist')`);
  await page.waitFor(`${focus} === 'list_item_series'`);
  await page.evaluate(`followLink('#/asset?id=movie-002')`);
  await page.waitFor(`/^button_(watch|resume)/.test(${focus})`);
  await page.waitFor(`${distanceOf('PG')} === 24`);
  await page.evaluate(`followLink('#/epg')`);
  await page.waitFor(isShown('epg_tile_focused'));
  await page.evaluate(`followLink('#/zapper')`);
  // The older one has no decoder for its stream.
  await expect
    .poll(async () => (await fetch(`${url}/control/requests?path=streams/live`)).json(), {timeout: 60_000})
    .not.toEqual([]);
  expect(page.uncaught).toEqual([]);
});
