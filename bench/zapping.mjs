// Seconds from the key press to the moving picture in the built application, over a home's network: 10 Mbit/s and 40 ms.
//   node bench/zapping.mjs [--runs 10] [--verbose]
import {pathToFileURL} from 'node:url';
import {parseArgs} from 'node:util';

const network = {offline: false, latency: 40, downloadThroughput: 10e6 / 8, uploadThroughput: 10e6 / 8};
/** The viewer stays a moment, and the stream gets into its stride. */
const stay = 1500;

/** Runs in the page: films that the viewer may watch. */
const findFilms = async count => {
  const films = [];
  for (let number = 1; films.length < count; number++) {
    const film = await globalThis.mw.catalog.getTitleById(`movie-${String(number).padStart(3, '0')}`);
    if (film.getPlayable()) films.push(film);
  }
  globalThis.films = films;
};

/** Runs in the page: waits for the next key and then for the first frame, and for the next one. */
const watchPicture = film => {
  performance.clearResourceTimings();
  if (film !== undefined) {
    const start = () => void globalThis.mw.players.main.start(1, globalThis.films[film]);
    document.addEventListener('keydown', start, {once: true});
  }
  const once = event =>
    new Promise(resolve => document.addEventListener(event, resolve, {capture: true, once: true}));
  const nextFrame = video =>
    new Promise(resolve =>
      video.requestVideoFrameCallback((_, {mediaTime}) => resolve({mediaTime, at: performance.now()})),
    );
  const watch = async () => {
    const [{timeStamp: start}, {target}] = await Promise.all([once('keydown'), once('loadedmetadata')]);
    const first = await nextFrame(target);
    // Parental control hides the picture until it has decided.
    while (target.style.visibility === 'hidden') await new Promise(requestAnimationFrame);
    const shown = performance.now();
    let next = first;
    while (next.mediaTime === first.mediaTime) next = await nextFrame(target);
    const requests = performance
      .getEntriesByType('resource')
      .filter(({startTime}) => startTime < shown)
      .map(({name, startTime, responseEnd}) => {
        const {pathname} = new URL(name);
        return `${Math.round(startTime - start)}-${Math.round(responseEnd - start)} ${pathname}`;
      });
    return {seconds: (shown - start) / 1000, moving: (next.at - start) / 1000, requests};
  };
  const patience = new Promise((_, reject) => setTimeout(reject, 10_000, new Error('No picture came')));
  return {picture: Promise.race([watch(), patience])};
};

/** `application` is that of `withApplication`. Answers the seconds of each run. */
export const measureZapping = async (application, {runs = 10, tell = () => {}} = {}) => {
  const viewer = await application.signIn({channels: 120});
  const {page, devTools} = viewer;
  await devTools.send('Network.enable');
  // The operator's streams share their pictures.
  await devTools.send('Network.setCacheDisabled', {cacheDisabled: true});
  await devTools.send('Network.emulateNetworkConditions', network);

  const press = async (name, {channel, film, isAlone = false}) => {
    if (isAlone) await viewer.stop();
    if (film === undefined) await page.getByTestId(`channel-${channel + 1}`).focus();
    const watch = await page.evaluateHandle(watchPicture, film);
    await page.keyboard.press('Enter');
    const {seconds, moving, requests} = await watch.evaluate(({picture}) => picture);
    tell(`${name}: ${seconds.toFixed(3)}, moving ${moving.toFixed(3)}\n  ${requests.join('\n  ')}`);
    await page.waitForTimeout(stay);
    return seconds;
  };
  const start = async () => {
    await viewer.start();
    await page.getByTestId('channel-1').waitFor();
    await page.evaluate(findFilms, 4);
    // The viewer looks around first.
    await page.waitForTimeout(4000);
    await page.waitForLoadState('networkidle');
  };
  const repeat = async (name, sourceOf) => {
    const times = [];
    for (let run = 0; run < runs; run++) times.push(await press(name, sourceOf(run)));
    return times;
  };

  await start();
  const firstFilm = await press('first film', {film: 0});
  const nextFilms = await repeat('film after a film', run => ({film: (run + 1) % 4}));
  const films = await repeat('film', run => ({film: run % 4, isAlone: true}));
  await start();
  const firstChannel = await press('first channel', {channel: 0});
  const channels = await repeat('channel change', run => ({channel: (run + 1) % 9}));
  const figures = [
    {name: 'first film after a start', limit: null, seconds: [firstFilm]},
    {name: 'film', limit: 0.6, seconds: films},
    {name: 'film after a film', limit: 0.6, seconds: nextFilms},
    {name: 'first channel after a start', limit: null, seconds: [firstChannel]},
    {name: 'channel change', limit: 0.45, seconds: channels},
  ];
  await viewer.leave();
  return figures;
};

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
  const {values} = parseArgs({
    options: {runs: {type: 'string', default: '10'}, verbose: {type: 'boolean', default: false}},
  });
  const {withApplication} = await import('./application.mjs');
  const tell = values.verbose ? console.error : undefined;
  await withApplication(async application => {
    const figures = await measureZapping(application, {runs: Number(values.runs), tell});
    for (const {name, limit, seconds} of figures) {
      const sorted = seconds.toSorted((a, b) => a - b);
      const median = (sorted[(sorted.length - 1) >> 1] + sorted[sorted.length >> 1]) / 2;
      const isOver = limit !== null && median > limit;
      if (isOver) process.exitCode = 1;
      console.log(
        `${isOver ? 'OVER' : ''}`.padEnd(6) +
          `${name}, s`.padEnd(32) +
          [median, limit, sorted[0], sorted.at(-1)]
            .map(s => (s === null ? '' : s.toFixed(3)).padStart(8))
            .join(''),
      );
    }
  });
}
