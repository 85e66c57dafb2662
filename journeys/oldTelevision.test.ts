/*
 * Runs the television build in old Chromium releases, first from files and then from a server. The
 * operator serves the build, the configuration and the streams, and records what it was asked for,
 * while the browser is steered by keys and by expressions given as text. The first part signs in
 * and walks through list, details, guide and playback; the second only checks that the start over
 * HTTP reaches the sign-in. Errors that were not caught are compared at the very end, so they
 * cover both parts.
 */
import {pathToFileURL} from 'node:url';
import {afterEach, expect, inject, it} from 'vitest';
import {startOperator, type Operator} from '@/operator/startOperator';
import {buildOnce} from './support/buildOnce';
import {OldChromium} from './support/OldChromium';

/**
 * Both are kept outside the test so that they are closed even when it fails halfway. The optional
 * calls cover a failure before either was started.
 */
let television: OldChromium | undefined;
let operator: Operator | undefined;

afterEach(async () => {
  await television?.close();
  await operator?.close();
});

/**
 * These helpers build source text and not functions, since the text is evaluated in the old
 * browser. The focused element may lie inside the one that carries the test ID, hence `closest`.
 */
const focus = `document.activeElement.closest('[data-testid]').dataset.testid`;
/**
 * `offsetParent` is null for an element that is not displayed, so copies on hidden screens do not
 * count.
 */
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

it.each(['67', '88', '112'])('runs in Chromium %s, also from files', {timeout}, async version => {
  const folder = await buildOnce(inject('buildsFolder'), 'stbbrowser', 'current');
  // Port 0 lets the system pick a free port; the address is therefore taken from the operator and
  // not written down.
  operator = await startOperator({port: 0, static: folder});
  const url = operator.runUrl(`chromium-${version}`);
  const configuration = await (await fetch(`${url}/zvfd-deploy-override.json`)).json();
  // The served configuration is kept and only its profile settings are replaced, so German on the
  // sign-in button shows that the one handed in below has been used.
  const german = {...configuration, ProfileSettings: {DefaultUILanguage: 'de'}};
  const page = await OldChromium.launch(version);
  television = page;
  // A stream request recorded by the operator shows that playback was begun, even in a browser
  // that cannot decode the picture.
  const isAskedFor = (streams: string) =>
    expect
      .poll(async () => (await fetch(`${url}/control/requests?path=streams/${streams}`)).json(), {
        timeout: 60_000,
      })
      .not.toEqual([]);
  await page.open(
    `${pathToFileURL(folder).href}/index.html#?EXPOSE_MIDDLEWARE=true`,
    `self.builtInConfiguration = ${JSON.stringify(german)}`,
  );

  await page.waitFor(`${focus} === 'input_username'`);
  // A table of texts that is missing leaves English.
  await page.waitFor(
    `/^anmelden$/i.test(document.querySelector('[data-testid=button_sign_in]').textContent)`,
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
  // The distance is the label's left edge minus the right edge of its neighbour: with edges at 100
  // and 60 and a neighbour 16 wide, 100 - 60 - 16 gives 24. Without a neighbour the result is null
  // and the wait goes on.
  await page.waitFor(`${distanceOf('PG')} === 24`);
  await page.evaluate(`followLink('#/epg')`);
  await page.waitFor(isShown('epg_tile_focused'));
  await page.evaluate(`followLink('#/zapper')`);
  await isAskedFor('live');
  // The film starts at second 60, so a time above 61, checked where the codec is supported, means
  // that more than a second has played.
  await page.evaluate(`followLink('#/home/mediaPlayer?id=movie-001&sourceType=Title&position=60')`);
  await isAskedFor('title/movie-001');
  // The older ones have no decoder for it.
  if (await page.evaluate(`MediaSource.isTypeSupported('video/mp4; codecs="avc1.4d401e"')`))
    await page.waitFor(`document.querySelector('video').currentTime > 61`);
  // A font or a picture that is not found among the files is replaced in silence.
  await page.waitFor(`[...document.fonts].some(({status}) => status === 'loaded')`);
  // `every` is true for an empty list as well; the wait for one loaded font before it makes sure
  // that there is something to check.
  await page.waitFor(`[...document.fonts].every(({status}) => status !== 'error')`);
  // A picture that could not be loaded has a natural width of 0. Only those from files are judged,
  // so pictures from the network cannot hold the test up.
  await page.waitFor(
    `[...document.images].every(({src, naturalWidth}) => !src.startsWith('file:') || naturalWidth > 0)`,
  );

  await page.open(`${url}/`, '');
  // The page from files began with the same focused field, so the protocol is checked as well to
  // be sure that the new page is meant.
  await page.waitFor(`location.protocol === 'http:' && ${focus} === 'input_username'`);
  expect(page.uncaught).toEqual([]);
});
