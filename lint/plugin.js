import noSecretInLog from './no-secret-in-log.js';
import oneWayImports from './one-way-imports.js';

export default {
  meta: {name: 'house'},
  rules: {'no-secret-in-log': noSecretInLog, 'one-way-imports': oneWayImports},
};
