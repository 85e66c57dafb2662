import data from '@mdn/browser-compat-data/forLegacyNode';

/** Chromium in a television of 2020. */
const oldest = 68;

const isNewer = ({__compat: feature} = {}) => {
  const ways = [feature?.support.chrome ?? []]
    .flat()
    .filter(way => !way.flags && !way.prefix && !way.alternative_name && !way.partial_implementation);
  return (
    feature &&
    !ways.some(({version_added: version}) => parseFloat(String(version).replace('≤', '')) <= oldest)
  );
};

const toCss = name => name.replace(/[A-Z]/g, letter => `-${letter.toLowerCase()}`);
const isNewProperty = name => isNewer(data.css.properties[toCss(name)]);

const findNewSelector = text => {
  const name = [...text.matchAll(/(?<!:):([a-z-]+)/g)].map(([, pseudo]) => pseudo);
  if (/:not\([^)]*,/.test(text)) return ':not() with a list';
  return name.find(pseudo => isNewer(data.css.selectors[pseudo]));
};

const owners = [
  'Node',
  'Element',
  'HTMLElement',
  'HTMLMediaElement',
  'HTMLVideoElement',
  'Document',
  'AbortSignal',
].map(name => data.api[name]);
/** Of the page's objects, told by their names alone: those that have come with a prefix before are left out. */
const isNewMethod = name => {
  const features = owners.flatMap(owner => (Object.hasOwn(owner, name) ? [owner[name]] : []));
  return (
    features.length > 0 &&
    features.every(
      feature => isNewer(feature) && ![feature.__compat.support.chrome].flat().some(way => way.prefix),
    )
  );
};

const makers = new Set(['createStyles', 'StyleSheet.create', 'StylesUpdater']);
const getName = ({type, name, object, property}) =>
  type === 'MemberExpression' ? `${object.name}.${property.name}` : name;

/** Whether the object lies in what becomes a style; the styles and the parts of a transformation have own names. */
const isStyle = node => {
  if (makers.has(getName(node.parent.parent.callee ?? {}))) return false;
  for (let {parent} = node; parent; {parent} = parent) {
    if (parent.type === 'Property' && parent.key.name === 'transform') return false;
    if (parent.type === 'JSXAttribute') return /style$/i.test(parent.name.name);
    if (/^(Call|New)Expression$/.test(parent.type) && makers.has(getName(parent.callee))) return true;
  }
  return false;
};

/** Styles and methods of elements that the browser of an older television does not know. */
export default {
  create(context) {
    if (
      /\.(test|native)\.tsx?$|piccolo|\/(operator|journeys|bench|scripts|testing|catalogue)\//.test(
        context.filename.toLowerCase(),
      )
    )
      return {};
    const report = (node, what) =>
      context.report({
        node,
        message: `Chromium ${oldest}, as older televisions have it, does not know \`${what}\`.`,
      });
    const checkText = (node, text) => {
      // "top:0;left:0"
      for (const [, name] of text.matchAll(/(?:^|;)\s*([a-z-]+):(?=[^;]+(?:;|$))/g))
        if (text.includes(';') && isNewProperty(name)) report(node, name);
    };
    return {
      Property(node) {
        const {key, value, parent} = node;
        const name = key.name ?? key.value;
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
        if (callee.type === 'MemberExpression' && !callee.optional && isNewMethod(callee.property.name))
          report(callee.property, callee.property.name);
        if (!/^(matches|closest|querySelector(All)?)$/.test(callee.property?.name)) return;
        const text = selector?.value ?? selector?.quasis?.map(({value}) => value.cooked).join('') ?? '';
        const found = typeof text === 'string' && findNewSelector(text);
        if (found) report(selector, found);
      },
    };
  },
};
