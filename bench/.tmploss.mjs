/*
 * Measures how long playback takes to move again after a stretch of failing stream requests. For
 * each stream and outage length it starts the stream, has the operator told to answer with 503,
 * waits, withdraws that order and polls the video element. The runs share one page, so each starts
 * from what the one before has left.
 */
import {withPlayerPage, channelAt, filmAt} from './playerPage.mjs';
await withPlayerPage(async ({page, operator, open}) => {
  await open();
  const control = (method, body) =>
    fetch(`${operator.url}/control/answers`, {
      method,
      headers: {'Content-Type': 'application/json'},
      ...(body ? {body: JSON.stringify(body)} : {}),
    });
  for (const [name, s, off] of [
    ['live', channelAt(0), 12],
    ['live', channelAt(1), 14],
    ['live', channelAt(1), 20],
    ['live', channelAt(0), 45],
    ['film', filmAt(0), 45],
  ]) {
    await page.evaluate(async ({url, contentType}) => {
      await window.setParameters({
        url: location.origin + url,
        contentType,
        playRate: 1,
        volume: 0,
        maxVideoHeight: 360,
      });
    }, s);
    await page.waitForTimeout(3000);
    const time = () =>
      page.evaluate(() => {
        const v = document.querySelector('video');
        return [
          v.currentTime,
          v.readyState,
          v.paused,
          v.buffered.length && v.buffered.end(v.buffered.length - 1),
        ];
      });
    await control('POST', {path: '/streams/*', times: 5000, status: 503});
    await page.waitForTimeout(off * 1000);
    const before = await time();
    await control('DELETE');
    const t = Date.now();
    let now;
    // Playing again means a readyState above 2 and a position over 0.3 s past the one read just
    // before the DELETE. After 15 s the loop gives up, and the line printed then shows about 15 s.
    do {
      await page.waitForTimeout(100);
      now = await time();
    } while (!(now[1] > 2 && now[0] > before[0] + 0.3) && Date.now() - t < 15000);
    console.log(process.argv[2], name, off, before, now, (Date.now() - t) / 1000 + ' s');
  }
});
