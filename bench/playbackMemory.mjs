// Memory of the video player after collection: 1,000 channel changes, and an hour of live television ten times as fast.
//   node bench/playbackMemory.mjs [--changes 1000] [--minutes 60]
import {setTimeout as wait} from 'node:timers/promises';
import {parseArgs} from 'node:util';
import {channelAt, withPlayerPage} from './playerPage.mjs';

const {values} = parseArgs({
  options: {changes: {type: 'string', default: '1000'}, minutes: {type: 'string', default: '60'}},
});
const changes = Number(values.changes);
const minutes = Number(values.minutes);
const speed = 10;
/** Megabytes over the first figure. */
const limits = {changes: 7, hour: 3};

/** Runs in the page before anything else: its clock and timers go `speed` times as fast. */
const hurry = factor => {
  const RealDate = Date;
  const began = RealDate.now();
  const now = () => began + (RealDate.now() - began) * factor;
  globalThis.Date = class extends RealDate {
    constructor(...parts) {
      super(...(parts.length > 0 ? parts : [now()]));
    }
    static now = now;
  };
  for (const name of ['setTimeout', 'setInterval']) {
    const set = globalThis[name].bind(globalThis);
    globalThis[name] = (action, time = 0, ...more) => set(action, time / factor, ...more);
  }
  return began;
};

/** Runs in the page: answers once the channel's picture is there. */
const play = async ({url, contentType}) => {
  await window.setParameters({});
  await window.setParameters({
    url: location.origin + url,
    contentType,
    playRate: 1,
    volume: 0,
    maxVideoHeight: 360,
  });
  await new Promise(resolve => document.querySelector('video').requestVideoFrameCallback(resolve));
};

const report = (name, figures, growth, limit) => {
  if (growth > limit) process.exitCode = 1;
  const list = figures.map(figure => figure.toFixed(1)).join(' ');
  console.log(
    `${growth > limit ? 'OVER ' : 'fits '} ${name}: ${growth.toFixed(1)} of ${limit} MB more (${list} MB)`,
  );
};

await withPlayerPage(async ({page, devTools, operator, open}) => {
  const heap = async () => {
    for (let round = 0; round < 3; round++) await devTools.send('HeapProfiler.collectGarbage');
    const {usedSize, backingStorageSize = 0} = await devTools.send('Runtime.getHeapUsage');
    return (usedSize + backingStorageSize) / 2 ** 20;
  };

  if (changes > 0) {
    await open();
    const figures = [];
    for (let change = 0; change <= changes; change++) {
      await page.evaluate(play, channelAt(change));
      // The first few fill the caches that stay.
      if (change === 20 || (change > 20 && change % Math.ceil(changes / 5) === 0) || change === changes) {
        await page.evaluate(() => window.setParameters({}));
        figures.push(await heap());
      }
    }
    report(`${changes} channel changes`, figures, figures.at(-1) - figures[0], limits.changes);
  }

  if (minutes > 0) {
    await page.addInitScript(`(${hurry})(${speed})`);
    const began = Date.now();
    let isOver = false;
    const driveClock = async () => {
      while (!isOver) {
        const clockOffset = Math.round((Date.now() - began) * (speed - 1));
        await fetch(`${operator.url}/control/settings`, {
          method: 'PATCH',
          headers: {'Content-Type': 'application/json'},
          body: JSON.stringify({clockOffset}),
        });
        await wait(50);
      }
    };
    const clock = driveClock();
    try {
      await open();
      await page.evaluate(play, channelAt(0));
      await page.evaluate(factor => (document.querySelector('video').playbackRate = factor), speed);
      const figures = [];
      const step = minutes / 6;
      const place = () => page.evaluate(() => document.querySelector('video').currentTime / 60);
      const start = await place();
      for (let part = 1; part <= 6; part++) {
        await wait((step * 60_000) / speed);
        figures.push(await heap());
      }
      const played = (await place()) - start;
      // It rises and falls as the window moves on: the peaks tell whether something stays.
      const growth = Math.max(...figures.slice(3)) - Math.max(...figures.slice(0, 3));
      report(`${played.toFixed(0)} minutes of live television`, figures, growth, limits.hour);
      if (played < minutes * 0.9) process.exitCode = 1;
    } finally {
      isOver = true;
      await clock;
    }
  }
});
