// npm test: types, lint, format, both builds, all tests. Closes with the counts.
// npm test -- PATH…: the checks and tests of these folders.
import {spawn} from 'node:child_process';
import {existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';
import './packages.mjs';
import {ensureFirefox} from './firefox.mjs';

const root = path.resolve(import.meta.dirname, '..');
const paths = process.argv.slice(2);
const missing = paths.filter(name => !existsSync(path.resolve(root, name)));
if (missing.length > 0) {
  console.error(`There is no ${missing.join(', no ')}`);
  process.exit(1);
}

const isWhole = paths.length === 0;
const playsJourneys = isWhole || paths.some(name => path.relative(root, name).startsWith('journeys'));
const lacksFirefox = playsJourneys && ensureFirefox();
if (lacksFirefox && process.env.CI) {
  console.error(`The journeys need Firefox (${lacksFirefox})`);
  process.exit(1);
}
if (process.platform !== 'linux' || process.arch !== 'x64')
  console.warn('The browsers in the packages are for Linux on x64: what needs them will fail here');

const reports = mkdtempSync(path.join(tmpdir(), 'tests-'));
// The journeys look for the site here before they build it.
const builds = path.join(reports, 'builds');
const site = path.join(builds, 'web-current/web');
mkdirSync(builds);
const total = {passed: 0, failed: 0};
const failures = [];
const triedAgain = [];
const leftOut = [];

const execute = (command, args, variables = {}) =>
  new Promise(resolve => {
    const child = spawn(command, args, {
      cwd: root,
      env: {
        ...process.env,
        PATH: `${root}/node_modules/.bin:${process.env.PATH}`,
        FORCE_COLOR: '0',
        ...variables,
      },
    });
    let output = '';
    child.stdout.on('data', data => (output += data));
    child.stderr.on('data', data => (output += data));
    child.on('error', error => resolve({ok: false, output: String(error)}));
    child.on('close', code => resolve({ok: code === 0, output}));
  });

async function step(name, command, ...args) {
  return report(name, () => execute(command, args));
}

async function report(name, run) {
  const started = performance.now();
  const {ok, output} = await run();
  total[ok ? 'passed' : 'failed'] += 1;
  if (!ok) failures.push(name);
  console.log(`${ok ? 'ok    ' : 'FAILED'} ${name} (${((performance.now() - started) / 1000).toFixed(1)} s)`);
  if (!ok || process.env.VERBOSE) console.log(output.trim());
  return ok;
}

async function tests(name, project, ...filter) {
  const results = path.join(reports, `${name}.json`);
  const options = ['--project', project, '--reporter=dot', '--reporter=./scripts/countTests.mjs', ...filter];
  const chosen = isWhole ? [] : ['--passWithNoTests', ...paths];
  const run = () =>
    execute('vitest', ['run', ...options, ...chosen], {TEST_COUNTS: results, TEST_BUILDS: builds});
  await report(name, async () => {
    const outcome = await run();
    // A browser that has gone away in the middle says nothing about the tests.
    return outcome.ok || existsSync(results) ? outcome : run();
  });
  try {
    const counts = JSON.parse(readFileSync(results, 'utf8'));
    total.passed += counts.passed;
    total.failed += counts.failed;
    triedAgain.push(...counts.triedAgain);
    if (filter.length > 0) leftOut.push(...counts.leftOut);
  } catch {
    // The run broke off before it could count; the step itself has failed and says why.
  }
}

async function buildSite() {
  if (await step('browser build', 'vite', 'build', '--logLevel', 'warn', '--outDir', site))
    await step('size budget', 'node', 'scripts/sizes.mjs', site);
}

// None of these keeps time: what one leaves of the machine, another takes.
await Promise.all([
  step('types', 'tsc', '--noEmit'),
  step('lint', 'oxlint', '--type-aware', ...paths),
  step('format', 'prettier', '--check', '--log-level', 'warn', ...(isWhole ? ['.'] : paths)),
  isWhole && buildSite(),
  tests('tests', 'node'),
]);
// Pictures, keys and touches keep time: they have the machine to themselves.
await tests('browser tests', 'browser');
await tests('journeys', 'journeys', ...(lacksFirefox ? ['--testNamePattern=^(?!.*Firefox)'] : []));

rmSync(reports, {recursive: true, force: true});
for (const test of triedAgain) console.log(`Passed only at the second try, look into it: ${test}`);
if (leftOut.length > 0) {
  console.log(`Not run, as they need Firefox (${lacksFirefox}):`);
  for (const test of leftOut) console.log(`  ${test}`);
}
if (failures.length) console.log(`Failed: ${failures.join(', ')}`);
console.log(`${total.passed} passed, ${total.failed} failed`);
process.exitCode = total.failed ? 1 : 0;
