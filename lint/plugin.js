/*
 * Gathers the rules of this folder in one plugin. Its name `house` and the keys below make up the
 * names by which a configuration turns them on, such as `house/one-door`.
 */
import codeComesAgain from './code-comes-again.js';
import keepApart from './keep-apart.js';
import noSecretInLog from './no-secret-in-log.js';
import oldTelevisionsDrawIt from './old-televisions-draw-it.js';
import oldTelevisionsHaveIt from './old-televisions-have-it.js';
import oneDoor from './one-door.js';
import oneWayImports from './one-way-imports.js';

export default {
  meta: {name: 'house'},
  rules: {
    'code-comes-again': codeComesAgain,
    'keep-apart': keepApart,
    'no-secret-in-log': noSecretInLog,
    'old-televisions-draw-it': oldTelevisionsDrawIt,
    'old-televisions-have-it': oldTelevisionsHaveIt,
    'one-door': oneDoor,
    'one-way-imports': oneWayImports,
  },
};
