// How long a new look takes to repaint 500 elements: `node bench/look.mjs`. Fails over its limit. With `--pictures` it
// photographs the look's page and the dialogs instead, on each class of screen and in both reading directions, into
// dist/look.
import {execFileSync} from 'node:child_process';
import {mkdirSync} from 'node:fs';
import path from 'node:path';
import {chromium} from 'playwright';
import {servePage} from './servePage.mjs';

const limit = 50;
/**
 * With the warm-up, revisions 1 to 45 are drawn, and only 6 to 45 are counted.
 */
const changes = 40;
/** By the time a look arrives, the application has drawn its first screens. */
const warmUp = 5;

/**
 * The revision number is the blue part of the look's colour: revision 7 paints rgb(0, 0, 7). So
 * each look differs from the last, and countPainted can tell which elements have it; past 255 this
 * would no longer work. The 250 boxes make 500 elements, a view with the background and a text
 * with the colour in each. The clock of repaint starts within one frame and stops in a task after
 * the next frame's callback.
 */
const entry = `
import {createRoot} from 'react-dom/client';
import {Text, View} from 'react-native';
import {Dialogs, dialogs} from '@/components/catalogue/Dialogs';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {LookPage} from '@/components/catalogue/LookPage';
import {fontManager} from '@/components/kit/fonts';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {directionManager} from '@/i18n/direction';

installCatalogue();
const host = document.getElementById('root');
let root = createRoot(host);

globalThis.dialogs = dialogs;
globalThis.showLook = (language, dialog) => {
  root.unmount();
  root = createRoot(host);
  fontManager.setFontFamily(language);
  directionManager.setRtl(language === 'he');
  root.render(
    <View dir={language === 'he' ? 'rtl' : 'ltr'} style={dialog && {height: '100vh'}}>
      {dialog ? <Dialogs open={dialog} /> : <LookPage />}
    </View>,
  );
};

const updater = new StylesUpdater(({mainMenu, defaultColors}) =>
  createStyles({
    box: {backgroundColor: mainMenu.button.selectionIndicator, padding: 2},
    label: {color: defaultColors.text},
  }),
);
function Box() {
  const styles = useStyles(updater);
  return <View style={styles.box}><Text style={styles.label}>Title</Text></View>;
}
globalThis.showBoxes = () => root.render(Array.from({length: 250}, (_, index) => <Box key={index} />));
globalThis.countPainted = revision =>
  [...host.querySelectorAll('*')].filter(element => {
    const {backgroundColor, color} = getComputedStyle(element);
    return [backgroundColor, color].includes('rgb(0, 0, ' + revision + ')');
  }).length;

/** Milliseconds until the browser has drawn the frame with the new look. */
globalThis.repaint = revision =>
  new Promise(resolve => requestAnimationFrame(() => {
    const start = performance.now();
    const color = 'rgb(0, 0, ' + revision + ')';
    StylesUpdater.update({version: '5', revision, styling: {menu: {base: color}, label1: color}});
    requestAnimationFrame(() => {
      const {port1, port2} = new MessageChannel();
      port1.onmessage = () => resolve(performance.now() - start);
      port2.postMessage(null);
    });
  }));
`;

const mobile = 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 Chrome/140';
/**
 * Everything but the name goes to the browser as page options. The television has no userAgent and
 * keeps the browser's own.
 */
const screens = [
  {name: 'television', viewport: {width: 1920, height: 1080}},
  {name: 'tablet', viewport: {width: 1024, height: 768}, userAgent: `${mobile} Safari/537.36`},
  {name: 'phone', viewport: {width: 390, height: 844}, userAgent: `${mobile} Mobile Safari/537.36`},
];

/**
 * Nearest rank: of 40 times, 0.95 picks the 38th smallest and 0.5 the 20th. The answer is a string
 * with one decimal.
 */
const within = (times, share) =>
  times.toSorted((a, b) => a - b)[Math.ceil(times.length * share) - 1].toFixed(1);

async function measure(browser, url) {
  const tab = await browser.newPage({viewport: {width: 1920, height: 1080}});
  await tab.goto(url);
  const devtools = await tab.context().newCDPSession(tab);
  await devtools.send('Performance.enable', {timeDomain: 'threadTicks'});
  // A running total, in milliseconds after the conversion; only the difference of two readings
  // says anything.
  const getWork = async () => {
    const {metrics} = await devtools.send('Performance.getMetrics');
    return 1000 * metrics.find(({name}) => name === 'TaskDuration').value;
  };
  await tab.evaluate(() => globalThis.showBoxes());
  // React may draw after render has returned, so the boxes are awaited before the first look is
  // timed.
  await tab.waitForFunction(() => document.getElementById('root').childElementCount === 250);
  const times = [];
  const work = [];
  for (let revision = 1; revision <= warmUp + changes; revision++) {
    const before = await getWork();
    const time = await tab.evaluate(number => globalThis.repaint(number), revision);
    // The warm-up revisions are drawn like the others, but their figures are dropped.
    if (revision > warmUp) {
      times.push(time);
      work.push((await getWork()) - before);
    }
    // What the page still does in this pause falls before the next reading of getWork, so it is
    // charged to neither look.
    await tab.waitForTimeout(50);
  }
  // Looks for the last revision only, rgb(0, 0, 45). An element that kept an older colour brings
  // the count below 500 and fails the run.
  const painted = await tab.evaluate(number => globalThis.countPainted(number), warmUp + changes);
  console.log(
    `a new look on ${painted} elements: 95 of 100 within ${within(times, 0.95)} ms (limit ${limit}), half within ` +
      `${within(times, 0.5)} ms; of it the page's own work ${within(work, 0.95)} and ${within(work, 0.5)} ms`,
  );
  // The comparison turns the rounded string back into a number, so 50.04 ms still fits. Written as
  // a negation, it also fails when the figure is NaN.
  if (!(within(times, 0.95) <= limit) || painted !== 500) process.exitCode = 1;
}

async function takePictures(browser, url) {
  const folder = path.resolve(import.meta.dirname, '../dist/look');
  mkdirSync(folder, {recursive: true});
  for (const {name, ...device} of screens) {
    const tab = await browser.newPage(device);
    await tab.goto(url);
    const dialogs = await tab.evaluate(() => globalThis.dialogs);
    for (const language of ['en', 'he']) {
      // The undefined entry stands for the look's page itself, without a dialog.
      for (const dialog of [undefined, ...dialogs]) {
        // A page function takes a single argument, so language and dialog travel as one array and
        // are spread again in the page.
        await tab.evaluate(shown => globalThis.showLook(...shown), [language, dialog]);
        await tab.waitForTimeout(500);
        // Text drawn before its font has loaded would show a substitute in the picture. The
        // promise's own result is a browser object of no use here, so undefined is sent back
        // instead.
        await tab.evaluate(() => document.fonts.ready.then(() => undefined));
        // The missing dialog is left out of the name: the look's page on a phone in Hebrew becomes
        // phone-he, and a dialog's name would stand between the two.
        const file = [name, dialog, language].filter(Boolean).join('-');
        await tab.screenshot({path: path.join(folder, `${file}.png`), fullPage: true});
      }
    }
    await tab.close();
  }
  console.log(`pictures in ${folder}`);
}

let page;
let browser;
try {
  // Opened inside the try, so a failure here or at the launch still closes whatever was already
  // started.
  page = await servePage(entry);
  browser = await chromium.launch({
    executablePath: execFileSync('which', ['chromium'], {encoding: 'utf8'}).trim(),
    // A frame is drawn when it is ready: the wait for the display's next tick is no work of ours.
    args: ['--disable-frame-rate-limit', '--disable-gpu-vsync'],
  });
  await (process.argv.includes('--pictures') ? takePictures : measure)(browser, page.url);
} finally {
  await browser?.close();
  await page?.close();
}
