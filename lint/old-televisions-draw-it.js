/*
 * Reports styles and selectors that came to Chromium after the version of older televisions.
 * Object properties are judged by their place in the tree, strings and template parts by their
 * look as CSS text, and the arguments of selector calls by their pseudo-classes. All of them ask
 * `isNewer`, which says no for a name without compatibility data, so names of our own pass.
 */
import {oldest} from '../bundling/browsers.mjs';
import {data, isNewer} from './browserData.js';

const toCss = name => name.replace(/[A-Z]/g, letter => `-${letter.toLowerCase()}`);
const isNewProperty = name => isNewer(data.css.properties[toCss(name)]);

const findNewSelector = text => {
  // The lookbehind passes over pseudo-elements: `a:hover::before` gives `hover` alone.
  const name = [...text.matchAll(/(?<!:):([a-z-]+)/g)].map(([, pseudo]) => pseudo);
  if (/:not\([^)]*,/.test(text)) return ':not() with a list';
  return name.find(pseudo => isNewer(data.css.selectors[pseudo]));
};

const makers = new Set(['createStyles', 'StyleSheet.create', 'StylesUpdater']);
const getName = ({type, name, object, property}) =>
  type === 'MemberExpression' ? `${object.name}.${property.name}` : name;

/** Whether the object lies in what becomes a style; the styles and the parts of a transformation have own names. */
const isStyle = node => {
  // Directly inside a maker's argument the keys name whole styles, as `row` in `createStyles({row:
  // shared})`, and are no CSS properties.
  if (makers.has(getName(node.parent.parent.callee ?? {}))) return false;
  // The nearest telling ancestor decides: `transform` says no, a JSX attribute says yes if its
  // name ends in "style", such as `contentContainerStyle`, and a maker's call says yes.
  for (let {parent} = node; parent; {parent} = parent) {
    if (parent.type === 'Property' && parent.key.name === 'transform') return false;
    if (parent.type === 'JSXAttribute') return /style$/i.test(parent.name.name);
    if (/^(Call|New)Expression$/.test(parent.type) && makers.has(getName(parent.callee))) return true;
  }
  return false;
};

/** Styles that the browser of an older television does not know. */
export default {
  create(context) {
    if (/\.native\.tsx?$|piccolo/i.test(context.filename)) return {};
    const report = (node, what) =>
      context.report({
        node,
        message: `Chromium ${oldest.oldTelevision}, as older televisions have it, does not know \`${what}\`.`,
      });
    // Text without a semicolon is not taken for CSS, so a plain "note: later" passes.
    const checkText = (node, text) => {
      // "top:0;left:0"
      for (const [, name] of text.matchAll(/(?:^|;)\s*([a-z-]+):(?=[^;]+(?:;|$))/g))
        if (text.includes(';') && isNewProperty(name)) report(node, name);
    };
    return {
      Property(node) {
        const {key, value, parent} = node;
        const name = key.name ?? key.value;
        // An object, array or function as value is skipped here; the properties of a nested object
        // are visited in their own turn.
        if (parent.type !== 'ObjectExpression' || /^(Object|Array|ArrowFunction)/.test(value.type)) return;
        if (isNewProperty(String(name)) && isStyle(node)) report(node, name);
        if (!/^margin(Top|Vertical)?$/.test(name)) return;
        const has = style => parent.properties.some(property => property.key?.name === style);
        // `web/oldBrowser/translateStyles.ts` needs that margin itself.
        if (has('flexWrap') && (has('gap') || has('rowGap')))
          report(node, `gap with flexWrap and ${name}, but with paddingTop`);
      },
      Literal(node) {
        if (typeof node.value === 'string') checkText(node, node.value);
      },
      TemplateElement(node) {
        checkText(node, node.value.cooked ?? '');
      },
      CallExpression({callee, arguments: [selector]}) {
        if (!/^(matches|closest|querySelector(All)?)$/.test(callee.property?.name)) return;
        // Of a template only the fixed parts are joined, so a pseudo-class that is put in by an
        // expression goes unseen.
        const text = selector?.value ?? selector?.quasis?.map(({value}) => value.cooked).join('') ?? '';
        const found = typeof text === 'string' && findNewSelector(text);
        if (found) report(selector, found);
      },
    };
  },
};
