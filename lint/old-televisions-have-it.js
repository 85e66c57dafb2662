import {readFileSync} from 'node:fs';
import {oldest} from '../bundling/browsers.mjs';
import {data, hadPrefix, isNewer} from './browserData.js';

const {builtins} = data.javascript;
const toKey = name => name.replace(/[.-]/g, '').toLowerCase();

/** "es.array.find-last" is the `findLast` of arrays. */
const brought = new Set(
  [
    ...readFileSync(new URL('../web/oldBrowser.ts', import.meta.url), 'utf8').matchAll(
      /core-js\/modules\/\w+\.([\w.-]+?)(-alternative)?\.js/g,
    ),
  ].map(([, name]) => toKey(name)),
);

/** What is brought must be there in all other builds. */
const lacksOf = (feature, name) =>
  isNewer(feature, brought.has(toKey(name)) ? oldest.others : oldest.oldTelevision);

/** The types offer them to tests. */
const ofNode = ['process', 'Buffer'];

const lacksGlobal = name => ofNode.includes(name) || lacksOf(builtins[name] ?? data.api[name], name);

/** `Promise` and `URL`; `navigator` has what a `Navigator` has. */
const findObject = name =>
  builtins[name] ?? data.api[name] ?? data.api[name[0].toUpperCase() + name.slice(1)];

const lacksMember = (object, name) => {
  if (object === 'window' || object === 'globalThis') return lacksGlobal(name);
  const members = findObject(object);
  return lacksOf(members[name] ?? members[`${name}_static`], object + name);
};

const languageOwners = Object.keys(builtins).filter(
  name => globalThis[name]?.prototype && !lacksGlobal(name),
);
const pageOwners = [
  'Node',
  'Element',
  'HTMLElement',
  'HTMLMediaElement',
  'HTMLVideoElement',
  'Document',
  'AbortSignal',
];

/** Of any object, told by the name alone: nothing that has this method is old enough. */
const lacksMethod = name => {
  const ofLanguage = languageOwners.filter(owner => Object.hasOwn(globalThis[owner].prototype, name));
  const ofPage = pageOwners.flatMap(owner => data.api[owner][name] ?? []);
  return (
    ofLanguage.length + ofPage.length > 0 &&
    ofLanguage.every(owner => lacksOf(builtins[owner][name], owner + name)) &&
    ofPage.every(feature => isNewer(feature) && !hadPrefix(feature))
  );
};

/** What the language and the browser of an older television lack. */
export default {
  create(context) {
    const {globalScope} = context.sourceCode.scopeManager;
    /** Names that the file takes from the browser. */
    const globals = new Set(globalScope.through.map(({identifier}) => identifier));
    const report = (node, what) => context.report({node, message: `Not every device has \`${what}\`.`});
    return {
      Identifier(node) {
        const {parent} = node;
        if (parent.type.startsWith('TS') || parent.operator === 'typeof') return;
        if (globals.has(node) && lacksGlobal(node.name)) report(node, node.name);
      },
      MemberExpression(node) {
        const {object, property, computed, parent} = node;
        // Who asks whether it is there does without.
        if (computed || (parent.optional && parent.property !== node) || parent.operator === 'typeof') return;
        const isLacking =
          globals.has(object) && findObject(object.name)
            ? lacksMember(object.name, property.name)
            : parent.callee === node && lacksMethod(property.name);
        if (isLacking) report(property, property.name);
      },
    };
  },
};
