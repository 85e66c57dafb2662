// npm start: the local operator and the application in the browser, on a device of choice.
import path from 'node:path';
import {parseArgs} from 'node:util';
import './packages.mjs';

/**
 * The keys are the values that --device accepts, and the error message below lists them from here.
 * The platform goes to the build through PLATFORM.
 */
const devices = {
  desktop: {platform: 'web', hint: 'open it in any browser'},
  television: {platform: 'stbbrowser', hint: 'drive it with the arrow keys, Enter and Escape'},
  tablet: {platform: 'tabletbrowser', hint: 'switch the browser to a touch device'},
  phone: {platform: 'phonebrowser', hint: 'switch the browser to a touch device'},
};
const {values} = parseArgs({
  options: {
    device: {type: 'string', default: 'desktop'},
    port: {type: 'string', default: '5173'},
    'back-office': {type: 'string', default: 'rest'},
  },
});
// Both options are checked before anything starts, so a wrong one ends with code 1 and no operator
// left listening.
if (!(values.device in devices)) {
  console.error(`--device is one of: ${Object.keys(devices).join(', ')}`);
  process.exit(1);
}
if (!['rest', 'query'].includes(values['back-office'])) {
  console.error('--back-office is one of: rest, query');
  process.exit(1);
}

const root = path.resolve(import.meta.dirname, '..');
const [{createServer}, {startOperator}] = await Promise.all([
  import('vite'),
  import('../operator/index.mjs'),
]);
/**
 * Port 0 lets the system choose a free port, so the operator's address is known only after this
 * wait, and OPERATOR_URL cannot be set earlier.
 */
const operator = await startOperator({port: 0, backOffice: values['back-office']});
process.env.OPERATOR_URL = operator.url;
process.env.PLATFORM = devices[values.device].platform;
// The television alone gets the operator's configuration as text in the environment. This stands
// before createServer, because vite.config.ts is loaded in this same process and sees only
// variables set by then.
if (values.device === 'television') {
  const configuration = await fetch(`${operator.url}/zvfd-deploy-override.json`);
  process.env.LOCAL_CONFIGURATION = await configuration.text();
}
const server = await createServer({
  configFile: path.join(root, 'vite.config.ts'),
  server: {port: Number(values.port)},
  logLevel: 'warn',
});
await server.listen();
console.log(`Television client (${values.device}): ${server.resolvedUrls.local[0]}`);
console.log(`  ${devices[values.device].hint}`);
console.log(`Local operator: ${operator.url}`);
console.log('Sign in as anna@kavrin.example, with the password in the README, or browse without an account.');
console.log('Remote control: arrows, Enter (OK), Escape (Back), digits, space (play and pause).');
