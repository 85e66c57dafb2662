#!/usr/bin/env node
import {parseArgs} from 'node:util';
import {startOperator} from './index.mjs';

const {values} = parseArgs({
  options: {
    port: {type: 'string', default: '4010'},
    host: {type: 'string', default: '127.0.0.1'},
    static: {type: 'string'},
    quiet: {type: 'boolean', default: false},
  },
});

const operator = await startOperator({
  port: Number(values.port),
  host: values.host,
  ...(values.static === undefined ? {} : {static: values.static}),
});
if (!values.quiet) {
  console.log(`operator ready at ${operator.url}`);
}

for (const signal of ['SIGINT', 'SIGTERM']) {
  process.once(signal, () => void operator.close().then(() => process.exit(0)));
}
