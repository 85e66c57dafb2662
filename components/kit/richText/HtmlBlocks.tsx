/*
 * Draws a tree of parsed HTML nodes with Text and View. `HtmlBlocks` splits nodes into blocks and
 * runs of inline nodes: a run becomes one Text, and a block calls `HtmlBlocks` again for its
 * children, by way of `List` for `ul` and `ol`. On the way down `style` gathers what the blocks
 * hand on and `isCollapsed` tells how white space is read, while `rules` stays the same for the
 * whole text.
 */
import {Fragment} from 'react';
import {Text, View, type TextStyle} from 'react-native';
import {addDirectionalUnicode} from '@/components/kit/fonts';
import {createStyles} from '@/components/kit/styling';
import {getTextStyle, TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {paragraphMargin, type HtmlStyles} from './htmlStyles';
import type {HtmlElement, HtmlNode} from './htmlTree';

const {small, xsmall} = dimensions.margins;
const dotSize = 11;

const styles = createStyles({
  paragraph: {marginTop: paragraphMargin},
  item: {flexDirection: 'row', alignItems: 'center', marginVertical: xsmall},
  numbered: {alignItems: 'baseline'},
  firstItem: {marginTop: xsmall + paragraphMargin},
  itemText: {flexShrink: 1},
  dot: {
    width: dotSize,
    height: dotSize,
    borderRadius: Math.floor(dotSize / 2),
    borderWidth: 2,
    marginEnd: small,
  },
});

/** What all parts of a text go by. */
interface Rules {
  styles: HtmlStyles;
  onLinkPress: ((address: string) => void) | undefined;
}

interface Props {
  nodes: readonly HtmlNode[];
  rules: Rules;
  /** Of the text around. */
  style: TextStyle;
  /** White space counts as one blank. */
  isCollapsed?: boolean | undefined;
}

/**
 * These and the tags of the next list both start a block, but only these get the margin above.
 */
const paragraphs = /^(p|h[1-6]|pre|blockquote)$/;
const blocks =
  /^(address|article|aside|body|dd|div|dl|dt|figcaption|figure|footer|header|html|li|main|nav|ol|section|table|tbody|td|tfoot|th|thead|tr|ul)$/;

/**
 * An inline element with a block anywhere inside counts as a block too, so a `span` around a `p`
 * is not squeezed into a line. Tags in neither list are otherwise inline.
 */
const isBlock = (node: HtmlNode): node is HtmlElement =>
  typeof node !== 'string' &&
  (paragraphs.test(node.tag) || blocks.test(node.tag) || node.children.some(child => isBlock(child)));

const isBreak = (node: HtmlNode | undefined) => typeof node === 'object' && node.tag === 'br';
/**
 * The no-break space is not in the set, so a line that holds just one is still drawn.
 */
const isBlank = (node: HtmlNode) => typeof node === 'string' && /^[ \t\r\n]*$/.test(node);

/**
 * The element's own class decides, for all that is inside it as well; without one, the value from
 * around holds. With both classes, collapsing wins.
 */
const readCollapsing = ({classes}: HtmlElement, isCollapsed: boolean) => {
  if (classes.includes('ql-white-space-normal')) return true;
  return isCollapsed && !classes.includes('ql-white-space-pre');
};

function Inline({nodes, rules, isCollapsed = false}: Omit<Props, 'style'>) {
  return nodes.map((node, index) => {
    // A run of blanks and line ends becomes one blank, also at either end of the string: nothing
    // is trimmed.
    if (typeof node === 'string') return isCollapsed ? node.replaceAll(/[ \t\r\n]+/g, ' ') : node;
    if (isBreak(node)) return '\n';
    const {children, href} = node;
    // Without an address or a handler, a link is drawn as text that cannot be pressed.
    const {onLinkPress} = rules;
    return (
      <Text
        // oxlint-disable-next-line react/no-array-index-key -- the text is drawn anew as a whole
        key={index}
        style={rules.styles.getStyle(node)}
        {...(href && onLinkPress && {role: 'link', onPress: () => onLinkPress(href)})}
      >
        <Inline nodes={children} rules={rules} isCollapsed={readCollapsing(node, isCollapsed)} />
      </Text>
    );
  });
}

/** Texts and links that follow each other in the same lines. */
function Lines({nodes, rules, style, isCollapsed}: Props) {
  // The line that it ends is drawn in any case, also when nothing else is in it.
  const shown = isBreak(nodes.at(-1)) ? nodes.slice(0, -1) : nodes;
  // A lone `br` leaves nothing to show; the zero-width space then gives the line its height.
  return (
    <Text allowFontScaling={false} style={style}>
      {shown.length > 0 ? <Inline nodes={shown} rules={rules} isCollapsed={isCollapsed} /> : '\u200B'}
    </Text>
  );
}

function List({element, rules, style, isCollapsed}: Omit<Props, 'nodes'> & {element: HtmlElement}) {
  const isNumbered = element.tag === 'ol';
  // Drops loose text such as the line ends between items, so that the numbers count elements only.
  const items = element.children.filter(child => typeof child !== 'string');
  return items.map((item, index) => {
    // Items do not pass through `Block`, so their own style is laid over that of the list here.
    const itemStyle = {...style, ...rules.styles.getStyle(item)};
    const {color} = rules.styles.base;
    return (
      <View
        key={`${element.tag}_${index + 1}`}
        style={[styles.item, isNumbered && styles.numbered, index === 0 && styles.firstItem]}
      >
        {isNumbered ? (
          <Text style={[getTextStyle({textType: TextType.FormLabel}), {color}]}>
            {addDirectionalUnicode(`${index + 1}. `)}
          </Text>
        ) : (
          <View style={[styles.dot, {borderColor: color}]} />
        )}
        <View style={styles.itemText}>
          <HtmlBlocks nodes={item.children} rules={rules} style={itemStyle} isCollapsed={isCollapsed} />
        </View>
      </View>
    );
  });
}

function Block({element, rules, style, isCollapsed = false}: Omit<Props, 'nodes'> & {element: HtmlElement}) {
  // The later spread wins: what the element sets replaces what it got from around.
  const ownStyle = {...style, ...rules.styles.getStyle(element)};
  const shared = {rules, style: ownStyle, isCollapsed: readCollapsing(element, isCollapsed)};
  return (
    <View style={paragraphs.test(element.tag) && styles.paragraph}>
      {element.tag === 'ul' || element.tag === 'ol' ? (
        <List element={element} {...shared} />
      ) : (
        <HtmlBlocks nodes={element.children} {...shared} />
      )}
    </View>
  );
}

type Group = HtmlElement | HtmlNode[];

function groupLines(nodes: readonly HtmlNode[]): Group[] {
  const groups: Group[] = [];
  for (const node of nodes) {
    const last = groups.at(-1);
    // A block ends the run before it: text, `b`, `p`, text makes three groups, [text, `b`], `p`
    // and [text].
    if (isBlock(node)) groups.push(node);
    else if (Array.isArray(last)) last.push(node);
    else groups.push([node]);
  }
  // White space between two paragraphs would otherwise be drawn as a line of its own. A `br` is
  // not blank, so a group with one stays.
  return groups.filter(group => !Array.isArray(group) || !group.every(isBlank));
}

/** Paragraphs, lists and loose lines, one below the other. */
export function HtmlBlocks({nodes, ...shared}: Props) {
  return groupLines(nodes).map((group, index) => (
    // oxlint-disable-next-line react/no-array-index-key -- the text is drawn anew as a whole
    <Fragment key={index}>
      {Array.isArray(group) ? <Lines nodes={group} {...shared} /> : <Block element={group} {...shared} />}
    </Fragment>
  ));
}
