// node scripts/tryWebKit.mjs: signs in and plays a film in WebKit, the engine of Safari. It takes the build in dist/web.
// Debian's packages for it: webkit2gtk-driver xvfb xauth pulseaudio gstreamer1.0-{gl,libav,pulseaudio,plugins-good,plugins-bad}
// Not the application's fault: live television gets no picture there, and a start exactly on a fragment's edge hangs.
import {spawn} from 'node:child_process';
import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';
import {setTimeout as pause} from 'node:timers/promises';
import {startOperator} from '../operator/index.mjs';

const port = 4440;
/**
 * Everything the programs store, the sound server's socket included, lies in this new directory,
 * so the user's own settings stay out of the run and one rmSync clears it.
 */
const home = mkdtempSync(path.join(tmpdir(), 'webkit-'));
const soundServer = `unix:${home}/sound`;
const run = (program, ...options) =>
  spawn(program, options, {
    env: {...process.env, HOME: home, XDG_RUNTIME_DIR: home, PULSE_SERVER: soundServer},
    // A group of its own, which ends as one.
    detached: true,
    stdio: 'ignore',
  });

/**
 * Speaks the WebDriver protocol, which wraps results and errors alike in "value". GET and DELETE
 * pass no body; an empty object is truthy and is sent as "{}", which POST commands need.
 */
const send = async (method, command, body) => {
  const answer = await fetch(`http://127.0.0.1:${port}/session${command}`, {
    method,
    ...(body && {body: JSON.stringify(body)}),
  });
  const {value} = await answer.json();
  if (!answer.ok) throw new Error(`${command}: ${value.message}`);
  return value;
};

/**
 * A thrown error counts as "not yet", just like a false or empty result, so an attempt may fail
 * freely until the minute is over. What finally is thrown names only the thing waited for, not the
 * last error.
 */
const until = async (what, attempt) => {
  const patience = Date.now() + 60_000;
  while (Date.now() < patience) {
    const result = await attempt().catch(() => undefined);
    if (result) return result;
    await pause(200);
  }
  throw new Error(`Waited in vain for ${what}`);
};

const programs = [
  // Without a sound card a film stands still.
  run(
    'pulseaudio',
    '-n',
    '--exit-idle-time=-1',
    '--load=module-null-sink',
    `--load=module-native-protocol-unix socket=${home}/sound auth-anonymous=1`,
  ),
  run('xvfb-run', '-a', '-s', '-screen 0 1920x1080x24', 'WebKitWebDriver', `--port=${port}`),
];
const operator = await startOperator({port: 0, static: 'dist/web'});
try {
  // The driver needs a while before it listens; refused connections until then are simply tried
  // again.
  const {sessionId} = await until('WebKit', () => send('POST', '', {capabilities: {}}));
  const find = selector =>
    until(selector, async () => {
      const found = await send('POST', `/${sessionId}/element`, {using: 'css selector', value: selector});
      // An element comes back as an object whose one key is a fixed identifier from the WebDriver
      // standard, so its value is taken without naming the key.
      const element = `/${sessionId}/element/${Object.values(found)[0]}`;
      // Gives the element's path only once it is displayed, so that click and write can append
      // their command to it.
      return (await send('GET', `${element}/displayed`)) && element;
    });
  const click = async selector => send('POST', `${await find(selector)}/click`, {});
  const write = async (selector, text) => send('POST', `${await find(selector)}/value`, {text});
  const evaluate = script => send('POST', `/${sessionId}/execute/sync`, {script, args: []});

  await send('POST', `/${sessionId}/url`, {url: `${operator.url}/`});
  await write('[data-testid=input_username] input', 'anna@kavrin.example');
  await write('[data-testid=input_password] input', 'sunflower');
  await click('[data-testid=button_sign_in]');
  await click('[data-testid=modal_profile_select] [data-testid^=button_anna]');
  await find('[data-testid=screen_home]');
  await evaluate('location.hash = "/home/mediaPlayer?id=movie-003&sourceType=Title"');
  // Without a video the script yields nothing, which is not above 50, and the wait goes on.
  // Counting frames proves a moving picture, where a started player alone would not.
  const frames = 'return document.querySelector("video")?.getVideoPlaybackQuality().totalVideoFrames';
  await until('a moving picture', async () => (await evaluate(frames)) > 50);
  console.log(`A film plays in ${await evaluate('return navigator.userAgent')}`);
  await send('DELETE', `/${sessionId}`);
} finally {
  // A negative number addresses the whole process group, so what xvfb-run has started ends with
  // it. A program that never started has no pid.
  for (const {pid} of programs) if (pid) process.kill(-pid);
  await operator.close();
  rmSync(home, {recursive: true, force: true});
}
