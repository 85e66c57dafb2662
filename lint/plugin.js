import engineHasIt from './engine-has-it.js';
import keepApart from './keep-apart.js';
import noSecretInLog from './no-secret-in-log.js';
import oldTelevisionsDrawIt from './old-televisions-draw-it.js';
import oneDoor from './one-door.js';
import oneWayImports from './one-way-imports.js';

export default {
  meta: {name: 'house'},
  rules: {
    'engine-has-it': engineHasIt,
    'keep-apart': keepApart,
    'no-secret-in-log': noSecretInLog,
    'old-televisions-draw-it': oldTelevisionsDrawIt,
    'one-door': oneDoor,
    'one-way-imports': oneWayImports,
  },
};
