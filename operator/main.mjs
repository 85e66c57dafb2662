#!/usr/bin/env node
import {parseArgs} from 'node:util';
import {startOperator} from './index.mjs';

const {values} = parseArgs({
  options: {
    port: {type: 'string', default: '4010'},
    host: {type: 'string', default: '127.0.0.1'},
    static: {type: 'string'},
    'back-office': {type: 'string', default: 'rest'},
    quiet: {type: 'boolean', default: false},
  },
});

if (!['rest', 'query'].includes(values['back-office'])) {
  console.error('--back-office is one of: rest, query');
  process.exit(1);
}

/**
 * Number turns the text of the option into a port, so '4010' arrives as 4010. An absent static
 * folder is left out of the object, not passed as undefined.
 */
const operator = await startOperator({
  port: Number(values.port),
  host: values.host,
  backOffice: values['back-office'],
  ...(values.static === undefined ? {} : {static: values.static}),
});
if (!values.quiet) {
  console.log(`operator ready at ${operator.url}`);
}

for (const signal of ['SIGINT', 'SIGTERM']) {
  // The process exits after close has resolved, not before. The handler serves one time, so a
  // second signal of the same kind ends the process at once.
  process.once(signal, () => void operator.close().then(() => process.exit(0)));
}
