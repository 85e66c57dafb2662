/*
 * Measures script size, starting, the guide, film details, first pictures and memory, and gathers
 * these with the key measurement in one record by name. Each generator here works on one
 * television of its own, brings it to a starting point and yields figures with their limits; those
 * that time a step rest outside the clock. Throttling of processor and network stays in force
 * until it is set anew, so the order of steps within a generator matters.
 */
import {brotliCompressSync} from 'node:zlib';
import type {Response} from 'playwright';
import {keys} from './keys';
import {byId, paces, repeat, signIn, type Measurement} from './Measurement';
import {Television} from './Television';

const film = '/asset?id=movie-001&type=Title';
/**
 * Throughput is counted in bytes a second: 10 Mbit/s are 1,250,000. The latency is in
 * milliseconds.
 */
const homeNetwork = {offline: false, latency: 40, downloadThroughput: 10e6 / 8, uploadThroughput: 10e6 / 8};

const script: Measurement = async function* (stage) {
  let scripts: Response[] = [];
  // The listener is attached before the page is opened; attached afterwards, it would miss the
  // first scripts.
  const television = await Television.open(stage, {}, ({page}) =>
    page.on('response', response => {
      const url = response.url();
      if (/assets\/.*\.js$/.test(url) && !/shaka|BrowserPlayer/.test(url)) scripts.push(response);
    }),
  );
  const {visit, whenPainted} = television;
  // Compresses the bodies here, so the figure does not depend on how the server sent them. It
  // reads the variable anew at each call and therefore sees the list that replaces the first one
  // below.
  const weigh = async () => {
    const bodies = await Promise.all(scripts.map(response => response.body()));
    return [bodies.reduce((sum, body) => sum + brotliCompressSync(body).length, 0) / 1024];
  };
  await whenPainted(`${byId('screen_credentials')} :focus`);
  yield {name: 'script until the sign-in takes a key, Brotli', unit: 'kB', limit: 345, values: await weigh()};
  await visit.signInAsAnna();
  await television.knowViewer();
  // Leaves the application before the list is emptied, so that the old page cannot add to the new
  // list. The second figure is then the whole script of a start, not just what home adds.
  await visit.page.goto('about:blank');
  scripts = [];
  await television.restart();
  yield {name: 'script until home takes a key, Brotli', unit: 'kB', limit: 450, values: await weigh()};
};

const start: Measurement = async function* (stage, runs) {
  const television = await signIn(stage);
  const {slowDown, rest} = television;
  // Works only for pages loaded from now on, so it has to precede the restarts, which would
  // otherwise stop at the choice of a profile.
  await television.knowViewer();
  for (const {rate, name} of paces) {
    await slowDown(rate);
    const values = await repeat(runs, async () => {
      const seconds = await television.restart();
      await rest();
      return seconds;
    });
    yield {name: `page load to home${name}`, unit: 's', limit: rate === 1 ? 0.7 : 3, values};
  }
  // Back to full speed, so that the figures below show the delay of the answers alone.
  await slowDown(1);
  for (const {latency, limit} of [
    {latency: 100, limit: 1.5},
    {latency: 300, limit: 3},
  ]) {
    await television.delayAnswers(latency);
    const values = await repeat(runs, async () => {
      const seconds = await television.restart();
      await rest(3000);
      return seconds;
    });
    yield {name: `page load to home, each answer after ${latency} ms`, unit: 's', limit, values};
  }
};

const guide: Measurement = async function* (stage, runs) {
  const television = await signIn(stage, {stations: 1000});
  const {visit, slowDown, rest} = television;
  const countElements = () => visit.page.evaluate(() => document.querySelectorAll('*').length);
  const elements: number[] = [];
  for (const {rate, name} of paces) {
    await slowDown(rate);
    const values = await repeat(runs, async () => {
      // Each run opens the guide from home, and the way there is not timed.
      await visit.openMenuItem('Home');
      await rest();
      const seconds = await television.time(() => visit.openMenuItem('TV Guide'), byId('epg_tile_focused'));
      // Moves about in the guide before the elements are counted, so that those which scrolling
      // adds are included. The figure is the highest count of both paces.
      await visit.press('PageDown', 'PageDown', 'ArrowRight');
      await rest();
      elements.push(await countElements());
      return seconds;
    });
    yield {name: `guide of 1,000 channels opens${name}`, unit: 's', limit: rate === 1 ? 0.3 : 1, values};
  }
  yield {name: 'elements in the page with the guide', unit: '', limit: 1500, values: [Math.max(...elements)]};
};

const details: Measurement = async function* (stage, runs) {
  const television = await signIn(stage);
  const {visit, slowDown, rest} = television;
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowDown']) await visit.press(key).then(() => rest(500));
  for (const {rate, name} of paces) {
    await slowDown(rate);
    const values = await repeat(runs, async () => {
      // Moves on before the clock starts, so that a run does not simply open the tile of the run
      // before.
      await visit.press('ArrowRight');
      await rest(700);
      const seconds = await television.time(
        () => visit.press('Enter'),
        `${byId('screen_new_media_details')} ${byId('section_info')}`,
      );
      await rest();
      await visit.press('Escape');
      await rest();
      return seconds;
    });
    yield {name: `OK on a tile to its details${name}`, unit: 's', limit: rate === 1 ? 0.2 : 1, values};
  }
};

/** Back first hides the controls. */
const leavePlayer = async ({visit, rest}: Television) => {
  // Looks before it presses: one Escape too many would leave the details, where the next film is
  // started.
  while (!(await visit.shown('screen_new_media_details').isVisible())) {
    await visit.press('Escape');
    await rest(300);
  }
};

const watchFilm = async (television: Television): Promise<number> => {
  const {visit} = television;
  const question = visit.shown('button_yes');
  await visit.shown('button_watch').waitFor();
  // The film has been begun, so it asks whether to go on.
  await visit.activate(visit.shown('button_watch'));
  await question.waitFor();
  // Only the answer to the question is timed. Without a selector the clock stops at the next
  // stream's first visible picture.
  return television.time(() => visit.activate(question));
};

const pictures: Measurement = async function* (stage, runs) {
  const television = await signIn(stage);
  const {visit, devTools, rest} = television;
  await devTools.send('Network.enable');
  await devTools.send('Network.emulateNetworkConditions', homeNetwork);
  await visit.goTo(film);
  const films = await repeat(runs, async () => {
    await rest();
    const seconds = await watchFilm(television);
    // The operator's streams share their pictures.
    await devTools.send('Network.setCacheDisabled', {cacheDisabled: true});
    await rest();
    await leavePlayer(television);
    return seconds;
  });
  yield {name: '"Watch" to the first picture, 10 Mbit/s', unit: 's', limit: 0.6, values: films};
  await visit.goTo('/zapper');
  await rest(3000);
  // The rest comes before the clock starts and lets the channel of the previous run settle.
  const channels = await repeat(runs, () =>
    rest().then(() => television.time(() => visit.press('ChannelUp'))),
  );
  yield {name: 'channel key to the next picture, 10 Mbit/s', unit: 's', limit: 0.45, values: channels};
};

const heap: Measurement = async function* (stage) {
  const television = await signIn(stage);
  const {visit} = television;
  // One round through a film, the guide, live television and back home. It resolves to a number
  // only because repeat asks for one; the value is not used.
  const goRound = async (): Promise<number> => {
    await visit.goTo(film);
    await watchFilm(television);
    await leavePlayer(television);
    await visit.goTo('/epg');
    await visit.shown('epg_tile_focused').waitFor();
    await visit.goTo('/zapper');
    await visit.shown('screen_tv').waitFor();
    await visit.frames(1);
    await visit.goTo('/home');
    return television.whenPainted(
      `${byId('screen_home')}:focus-within ${byId('vertical_stack')} ${byId('tileparent_0')}`,
    );
  };
  // Three rounds first, so that what is loaded once and then kept does not count as growth. The
  // limit of 10 MB over the next 100 rounds allows about 0.1 MB a round.
  await repeat(3, goRound);
  const before = await television.measureHeap();
  await repeat(100, goRound);
  yield {
    name: 'heap growth over 100 rounds',
    unit: 'MB',
    limit: 10,
    values: [(await television.measureHeap()) - before],
  };
};

export const measurements: Record<string, Measurement> = {
  script,
  start,
  keys,
  guide,
  details,
  pictures,
  heap,
};
