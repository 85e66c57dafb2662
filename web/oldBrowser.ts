// A television keeps the browser that it was built with: Chromium 68 in those of 2020, 94 in those of 2023. Here is what
// the application takes for granted and such a browser lacks. A newer one loads this file only from a package.
import 'core-js/modules/es.array.at.js';
import 'core-js/modules/es.array.find-last.js';
import 'core-js/modules/es.array.find-last-index.js';
import 'core-js/modules/es.array.flat.js';
import 'core-js/modules/es.array.flat-map.js';
import 'core-js/modules/es.array.sort.js';
import 'core-js/modules/es.error.cause.js';
import 'core-js/modules/es.global-this.js';
import 'core-js/modules/es.object.from-entries.js';
import 'core-js/modules/es.object.has-own.js';
import 'core-js/modules/es.promise.all-settled.js';
import 'core-js/modules/es.string.at-alternative.js';
import 'core-js/modules/es.string.match-all.js';
import 'core-js/modules/es.string.replace-all.js';
import 'core-js/modules/es.symbol.description.js';
import 'core-js/modules/web.queue-microtask.js';
import {endListenersBySignal} from './oldBrowser/endListenersBySignal';
import {translateStyles} from './oldBrowser/translateStyles';

endListenersBySignal();
translateStyles();
